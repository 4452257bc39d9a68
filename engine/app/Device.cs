/*
 * Gathers facts about the machine: some come from the runtime, some are searched for and some are
 * fixed. The id and the processor need files or the registry, so they are looked up at first use
 * and then kept. Facts builds its list anew at each read, with the screen's size at that moment.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace engine.app;

/// <summary>Facts about the machine. What a desktop does not tell has a fixed value.</summary>
public static class Device
{
    /// <summary>
    /// Lazy runs the search once even when threads meet here; an exception from it is kept too, and
    /// thrown again at later reads.
    /// </summary>
    private static readonly Lazy<string> id = new(FindId);
    private static readonly Lazy<(string Name, int MegaHertz)> processor = new(FindProcessor);

    public static string Model => RuntimeInformation.OSArchitecture + " desktop";
    public static string Name => Environment.MachineName;
    public static string Kind => "Desktop";

    /// <summary>The same for as long as the system is installed.</summary>
    public static string Id => id.Value;

    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static int ProcessorMegahertz => processor.Value.MegaHertz;
    /// <summary>
    /// This is what the garbage collector may use, so a container's limit lowers it. The shift
    /// divides by 1048576: 8 GiB gives 8192.
    /// </summary>
    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>All facts in a fixed order, each with its usual name.</summary>
    public static IReadOnlyList<(string Name, string Value)> Facts =>
    [
        ("deviceModel", Model),
        ("deviceName", Name),
        ("deviceType", Kind),
        ("deviceUniqueIdentifier", Id),
        ("graphicsDeviceID", "0"),
        ("graphicsDeviceName", "OpenGL"),
        ("graphicsDeviceType", "OpenGLCore"),
        ("graphicsDeviceVendor", "unknown"),
        ("graphicsDeviceVendorID", "0"),
        ("graphicsDeviceVersion", "OpenGL 3.3"),
        ("graphicsMemorySize", "0"),
        ("graphicsMultiThreaded", "False"),
        ("graphicsShaderLevel", "33"),
        ("maxTextureSize", "4096"),
        ("npotSupport", "Full"),
        ("operatingSystem", OperatingSystem),
        ("processorCount", Text(Environment.ProcessorCount)),
        ("processorFrequency", Text(processor.Value.MegaHertz)),
        ("processorType", processor.Value.Name),
        ("supportedRenderTargetCount", "8"),
        ("supports3DTextures", "True"),
        ("supportsAccelerometer", "False"),
        ("supportsComputeShaders", "False"),
        ("supportsGyroscope", "False"),
        ("supportsImageEffects", "True"),
        ("supportsInstancing", "True"),
        ("supportsLocationService", "False"),
        ("supportsRawShadowDepthSampling", "False"),
        ("supportsRenderToCubemap", "True"),
        ("supportsShadows", "False"),
        ("supportsSparseTextures", "False"),
        ("supportsVibration", "False"),
        ("systemMemorySize", Text(MemoryMegabytes)),
        ("resolution", Text(Screen.Width) + "x" + Text(Screen.Height)),
    ];

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string FindId()
    {
        // Written in full because the property OperatingSystem hides the type here. It is asked
        // first, since the registry call throws on other systems; a missing value is no string and
        // falls through.
        if (System.OperatingSystem.IsWindows()
            && Microsoft.Win32.Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null) is string guid)
            return guid;
        const string file = "/etc/machine-id";
        // A missing or blank file leads on to the saved id; Trim takes off the line break at the
        // end.
        if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: > 0 } text) return text;

        // No number of its own: the machine gets one that stays.
        const string key = "device_id";
        if (!Preferences.Has(key))
        {
            Preferences.Set(key, Guid.NewGuid().ToString("N"));
            Preferences.Save();
        }
        return Preferences.GetText(key);
    }

    private static (string, int) FindProcessor()
    {
        const string file = "/proc/cpuinfo";
        // These stand when the file is missing or lacks the keys: the architecture as name, and 0
        // for an unknown speed.
        var (name, speed) = (RuntimeInformation.ProcessArchitecture.ToString(), 0);
        if (!File.Exists(file)) return (name, speed);
        foreach (var line in File.ReadLines(file))
        {
            // Splits at the first colon only, so a value may hold more of them; a blank line gives
            // one piece and is skipped.
            if (line.Split(':', 2, StringSplitOptions.TrimEntries) is not [var key, var value]) continue;
            if (key == "model name") name = value;
            if (key == "cpu MHz" && float.TryParse(value, CultureInfo.InvariantCulture, out var hertz))
                speed = (int)hertz;
            // Stops at the first speed above 0, so the name has to come before it in the file.
            if (speed > 0 && key == "cpu MHz") break;
        }
        // What it runs at just now is far less on an idle laptop.
        const string fastest = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";
        // The file counts in kHz: 4200000 gives 4200. Where it can't be read, the speed found
        // above stays.
        if (File.Exists(fastest) && int.TryParse(File.ReadAllText(fastest), out var kilohertz))
            speed = kilohertz / 1000;
        return (name, speed);
    }
}
