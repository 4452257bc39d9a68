using System.Diagnostics;

namespace engine.app;

/// <summary>Opens web and mail addresses in the programs that the player uses for them.</summary>
public static class OpenAddress
{
    private static readonly string[] schemes = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    /// <summary>How a program is started; tests only look at it.</summary>
    internal static Action<ProcessStartInfo> Start { get; set; } = static program => Process.Start(program)?.Dispose();

    /// <summary>False when it is no such address, or nothing here can open it.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !schemes.Contains(uri.Scheme))
        {
            Log.Warning("Only http, https and mail addresses are opened.");
            return false;
        }
        return Launch(uri.AbsoluteUri);
    }

    /// <summary>Shows a folder of this machine in the desktop's file manager.</summary>
    public static bool OpenFolder(string path) => Directory.Exists(path) && Launch(Path.GetFullPath(path));

    private static bool Launch(string what)
    {
        var opener = OperatingSystem.IsWindows() ? "explorer.exe"
            : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        try
        {
            // One argument and no shell, so nothing in the address can be read as a command.
            Start(new ProcessStartInfo(opener, [what]) { UseShellExecute = false });
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, "opening an address");
            return false;
        }
    }
}
