using System.Text;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>A plain box of the desktop, for what must be said when there is no window of the game to say it in.</summary>
public static unsafe class MessageBox
{
    /// <summary>Returns when it is closed; at once where it can't be shown.</summary>
    public static void Show(string title, string message)
    {
        fixed (byte* head = Encoding.UTF8.GetBytes(title + '\0'), text = Encoding.UTF8.GetBytes(message + '\0'))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, head, text, null);
    }
}
