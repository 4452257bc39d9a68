namespace house.web;

/// <summary>The latest shared screenshots. They last as long as the house is open.</summary>
public sealed class ScreenshotStore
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
