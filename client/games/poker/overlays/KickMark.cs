namespace client.games.poker.overlays;

/// <summary>A boot that appears for a moment on the face of whoever was sent away.</summary>
public sealed class KickMark : Component
{
    private const float Time = 0.5f;

    private Image picture = null!;
    private Sprite[] frames = [];

    public void Play(Vector3 at)
    {
        StopAll();
        picture.Node.WorldPosition = at;
        Run(Frames());
    }

    public void Hide()
    {
        StopAll();
        picture.Show(false);
    }

    protected override void Build()
    {
        this.Stretch();
        Compose(picture = Picture("badges/kick").Size(84, 84).At(Edge.Centre).Show(false));
        picture.TakesClicks = false;
        frames = [.. Enumerable.Range(0, 5).Select(i => Assets.Picture("badges/kick-" + i)).OfType<Sprite>()];
    }

    private Steps Frames()
    {
        picture.Show();
        foreach (var frame in frames)
        {
            picture.Sprite = frame;
            yield return Wait.Seconds(Time / frames.Length);
        }
        picture.Show(false);
    }
}
