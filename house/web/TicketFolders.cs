using System.Text;
using System.Text.RegularExpressions;

namespace house.web;

/// <summary>
/// The tracker's tickets: a folder for each, named by project and number, with its
/// text, its commands and its attachments.
/// </summary>
internal sealed partial class TicketFolders(string root)
{
    private const string TextFile = "ticket.txt", CommandsFile = "commands.txt";

    private readonly Lock gate = new();

    // The newest ticket, until something is added to it. Games add to each that they know to be filed, so whoever
    // sends this one again hasn't had the answer.
    private ((string Project, string Description) Report, string Ticket)? unanswered;

    /// <summary>The name of the new ticket; null when no project can be called so.</summary>
    public string? Open(string project, string summary, string description)
    {
        if (!PlainName().IsMatch(project)) return null;
        lock (gate)
        {
            if (unanswered is var (report, filed) && report == (project, description) && Has(filed)) return filed;
            var ticket = $"{project}-{LastNumber() + 1}";
            PrivateFile.Write(Path.Combine(root, ticket, TextFile), Encoding.UTF8.GetBytes($"{summary}\n\n{description}\n"), durable: false);
            unanswered = ((project, description), ticket);
            return ticket;
        }
    }

    public bool Has(string ticket) =>
        PlainName().IsMatch(ticket) && Directory.Exists(Path.Combine(root, ticket));

    public void AddCommand(string ticket, string command)
    {
        var path = Path.Combine(root, ticket, CommandsFile);
        lock (gate)
        {
            Touch(ticket);
            PrivateFile.Write(path, Encoding.UTF8.GetBytes($"{(File.Exists(path) ? File.ReadAllText(path) : "")}{command}\n"), durable: false);
        }
    }

    /// <summary>
    /// False for a name that would lead out of the ticket's folder, or take the place of its own files.
    /// </summary>
    public bool Attach(string ticket, string name, byte[] bytes)
    {
        if (!FileName().IsMatch(name) || name.ToLowerInvariant() is TextFile or CommandsFile) return false;
        lock (gate)
        {
            Touch(ticket);
            PrivateFile.Write(Path.Combine(root, ticket, name), bytes, durable: false);
        }
        return true;
    }

    [GeneratedRegex(@"^[A-Za-z0-9_-]{1,60}\z")]
    private static partial Regex PlainName();

    [GeneratedRegex(@"^[A-Za-z0-9_-]{1,60}\.[a-z]{1,5}\z")]
    private static partial Regex FileName();

    private void Touch(string ticket)
    {
        if (unanswered?.Ticket == ticket) unanswered = null;
    }

    private long LastNumber() => !Directory.Exists(root) ? 0 : Directory.GetDirectories(root)
        .Select(folder => int.TryParse(folder[(folder.LastIndexOf('-') + 1)..], out var number) ? number : 0).DefaultIfEmpty().Max();
}
