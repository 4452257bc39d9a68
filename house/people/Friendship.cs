namespace house.people;

/// <summary>Two players by their ids: one has asked, and the other has accepted or not yet.</summary>
public sealed record Friendship(string From, string To, DateTimeOffset Since, bool Accepted)
{
    public bool Has(Account player) => From == player.Id || To == player.Id;

    public string Other(Account player) => From == player.Id ? To : From;
}
