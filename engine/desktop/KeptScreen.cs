using Raylib_cs;

namespace engine.desktop;

/// <summary>
/// Without a graphics card every pixel counts, and mostly just a caret or a countdown has changed. So the
/// picture is kept on a sheet, where only what differs is drawn again, and only that is copied to the window.
/// </summary>
internal sealed class KeptScreen(Copier copier) : IDisposable
{
    private Sheet? sheet;

    // The sheet holds the whole of the last picture.
    private bool isKept;

    /// <summary>Makes the sheet ahead of the first picture, and opens it.</summary>
    public void Reserve(Vector2 size) => (sheet ??= new Sheet((int)size.X, (int)size.Y)).Open();

    /// <summary>
    /// Has some areas drawn anew, and shows them if asked to. The drawer finds the sheet open, and cut to the area that it is given.
    /// </summary>
    public void Draw(IReadOnlyList<PixelArea> changed, bool needsDepth, bool shows, Action<PixelArea> draw)
    {
        var fits = sheet?.Width == Screen.Width && sheet.Height == Screen.Height;
        if (!fits || !isKept) changed = [PixelArea.WholeScreen];
        if (sheet == null || (!fits && !Screen.IsResizing))
        {
            sheet?.Dispose();
            sheet = new Sheet(Screen.Width, Screen.Height);
            fits = true;
        }
        isKept = fits;
        sheet.HasDepth = needsDepth;
        sheet.Open();
        Rlgl.EnableScissorTest();
        foreach (var area in changed) Draw(area, sheet, shows, draw);
        if (shows) copier.Show();
        Rlgl.DisableScissorTest();
    }

    /// <summary>Opens a sheet of the screen's size with the whole picture on it, to be read.</summary>
    public void Open(bool needsDepth, Action<PixelArea> draw)
    {
        if (!isKept)
        {
            sheet?.Dispose();
            sheet = null;
            Draw([PixelArea.WholeScreen], needsDepth, shows: false, draw);
        }
        sheet!.Open();
    }

    public void Dispose() => sheet?.Dispose();

    // While the edge is dragged the old sheet does: a window that has outgrown it is drawn in parts.
    private void Draw(PixelArea changed, Sheet sheet, bool shows, Action<PixelArea> draw)
    {
        for (var bottom = 0; bottom < Screen.Height; bottom += sheet.Height)
            for (var left = 0; left < Screen.Width; left += sheet.Width)
            {
                var part = changed.And(PixelArea.WholeScreen).And(new PixelArea(left, bottom, sheet.Width, sheet.Height));
                if (part.IsEmpty) continue;
                var onSheet = part with { Left = part.Left - left, Bottom = part.Bottom - bottom };
                Rlgl.Viewport(-left, -bottom, Screen.Width, Screen.Height);
                Rlgl.Scissor(onSheet.Left, onSheet.Bottom, onSheet.Width, onSheet.Height);
                draw(part);
                if (shows) copier.Copy(onSheet, part.Left, Screen.Height - part.Top);
            }
    }
}
