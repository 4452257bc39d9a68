/*
 * Passes drawn pixels to a Wayland desktop through shared memory. The first Copy after a Show
 * picks a picture the desktop isn't reading and brings it up to date from the last one; further
 * calls add areas to it, and Show hands it over. Each picture remembers in Missing what was shown
 * since its own turn, so only that has to be copied when it is used again.
 */
using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace engine.desktop;

/// <summary>
/// Copies pixels that the processor has drawn into memory that a Wayland desktop reads, too. It may still be
/// reading the last picture, so there are several.
/// </summary>
internal sealed unsafe partial class CopierWayland(WaylandLine desktop) : ICopier
{
    private readonly PixelReader reader = new();
    /// <summary>
    /// Grows only when the desktop is still reading each one that fits.
    /// </summary>
    private readonly List<Picture> pictures = [];
    /// <summary>
    /// The one shown last, and the one being filled: null from Show until the next Copy.
    /// </summary>
    private Picture? last, next;

    // These areas are counted from the upper left.
    private PixelArea changed;

    public void Copy(PixelArea area, int left, int top)
    {
        next ??= Begin();
        // The picture's width is passed as well, since a row of the area may be shorter than a row
        // of the picture.
        reader.ReadForWindow(area, next.At(left, top), next.Width);
        changed = changed.With(new PixelArea(left, top, area.Width, area.Height));
    }

    public void Show()
    {
        if (next == null) return;
        desktop.Show(next.Id, changed);
        // This marks the next picture, too, so its own mark is cleared only afterwards.
        foreach (var picture in pictures) picture.Missing = picture.Missing.With(changed);
        next.Missing = changed = default;
        (last, next) = (next, null);
    }

    public void Dispose()
    {
        foreach (var picture in pictures) picture.Dispose();
    }

    /// <summary>A picture that nobody reads, and that shows what the last one did.</summary>
    private Picture Begin()
    {
        // The array lets the loop remove from the list it was found in. A picture of an old size
        // that is still being read waits for a later call.
        foreach (var old in pictures.Where(picture => !picture.Fits && !desktop.Reads(picture.Id)).ToArray())
        {
            pictures.Remove(old);
            old.Dispose();
        }
        var free = pictures.Find(picture => picture.Fits && !desktop.Reads(picture.Id));
        if (free == null) pictures.Add(free = new Picture(desktop));
        // After a change of size there is nothing to catch up from, so the areas copied then have
        // to cover the whole window. The free picture may be the last one itself, which misses
        // nothing.
        if (last is { Fits: true }) free.CatchUp(last);
        return free;
    }

    private sealed partial class Picture : IDisposable
    {
        private readonly WaylandLine desktop;
        private readonly MemoryMappedFile memory;
        private readonly MemoryMappedViewAccessor view;
        private readonly int height = Screen.Height;
        private readonly uint* pixels;

        public Picture(WaylandLine desktop)
        {
            this.desktop = desktop;
            // The descriptor is closed when the constructor ends, so mapping and sharing both have
            // to happen before. The mapping outlives it.
            using var file = new FileStream(new SafeFileHandle(memfd_create("picture", 0), true), FileAccess.ReadWrite, 0);
            // The new file is empty and gets its length here, four bytes a pixel: 1366 by 768
            // makes 4,196,352.
            memory = MemoryMappedFile.CreateFromFile(file, null, Width * height * 4L, MemoryMappedFileAccess.ReadWrite, HandleInheritability.None, true);
            view = memory.CreateViewAccessor();
            byte* start = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref start);
            pixels = (uint*)start;
            Id = desktop.Share(file.SafeFileHandle, Width, height);
        }

        public nint Id { get; }
        public int Width { get; } = Screen.Width;
        public bool Fits => Width == Screen.Width && height == Screen.Height;

        /// <summary>Here it shows something older than the last picture.</summary>
        public PixelArea Missing { get; set; } = PixelArea.WholeScreen;

        public uint* At(int left, int top) => pixels + top * Width + left;

        public void CatchUp(Picture last)
        {
            var area = Missing.And(PixelArea.WholeScreen);
            // Rows count downwards here, so Bottom is the uppermost: an area at 100 that is 20
            // high covers rows 100 to 119.
            for (var y = area.Bottom; y < area.Top; y++)
                new Span<uint>(last.At(area.Left, y), area.Width).CopyTo(new Span<uint>(At(area.Left, y), area.Width));
        }

        public void Dispose()
        {
            desktop.Forget(Id);
            // Pairs with AcquirePointer. Without it the memory would stay mapped after the view is
            // disposed.
            view.SafeMemoryMappedViewHandle.ReleasePointer();
            view.Dispose();
            memory.Dispose();
        }

        [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
        private static partial int memfd_create(string name, uint flags);
    }
}
