using System.Runtime.InteropServices;
using SkiaSharp;

namespace engine.draw.pictures;

/// <summary>
/// Large textures that letters and small pictures share, so that hundreds of them need one draw call.
/// They are filled in rows; when all pages are full they are emptied, and what is still shown is drawn anew.
/// </summary>
internal static class AtlasPages
{
    public const int Width = 1024, Height = 1024;

    // Anything longer or larger gets a texture of its own: it would soon fill the
    // pages, and a new page is dear.
    private const int LongestPatch = 1000, LargestPatch = 300 * 300;

    private const int MostPages = 32;

    // Clear pixels around each patch: a picture that stands between two pixels fades out over one of them.
    private const int Gap = 2;
    private const int Spot = 4;

    private static readonly List<Page> pages = [];

    // Pixels of the pages that nobody needs any more.
    private static int wasted;

    // The pictures with a texture of their own. One whose sprite is forgotten may go
    // before the pages are emptied.
    private static readonly List<WeakReference<Texture>> large = [];

    // The pictures that one frame needs are drawn side by side.
    private static readonly List<Task> drawings = [];

    private static readonly Texture blank = new(1, 1);
    private static int blanks;

    /// <summary>Grows when the pages are emptied: patches of an older generation are void.</summary>
    public static int Generation { get; private set; }

    /// <summary>
    /// Nothing is really drawn, and patches differ in their place only: for a picture that nobody looks at.
    /// </summary>
    public static bool AreBlank
    {
        get;
        set
        {
            field = value;
            blanks = 0;
            Clear();
        }
    }

    /// <summary>The middle of the white spot that every page has, for pieces of plain colour.</summary>
    public static Vector2 White { get; } = new(Spot / 2f / Width, Spot / 2f / Height);

    public static Texture First
    {
        get
        {
            if (pages.Count == 0) pages.Add(new Page());
            return pages[0].Texture;
        }
    }

    /// <summary>
    /// Finds room and has it drawn. The canvas starts at the patch's corner and is cut to its size. A drawer that may work anywhere
    /// is called by another thread where that is worth it.
    /// </summary>
    public static Patch Add(int width, int height, Action<SKCanvas> draw, bool anywhere = false)
    {
        if (AreBlank) return new Patch(blank, ++blanks % Width, blanks / Width, width, height);
        if (width > LongestPatch || height > LongestPatch || width * height > LargestPatch)
        {
            var own = Texture.OnCardOnly(width, height);
            large.RemoveAll(static texture => !texture.TryGetTarget(out _));
            large.Add(new WeakReference<Texture>(own));
            Send(own, new Delivery(0, 0, width, height).Draw(draw, anywhere: anywhere));
            return new Patch(own, 0, 0, width, height);
        }

        // A new page may hold anything, so each patch brings its clear pixels along.
        var (page, x, y) = Room(width + Gap, height + Gap);
        Send(page.Texture, new Delivery(x - Gap, y - Gap, width + 2 * Gap, height + 2 * Gap).Draw(draw, Gap, anywhere));
        return new Patch(page.Texture, x, y, width, height);
    }

    /// <summary>Waits until all patches are drawn, but no longer than told; false when some are still missing.</summary>
    public static bool Finish(TimeSpan longest)
    {
        // Together they can't be drawn by this thread, which would take longer.
        if (!Task.WhenAll(drawings).Wait(longest)) return false;
        drawings.Clear();
        return true;
    }

    /// <summary>
    /// Room in a page can't be used twice, so the pages begin anew once as much as two pages lies idle.
    /// </summary>
    public static void GiveBack(in Patch patch)
    {
        if (!patch.Texture.IsPage)
        {
            patch.Texture.Free();
            return;
        }
        wasted += patch.Width * patch.Height;
        if (wasted >= 2 * Width * Height) Clear();
    }

    public static void Clear()
    {
        wasted = 0;
        foreach (var page in pages) page.Texture.Free();
        foreach (var reference in large)
            if (reference.TryGetTarget(out var texture)) texture.Free();
        pages.Clear();
        large.Clear();
        Generation++;
    }

    /// <summary>A Skia surface that draws straight into the texture's memory.</summary>
    public static SKSurface Open(Texture texture)
    {
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // Pinned only for so long: a small picture that could never move would keep
        // the room of a freed screenshot from the system.
        var pin = GCHandle.Alloc(texture.Data, GCHandleType.Pinned);
        return SKSurface.Create(info, pin.AddrOfPinnedObject(), texture.Width * 4, (_, _) => pin.Free(), null);
    }

    private static void Send(Texture texture, Delivery delivery)
    {
        texture.Send(delivery);
        if (!delivery.Drawing.IsCompleted) drawings.Add(delivery.Drawing);
    }

    private static (Page Page, int X, int Y) Room(int width, int height)
    {
        foreach (var page in pages)
            if (page.Take(width, height, out var x, out var y)) return (page, x, y);

        if (pages.Count == MostPages) Clear();
        var fresh = new Page();
        pages.Add(fresh);
        fresh.Take(width, height, out var left, out var top);
        return (fresh, left, top);
    }

    private sealed class Page
    {
        private readonly List<Row> rows = [];
        private int used = Spot + Gap;

        public Page() => Texture.Send(new Delivery(0, 0, Spot, Spot).Draw(static canvas => canvas.Clear(SKColors.White)));

        public Texture Texture { get; } = Texture.OnCardOnly(Width, Height, isPage: true);

        /// <summary>The lowest row that is high enough and not much too high, else a new one.</summary>
        public bool Take(int width, int height, out int x, out int y)
        {
            Row? best = null;
            foreach (var row in rows)
                if (row.Height >= height && row.Height <= height * 5 / 4 + 2 && row.Used + width <= Width
                    && (best == null || row.Height < best.Height)) best = row;

            if (best == null && used + height <= Height)
            {
                best = new Row { Top = used, Height = height };
                rows.Add(best);
                used += height;
            }
            (x, y) = (best?.Used ?? 0, best?.Top ?? 0);
            if (best == null) return false;
            best.Used += width;
            return true;
        }
    }

    private sealed class Row
    {
        public int Top, Height, Used = Gap;
    }
}
