using System.Globalization;

namespace client.ui.start;

/// <summary>Warns once after the installation when the machine may be too weak.</summary>
public static class HardwareCheck
{
    private const string PREF_HARDWARE_CHECK = "OYgwdsg3zv";
    private const int OldestSystem = 19;

    public static void CheckHardware(int processorMegahertz, int memoryMegabytes, int systemLevel)
    {
        if (Preferences.Has(PREF_HARDWARE_CHECK)) return;
        var weak = IsSlow(processorMegahertz) | IsSmall(memoryMegabytes) | IsOld(systemLevel);
        if (weak)
            WindowManager.Instance.MessageBox(
                Localized.Get("errors", "MINIMUM_HARDWARE", new LParams { ["email"] = ClientConfig.Current.SupportEmail }));
        Preferences.Set(PREF_HARDWARE_CHECK, "Checked");
        Preferences.Save();
    }

    // What the system doesn't tell (0) can't be too little.
    private static bool IsSlow(int megahertz)
    {
        if (megahertz < 1) return false;
        var ghz = Math.Round(megahertz / 100.0) / 10;
        Log.Plain(string.Create(CultureInfo.InvariantCulture, $"CPU check: {ghz}Ghz"));
        return ghz < 1;
    }

    private static bool IsSmall(int megabytes)
    {
        if (megabytes < 1) return false;
        var above = BitOperations.RoundUpToPowerOf2((uint)megabytes);
        var nearest = above - megabytes <= megabytes - above / 2 ? above : above / 2;
        var gb = nearest / 1024.0;
        Log.Plain(string.Create(CultureInfo.InvariantCulture, $"Memory check: {gb}GB"));
        return gb < 1;
    }

    private static bool IsOld(int level)
    {
        if (level < 1) return false;
        Log.Plain($"Android SDK Check: {level}");
        return level < OldestSystem;
    }
}
