namespace engine.space;

/// <summary>Finds the part of the screen in which the space differs from its last picture.</summary>
internal sealed class SpaceDamage
{
    private List<Seen> before = [], now = [];
    private int view;

    /// <summary>Takes the next picture in. All of the screen when it is seen from elsewhere, or other things stand there.</summary>
    public PixelArea Follow(SpaceScene scene, Camera camera)
    {
        (before, now) = (now, before);
        now.Clear();
        foreach (var renderer in scene.Meshes) now.Add(new Seen(SpaceScene.LooksOf(renderer), AreaOf(renderer, camera)));
        var last = view;
        view = SpaceScene.LooksFrom(camera);
        if (view != last || now.Count != before.Count) return PixelArea.WholeScreen;
        var changed = default(PixelArea);
        for (var i = 0; i < now.Count; i++)
            if (now[i].Looks != before[i].Looks) changed = changed.With(before[i].Area).With(now[i].Area);
        return changed.And(PixelArea.WholeScreen);
    }

    private static PixelArea AreaOf(MeshRenderer renderer, Camera camera)
    {
        if (!renderer.IsLive || renderer.Mesh is not { } mesh) return default;
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        for (var corner = 0; corner < 8; corner++)
        {
            var at = new Vector3((corner & 1) == 0 ? mesh.Low.X : mesh.High.X, (corner & 2) == 0 ? mesh.Low.Y : mesh.High.Y,
                (corner & 4) == 0 ? mesh.Low.Z : mesh.High.Z);
            var seen = camera.ToScreen(Vector3.Transform(at, renderer.Node.World));

            // What reaches behind the eye may be seen anywhere.
            if (seen.Z < camera.Near) return PixelArea.WholeScreen;
            (low, high) = (Vector2.Min(low, seen.AsVector2()), Vector2.Max(high, seen.AsVector2()));
        }
        var all = new Vector2(Screen.Width, Screen.Height);
        (low, high) = (Vector2.Clamp(low, Vector2.Zero, all), Vector2.Clamp(high, Vector2.Zero, all));
        return new PixelArea((int)low.X - 1, (int)low.Y - 1, (int)(high.X - low.X) + 4, (int)(high.Y - low.Y) + 4);
    }

    private readonly record struct Seen(int Looks, PixelArea Area);
}
