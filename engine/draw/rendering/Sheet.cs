using Raylib_cs;

namespace engine.draw.rendering;

/// <summary>Pixels beside the window that can be drawn on, and then be drawn themselves.</summary>
internal sealed unsafe class Sheet : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer();
    private uint depth;

    public Sheet(int width, int height)
    {
        const PixelFormat format = PixelFormat.UncompressedR8G8B8A8;
        var id = Rlgl.LoadTexture(null, width, height, format, 1);
        Pixels = new Texture2D { Id = id, Width = width, Height = height, Mipmaps = 1, Format = format };
        Raylib.SetTextureFilter(Pixels, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(Pixels, TextureWrap.Clamp);
        Rlgl.FramebufferAttach(frame, Pixels.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    public Texture2D Pixels { get; }
    public int Width => Pixels.Width;
    public int Height => Pixels.Height;

    /// <summary>
    /// It knows how far away each pixel is. Only meshes need that, and it takes as much memory again.
    /// </summary>
    public bool HasDepth
    {
        get => depth != 0;
        set
        {
            if (value == HasDepth) return;
            var old = depth;
            depth = value ? LoadDepth() : 0;
            Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
            if (old != 0) Rlgl.UnloadTexture(old);
        }
    }

    /// <summary>What is drawn from now on comes onto it.</summary>
    public void Open() => Rlgl.EnableFramebuffer(frame);

    public void Dispose()
    {
        HasDepth = false;
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(Pixels.Id);
    }

    private uint LoadDepth() => Rlgl.LoadTextureDepth(Width, Height, false);
}
