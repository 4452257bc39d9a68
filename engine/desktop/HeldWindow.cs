using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>
/// Windows keeps the thread for as long as the player holds the window's title bar or edge. Meanwhile SDL tells watchers, again and
/// again, that the window wants a picture: frames run from there.
/// </summary>
internal sealed unsafe class HeldWindow : IDisposable
{
    private readonly Action frame;
    private readonly GCHandle self;

    public HeldWindow(Action frame)
    {
        this.frame = frame;
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Hear, GCHandle.ToIntPtr(self));
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Hear, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint watcher, SDL_Event* e)
    {
        const int whileHeld = 1;
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == whileHeld)
            ((HeldWindow)GCHandle.FromIntPtr(watcher).Target!).frame();
        return true;
    }
}
