namespace client.platform;

/// <summary>Opens pages whose addresses come from a server.</summary>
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
}
