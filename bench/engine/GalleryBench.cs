using gallery;

namespace bench.engine;

/// <summary>How many draw calls the fullest page needs.</summary>
internal static class GalleryBench
{
    public static IEnumerable<Row> Run()
    {
        var hall = new Hall();
        Scenes.Add(hall);
        var most = 0;
        foreach (var (name, _) in Gallery.Pages)
        {
            hall.Open(name);
            for (var i = 0; i < 10; i++)
                EngineBench.Frame();
            most = Math.Max(most, EngineBench.DrawCalls);
        }
        hall.Node.Destroy();
        yield return Row.Count("draw calls of the fullest gallery page", most, 12);
    }
}
