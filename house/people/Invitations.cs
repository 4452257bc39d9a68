using System.Text;
using house.web;

namespace house.people;

/// <summary>The house sends no e-mail: it lays each invitation into a folder, as a text file.</summary>
public sealed class Invitations(Casino casino)
{
    private const int MostInOneRun = 200;

    private readonly Dictionary<Account, int> laid = [];

    /// <summary>A house that keeps nothing on disk has none, and only notes them in its log.</summary>
    public string? Folder { get; set; }

    public void Lay(Account player, string from, IReadOnlyList<string> addresses, string message)
    {
        if (!addresses.Append(from).All(Logins.IsEmail)) throw new Refusal("EMAIL");
        var count = laid.GetValueOrDefault(player) + addresses.Count;
        if (count > MostInOneRun) throw new Refusal("QUOTA");
        laid[player] = count;
        if (Folder != null)
            foreach (var address in addresses)
                Write($"From: {player.Name} <{from}>\nTo: {address}\n\n{message}\n");
        casino.Log.Write($"{player.Name} has invited {addresses.Count} by e-mail; {(Folder == null ? "nothing is kept" : "see " + Folder)}");
    }

    // Nothing that a player typed goes into the file's name.
    private void Write(string letter) =>
        PrivateFile.Write(Path.Combine(Folder!, $"{casino.Now.ToUnixTimeSeconds()}-{Guid.NewGuid():N}.txt"),
            Encoding.UTF8.GetBytes(letter), durable: false);
}
