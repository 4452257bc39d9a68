namespace client.diagnostics.tracker;

/// <summary>All that one report tells the tracker, in the order in which it is sent.</summary>
/// <param name="Fields">The form of the new issue.</param>
public sealed record Ticket(IReadOnlyList<(string Name, string Value)> Fields, IReadOnlyList<string> Commands,
    IReadOnlyList<Attachment> Attachments);
