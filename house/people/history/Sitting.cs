namespace house.people.history;

/// <summary>All that a player played at one table during one visit.</summary>
public sealed record Sitting(
    string Id, string VisitId, DateTimeOffset Start, DateTimeOffset End, string Instance, string Name, string Manager, string Privacy, int Seats);
