using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>The desktop's own dialog for choosing a file. The game goes on while it is open.</summary>
public static unsafe class FileDialog
{
    /// <summary>Lets the player choose one file. The answer always comes, once, in a later frame.</summary>
    /// <param name="kind">What the dialog calls the files that it offers: "Pictures".</param>
    /// <param name="endings">Their endings, without the dot: "png", "jpg".</param>
    public static void Open(string kind, string[] endings, Action<FileChoice> answer)
    {
        if (App.Current.Display is not DisplaySdl display)
        {
            App.Post(() => answer(new FileChoice(null, "The game has no window.")));
            return;
        }

        // The dialog reads its filter for as long as it is open.
        var filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        filter->name = (byte*)Marshal.StringToCoTaskMemUTF8(kind);
        filter->pattern = (byte*)Marshal.StringToCoTaskMemUTF8(string.Join(';', endings));
        var question = GCHandle.Alloc(new Question(answer, (nint)filter));
        SDL_ShowOpenFileDialog(&Answer, GCHandle.ToIntPtr(question), display.Window.Handle, filter, 1, (byte*)null, false);
    }

    // On any thread. No list is a failure, an empty one a cancelled dialog.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint asked, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(asked);
        var question = (Question)handle.Target!;
        handle.Free();
        var path = files == null ? null : Marshal.PtrToStringUTF8((nint)files[0]);
        var choice = new FileChoice(path is "" ? null : path, files == null ? SDL_GetError() ?? "" : null);
        App.Post(() =>
        {
            Free((SDL_DialogFileFilter*)question.Filter);
            question.Answer(choice);
        });
    }

    private static void Free(SDL_DialogFileFilter* filter)
    {
        Marshal.FreeCoTaskMem((nint)filter->name);
        Marshal.FreeCoTaskMem((nint)filter->pattern);
        NativeMemory.Free(filter);
    }

    private sealed record Question(Action<FileChoice> Answer, nint Filter);
}
