using Raylib_cs;

namespace engine.space;

/// <summary>
/// Draws the space below all canvases. It is drawn twice as fine on a sheet of its own, which makes its edges smooth, and only
/// when something changed. A machine too slow for that gets it straight onto the screen while it moves, and at rest fills the
/// sheet a quarter in each frame.
/// </summary>
internal sealed class SpaceRaylib : IDisposable
{
    private const double SlowFrame = 0.025;
    private const int MostSlowFrames = 3, Quarters = 4;

    private readonly MeshesRaylib meshes = new();

    // Both are as large as the screen. One quarter at a time is drawn all over the first, and shrunk into its place on the second.
    private RenderTexture2D quarter, sheet;
    private Vector2 sheetFor;
    private int looks, slowFrames, quartersDone;
    private bool drewFine, drewAnything;

    /// <summary>Whether the last picture of it still holds.</summary>
    public bool Rests
    {
        get
        {
            var scene = SpaceScene.Now;
            return scene.Meshes.Count > 0 && scene.Camera is { } camera
                ? drewAnything && quartersDone == Quarters && scene.Looks(camera) == looks
                : !drewAnything;
        }
    }

    /// <summary>Whether the last picture has any of it.</summary>
    public bool IsShown => drewAnything;

    public void Draw(BatchRaylib textures)
    {
        drewFine = drewAnything = false;
        var scene = SpaceScene.Now;
        if (scene.Meshes.Count == 0 || scene.Camera is not { } camera || !HasPictures(scene, textures))
            return;
        drewAnything = true;

        var now = scene.Looks(camera);
        var rests = now == looks;
        looks = now;
        Rlgl.DrawRenderBatchActive();
        if (!rests) quartersDone = 0;
        var isQuick = slowFrames < MostSlowFrames;
        drewFine = isQuick && !rests;
        var goal = isQuick ? Quarters : rests ? Math.Min(quartersDone + 1, Quarters) : 0;
        while (quartersDone < goal) DrawQuarter(scene, camera, textures);

        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        if (quartersDone == Quarters) Cover(sheet, sheetFor);
        else meshes.Draw(scene.Meshes, camera, textures);
    }

    /// <summary>Draws what moves straight onto the screen from now on, as a slow machine does.</summary>
    public void GiveUpSmoothMotion() => slowFrames = MostSlowFrames;

    /// <summary>Hears how long the whole frame took.</summary>
    public void Took(double seconds)
    {
        if (drewFine && slowFrames < MostSlowFrames)
            slowFrames = seconds > SlowFrame ? slowFrames + 1 : 0;
    }

    public void Dispose()
    {
        meshes.Dispose();
        Raylib.UnloadRenderTexture(quarter);
        Raylib.UnloadRenderTexture(sheet);
    }

    /// <summary>The space is shown once all its pictures are there. Handing a large one over is enough work for one frame.</summary>
    private static bool HasPictures(SpaceScene scene, BatchRaylib textures)
    {
        var complete = true;
        foreach (var renderer in scene.Meshes)
        {
            if (!renderer.IsLive || renderer.Material.Texture is not { } texture) continue;
            complete &= texture.Finish();
            if (texture.Deliveries.Count == 0) continue;
            textures.Upload(texture);
            return false;
        }
        return complete;
    }

    /// <summary>Fills the viewport with a sheet's lower left part of this size.</summary>
    private static void Cover(RenderTexture2D source, Vector2 size)
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var screen = new Rectangle(0, 0, Screen.Width, Screen.Height);
        Raylib.DrawTexturePro(source.Texture, new Rectangle(0, 0, size.X, -size.Y), screen, Vector2.Zero, 0, Raylib_cs.Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private static void Renew(ref RenderTexture2D target)
    {
        Raylib.UnloadRenderTexture(target);
        target = Raylib.LoadRenderTexture(Screen.Width + Screen.Width % 2, Screen.Height + Screen.Height % 2);
        Raylib.SetTextureFilter(target.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(target.Texture, TextureWrap.Clamp);
    }

    private void DrawQuarter(SpaceScene scene, Camera camera, BatchRaylib textures)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        if (sheet.Id == 0 || (!Screen.IsResizing && sheetFor != screen))
        {
            Renew(ref quarter);
            Renew(ref sheet);
            (sheetFor, quartersDone) = (screen, 0);
        }
        var (width, height) = (quarter.Texture.Width, quarter.Texture.Height);
        var (left, bottom) = (quartersDone % 2 * width, quartersDone / 2 * height);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.EnableFramebuffer(quarter.Id);
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(-left, -bottom, 2 * (int)sheetFor.X, 2 * (int)sheetFor.Y);
        meshes.Draw(scene.Meshes, camera, textures);

        // Four points make a pixel.
        Rlgl.EnableFramebuffer(sheet.Id);
        if (quartersDone == 0) Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(left / 2, bottom / 2, width / 2, height / 2);
        Cover(quarter, new Vector2(width, height));
        Rlgl.DisableFramebuffer();
        quartersDone++;
    }
}
