using System.Runtime.InteropServices;

namespace app;

/// <summary>On Windows the game is a window program, which has no console of its own. Started from one, it still answers there.</summary>
public static class WindowsConsole
{
    private const int OfTheParent = -1;

    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfTheParent);
    }

    [DllImport("kernel32.dll")]
    private static extern bool AttachConsole(int process);
}
