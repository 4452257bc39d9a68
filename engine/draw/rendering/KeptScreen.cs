using Raylib_cs;

namespace engine.draw.rendering;

/// <summary>
/// Without a graphics card every pixel counts, and mostly just a caret or a countdown has changed. So the flat picture is kept
/// on a sheet, where only what differs is drawn again, and is copied to the screen from there.
/// </summary>
internal sealed unsafe class KeptScreen(BatchRaylib batch) : IDisposable
{
    private const uint ColourBuffer = 0x4000, ForDrawing = 0x8CA9, Nearest = 0x2600;

    // The drawing library's binding of this lacks the parameters.
    private readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> blit =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)SDL.SDL3.SDL_GL_GetProcAddress("glBlitFramebuffer");

    private readonly Damage damage = new();
    private uint sheet, pixels;
    private (int Width, int Height) size;

    /// <summary>Draws the picture. The screen's projection has been set.</summary>
    public void Draw(Renderer renderer)
    {
        var area = damage.Follow(renderer.Corners, renderer.Calls);

        // A page only ever gets patches that nothing has shown yet; any other texture may have changed under its pieces.
        if (renderer.Calls.Exists(call => !call.Texture.IsPage && call.Texture.DirtyTo > call.Texture.DirtyFrom)) area = Damage.Whole;
        if (size != (Screen.Width, Screen.Height))
        {
            Renew();
            area = Damage.Whole;
        }
        var low = Vector2.Truncate(area.Min * Screen.PixelsPerUnit) - Vector2.One;
        var extent = Vector2.Max(area.Max * Screen.PixelsPerUnit + new Vector2(2) - low, Vector2.Zero);
        Rlgl.EnableFramebuffer(sheet);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)extent.X, (int)extent.Y);
        Rlgl.ClearScreenBuffers();
        batch.Draw(renderer);
        Rlgl.DisableScissorTest();
        Rlgl.BindFramebuffer(ForDrawing, 0);
        blit(0, 0, size.Width, size.Height, 0, 0, size.Width, size.Height, ColourBuffer, Nearest);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Gives the sheet back, for a time in which the screen is drawn without it.</summary>
    public void Dispose()
    {
        if (sheet == 0) return;
        Rlgl.UnloadFramebuffer(sheet);
        Rlgl.UnloadTexture(pixels);
        (sheet, size) = (0, default);
    }

    private void Renew()
    {
        Dispose();
        size = (Screen.Width, Screen.Height);
        sheet = Rlgl.LoadFramebuffer();
        pixels = Rlgl.LoadTexture(null, size.Width, size.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.FramebufferAttach(sheet, pixels, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }
}
