using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace engine.desktop;

/// <summary>The X library ends the game for any request that its server refuses, such as one about a window that has just gone.</summary>
internal static unsafe partial class ErrorsX11
{
    public static void Survive() => XSetErrorHandler(&Hear);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint server, XError* error)
    {
        Log.Warning($"The X server refused request {error->Request} with error {error->Code}.");
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    private readonly record struct XError(int Type, nint Server, nint About, nint Serial, byte Code, byte Request);
}
