using System.Text;
using System.Text.RegularExpressions;
using SDL;
using static SDL.SDL3;

namespace engine.desktop;

/// <summary>A plain box of the desktop, for what must be said when there is no window of the game to say it in.</summary>
public static unsafe partial class MessageBox
{
    /// <summary>Returns when it is closed; at once where it can't be shown.</summary>
    public static void Show(string title, string message)
    {
        fixed (byte* head = Encoding.UTF8.GetBytes(title + '\0'), text = Encoding.UTF8.GetBytes(InLines(message) + '\0'))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, head, text, null);
    }

    /// <summary>Not every desktop breaks a long line by itself: its ends would lie beyond the screen.</summary>
    internal static string InLines(string message) => LongLine().Replace(message, "$1\n");

    [GeneratedRegex("(?=.{81})(.{1,80}) ")]
    private static partial Regex LongLine();
}
