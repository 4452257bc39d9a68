namespace engine.layout;

/// <summary>The canvases of an app in drawing order, listed anew when the scene has changed.</summary>
internal sealed class CanvasList
{
    private readonly List<Canvas> all = [];
    private int version = -1;

    public List<Canvas> All
    {
        get
        {
            if (version == Scenes.Version) return all;
            version = Scenes.Version;
            all.Clear();
            all.AddRange(Scenes.All<Canvas>().OrderBy(canvas => canvas.Order));
            return all;
        }
    }
}
