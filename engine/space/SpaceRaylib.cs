using System.Diagnostics;
using Raylib_cs;

namespace engine.space;

/// <summary>
/// Draws the space below all canvases. It is drawn twice as fine on a sheet of its own, which makes its edges
/// smooth, and only when something changed. A machine too slow for that gets it straight onto the screen
/// while it moves, and at rest fills the sheet over some frames.
/// </summary>
internal sealed class SpaceRaylib : IDisposable
{
    private const double SlowFrame = 0.025, RehearsalTime = 0.012;
    private const int MostSlowFrames = 3, SlowTilesInFrame = 2;

    private readonly SpaceDamage damage = new();
    private MeshesRaylib? meshes;

    // One tile at a time is drawn all over the first, and shrunk into its place on the second.
    private Sheet? fine, smooth;
    private (int Width, int Height, int Side) sheetsFor;
    private int looks, slowFrames, tilesDone;
    private bool drewFine;

    /// <summary>Whether the last picture of it still holds.</summary>
    public bool Rests
    {
        get
        {
            var scene = SpaceScene.Now;
            return scene.Meshes.Count > 0 && scene.Camera is { } camera
                ? IsShown && IsSmooth && scene.Looks(camera) == looks
                : !IsShown;
        }
    }

    /// <summary>Whether the last picture has any of it.</summary>
    public bool IsShown { get; private set; }

    private bool IsQuick => slowFrames < MostSlowFrames;

    // So many tiles lie side by side. Smaller ones take less memory, and less time each.
    private int Side => IsQuick ? 2 : 4;

    private bool IsSmooth => tilesDone > 0 && tilesDone == sheetsFor.Side * sheetsFor.Side;

    private MeshesRaylib Meshes => meshes ??= new MeshesRaylib();

    /// <summary>Does the work on its own sheets, and tells where it will look different from the last picture.</summary>
    public PixelArea Prepare(BatchRaylib textures)
    {
        var before = (IsShown, IsSmooth, looks);
        var scene = SpaceScene.Now;
        drewFine = false;
        var isWanted = scene.Meshes.Count > 0 && scene.Camera != null;
        IsShown = isWanted && HasPictures(scene, textures) && (IsShown || Rehearse(scene, textures));
        scene.IsAwaited = isWanted && !IsShown;
        if (!IsShown)
        {
            FreeSheets();
            return before.IsShown ? PixelArea.WholeScreen : default;
        }

        looks = scene.Looks(scene.Camera!);
        var rests = before.IsShown && looks == before.looks;
        if (!rests) tilesDone = 0;
        drewFine = IsQuick && !rests;
        for (var left = IsQuick ? int.MaxValue
            : rests && !Screen.IsResizing ? SlowTilesInFrame : 0; left > 0 && !IsSmooth; left--)
            DrawTile(scene, textures);
        var changed = damage.Follow(scene, scene.Camera!);
        return (before.IsShown, before.IsSmooth) == (IsShown, IsSmooth) ? changed : PixelArea.WholeScreen;
    }

    public void Draw(BatchRaylib textures)
    {
        if (!IsShown) return;
        if (IsSmooth) Cover(smooth!, sheetsFor.Width, sheetsFor.Height);
        else Meshes.Draw(SpaceScene.Now.Meshes, SpaceScene.Now.Camera!, textures);
    }

    /// <summary>Draws what moves straight onto the screen from now on, as a slow machine does.</summary>
    public void GiveUpSmoothMotion() => slowFrames = MostSlowFrames;

    /// <summary>Hears how long the whole frame took.</summary>
    public void Took(double seconds)
    {
        if (drewFine && IsQuick)
            slowFrames = seconds > SlowFrame ? slowFrames + 1 : 0;
    }

    public void Dispose()
    {
        meshes?.Dispose();
        FreeSheets();
    }

    /// <summary>
    /// The space is shown once all its pictures are there. Handing a large one over
    /// is enough work for one frame.
    /// </summary>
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
    private static void Cover(Sheet source, int width, int height)
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var screen = new Rectangle(0, 0, Screen.Width, Screen.Height);
        Raylib.DrawTexturePro(source.Pixels, new Rectangle(0, 0, width, -height), screen, Vector2.Zero, 0, Raylib_cs.Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>
    /// A driver makes its code for a material when it first draws with it, and all of them together would
    /// hold a frame up. So before the space is shown, its new meshes are drawn on one pixel, for a short time
    /// in each frame. True when none was left.
    /// </summary>
    private bool Rehearse(SpaceScene scene, BatchRaylib textures)
    {
        var began = Stopwatch.GetTimestamp();
        var unknown = scene.Meshes.FindAll(Meshes.IsNew);
        if (unknown.Count == 0) return true;
        using var pixel = new Sheet(1, 1) { HasDepth = true };
        pixel.Open();
        Rlgl.Viewport(0, 0, 1, 1);
        foreach (var renderer in unknown)
        {
            Meshes.Draw([renderer], scene.Camera!, textures);
            if (Stopwatch.GetElapsedTime(began).TotalSeconds > RehearsalTime) break;
        }
        return false;
    }

    private void FreeSheets()
    {
        fine?.Dispose();
        smooth?.Dispose();
        (fine, smooth, tilesDone) = (null, null, 0);
    }

    private void DrawTile(SpaceScene scene, BatchRaylib textures)
    {
        if (!Screen.IsResizing && sheetsFor != (Screen.Width, Screen.Height, Side)) FreeSheets();
        if (fine == null || smooth == null)
        {
            sheetsFor = (Screen.Width, Screen.Height, Side);
            var (wide, high) = ((Screen.Width + Side - 1) / Side, (Screen.Height + Side - 1) / Side);
            fine = new Sheet(2 * wide, 2 * high) { HasDepth = true };
            smooth = new Sheet(Side * wide, Side * high);
        }
        var (left, bottom) = (tilesDone % sheetsFor.Side * fine.Width, tilesDone / sheetsFor.Side * fine.Height);
        Rlgl.ClearColor(0, 0, 0, 0);
        fine.Open();
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(-left, -bottom, 2 * sheetsFor.Width, 2 * sheetsFor.Height);
        Meshes.Draw(scene.Meshes, scene.Camera!, textures);

        // Four points make a pixel.
        smooth.Open();
        if (tilesDone == 0) Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(left / 2, bottom / 2, fine.Width / 2, fine.Height / 2);
        Cover(fine, fine.Width, fine.Height);
        tilesDone++;
    }
}
