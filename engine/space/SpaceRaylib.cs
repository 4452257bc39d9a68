using Raylib_cs;

namespace engine.space;

/// <summary>
/// Draws the space below all canvases. It is drawn on a finer sheet of its own, which makes its edges smooth, and only
/// when something changed. A machine too slow for that gets it straight onto the screen while it moves.
/// </summary>
internal sealed class SpaceRaylib : IDisposable
{
    /// <summary>Points of the sheet for each pixel of the screen, along each side.</summary>
    private const int Finer = 2;

    private const double SlowFrame = 0.025;
    private const int MostSlowFrames = 3;

    private readonly MeshesRaylib meshes = new();
    private RenderTexture2D sheet;
    private int looks, slowFrames;
    private bool fine, drewFine, drewAnything;

    /// <summary>Whether the last picture of it still holds.</summary>
    public bool Rests
    {
        get
        {
            var scene = SpaceScene.Now;
            return scene.Meshes.Count > 0 && scene.Camera is { } camera
                ? drewAnything && fine && scene.Looks(camera) == looks
                : !drewAnything;
        }
    }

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
        if (!rests || !fine)
        {
            fine = rests || slowFrames < MostSlowFrames;
            drewFine = fine && !rests;
            if (fine) Open();
            meshes.Draw(scene.Meshes, camera, textures);
            if (fine) Rlgl.DisableFramebuffer();
        }
        if (fine)
            ShowSheet();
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

    private void Open()
    {
        int width = Screen.Width * Finer, height = Screen.Height * Finer;
        if (sheet.Id == 0 || (!Screen.IsResizing && (sheet.Texture.Width != width || sheet.Texture.Height != height)))
        {
            Raylib.UnloadRenderTexture(sheet);
            sheet = Raylib.LoadRenderTexture(width, height);
            Raylib.SetTextureFilter(sheet.Texture, TextureFilter.Bilinear);
        }
        Rlgl.EnableFramebuffer(sheet.Id);
        Rlgl.Viewport(0, 0, sheet.Texture.Width, sheet.Texture.Height);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Four points make a pixel.</summary>
    private void ShowSheet()
    {
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var whole = new Rectangle(0, 0, sheet.Texture.Width, -sheet.Texture.Height);
        Raylib.DrawTexturePro(sheet.Texture, whole, new Rectangle(0, 0, Screen.Width, Screen.Height), Vector2.Zero, 0, Raylib_cs.Color.White);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
