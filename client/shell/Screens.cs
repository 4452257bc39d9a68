namespace client.shell;

/// <summary>
/// What the shell asks of the rooms above it. They hang it in when the game begins, each in the
/// <c>Register</c> of its scene. Until then, and in a test without windows, nothing happens, and the shell
/// works all the same.
/// </summary>
internal static class Screens
{
    /// <param name="text">What it says.</param>
    /// <param name="key">By which it can be withdrawn.</param>
    public delegate void ShowToast(Wording text, string? key = null);

    /// <summary>There are windows.</summary>
    public static Func<bool> AreUp { get; set; } = () => false;

    public static Action<string> MessageBox { get; set; } = _ => { };

    public static ShowToast Toast { get; set; } = (_, _) => { };

    /// <summary>What the notices of this key tell is over.</summary>
    public static Action<string> WithdrawToast { get; set; } = _ => { };

    public static Action HideAllWindows { get; set; } = () => { };

    /// <summary>The current window asks for everything anew, and keeps what the player did in it.</summary>
    public static Action ReactivateWindow { get; set; } = () => { };

    /// <summary>A login that happens by itself repeats what the player has read before.</summary>
    public static Action<bool> SkipLoginMessages { get; set; } = _ => { };

    public static Action ShowLogin { get; set; } = () => { };

    public static Action ShowLoginFailed { get; set; } = () => { };

    /// <summary>Told whether this is the first login since the start.</summary>
    public static Action<bool> ShowLobby { get; set; } = _ => { };

    /// <summary>Tells that nobody has this name, and leads to a new account.</summary>
    public static Action<string> OfferAccount { get; set; } = _ => { };

    public static Action ShowSocialUsername { get; set; } = () => { };

    /// <summary>Tells that there is no connection, and offers to try again.</summary>
    public static Action<string> FatalError { get; set; } = Log.Error;

    public static Action HideError { get; set; } = () => { };

    /// <summary>Offers a newer build; takes what to do when the player wants it, and when not.</summary>
    public static Action<Action, Action> ShowUpdatePrompt { get; set; } = (_, _) => { };

    public static Action<Action> ShowForcedUpdatePrompt { get; set; } = _ => { };

    /// <summary>Writes the fixed texts on the screen anew, at once.</summary>
    public static Action Localize { get; set; } = () => { };

    /// <summary>The same over some frames.</summary>
    public static Func<Steps> LocalizeSlow { get; set; } = Enumerable.Empty<Wait>().GetEnumerator;

    /// <summary>The player has games open.</summary>
    public static Func<bool> HasTables { get; set; } = () => false;

    /// <summary>Shows all open games, unless one of them is in front.</summary>
    public static Action ShowTables { get; set; } = () => { };

    /// <summary>Draws the whole table anew, if that is what the player looks at.</summary>
    public static Action RedrawTable { get; set; } = () => { };

    /// <summary>Closes the views of all tables; none of them holds a reward back any more.</summary>
    public static Action Cleanup { get; set; } = () => { };
}
