namespace client.shell;

/// <summary>Opens web pages.</summary>
public static class Browser
{
    /// <summary>
    /// False for anything but a whole http or https address: a server must not reach files or other programs.
    /// </summary>
    public static bool Open(string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https")
            return OpenAddress.Open(uri.AbsoluteUri);
        Log.Warning("Only web pages are opened in the browser.");
        return false;
    }

    /// <summary>Where no browser opens, the player gets the address.</summary>
    public static void Show(string address)
    {
        if (Open(address)) return;
        Clipboard.Text = address;
        Screens.MessageBox(Localized.Get("errors", "NO_BROWSER"));
    }
}
