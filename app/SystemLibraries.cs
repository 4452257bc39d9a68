using System.Runtime.InteropServices;

namespace app;

/// <summary>
/// Looks for the system's own graphics libraries, so that a missing one is named
/// instead of ending in a crash.
/// </summary>
public static class SystemLibraries
{
    // The library and the Debian package that brings it.
    private static readonly (string File, string Package)[] forDrawing = [("libfontconfig.so.1", "libfontconfig1")],
        forTheWindow = [("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6"), ("libGL.so.1", "libgl1")];

    /// <summary>
    /// One line that says what to install; null when nothing is missing. A house without a window only draws.
    /// </summary>
    public static string? Missing(bool withoutWindow)
    {
        if (!OperatingSystem.IsLinux()) return null;
        var needed = withoutWindow ? forDrawing : [.. forTheWindow, .. forDrawing];
        var missing = Array.FindAll(needed, library => !NativeLibrary.TryLoad(library.File, out _));
        // It is built for x86-64 and a C library that is not too old.
        if (missing.Length == 0 && !withoutWindow && !NativeLibrary.TryLoad("raylib", typeof(Raylib_cs.Raylib).Assembly, null, out _))
            return "The game's graphics library can't run here: it needs a 64-bit PC (x86-64) and glibc 2.35 or later.";
        return missing.Length == 0 ? null
            : $"The system library {missing[0].File} is missing. Please install: {string.Join(" ", missing.Select(library => library.Package))}";
    }
}
