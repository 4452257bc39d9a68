using house.accounts;

namespace house.web;

/// <summary>A picture of the game that a player has shared.</summary>
public sealed record Screenshot(string Player, string Comment, byte[] Jpeg)
{
    /// <summary>Whoever knows it may look, so it can't be guessed.</summary>
    public string Id { get; } = Tickets.Player();
}

/// <summary>The latest shared screenshots. They last as long as the house is open.</summary>
public sealed class Album
{
    private const int Kept = 100;

    private readonly Queue<Screenshot> shots = [];

    public void Add(Screenshot shot)
    {
        shots.Enqueue(shot);
        if (shots.Count > Kept) shots.Dequeue();
    }

    public Screenshot? Find(string id) => shots.FirstOrDefault(shot => shot.Id == id);
}
