using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using core.api;

namespace client.shell.connection;

// What the game server learns about this machine, and about errors of the game on it.
public sealed partial class ConnectionManager
{
    private const int LongestDescription = 2000, LongestSystem = 100;
    private const string DeviceKey = "device_id", IdFact = "deviceUniqueIdentifier";

    /// <summary>The platform that the services know this client as.</summary>
    public static string GetPlatformString() => "android";

    /// <summary>
    /// What is known of the machine and the build, as a JSON list of pairs. A pair
    /// that would make it too long is left out.
    /// </summary>
    public static string GetPlatformInfo()
    {
        var text = new StringBuilder("[");
        foreach (var (name, value) in Facts())
        {
            var pair = $"[{Json.Write(name)},{Json.Write(value)}]";
            if (text.Length == 1) text.Append(pair);
            else if (text.Length + 1 + pair.Length < LongestDescription) text.Append(',').Append(pair);
        }
        return text.Append(']').ToString();
    }

    /// <summary>The operating system as JSON, shortened to what the server takes.</summary>
    public static string GetDeviceOSInfo()
    {
        var system = Device.OperatingSystem;
        string text;
        while ((text = new Record { ["OS"] = system }.ToJson()).Length > LongestSystem) system = system[..^1];
        return text;
    }

    /// <summary>The game and the machine in a few words, as JSON.</summary>
    [Given]
    public static string GetDeviceInfoJSon() => new Record
    {
        ["url"] = $"{ClientConfig.Current.AppName} {Device.Name} {Device.Model} {Device.Kind}".ToUTF8(),
        ["title"] = $"{ClientConfig.Current.AppName} {Device.Model}".ToUTF8(),
    }.ToJson();

    /// <summary>Always the same for this installation, and says nothing about the machine.</summary>
    public static string GetUniqueDeviceIdentifier() =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.Unicode.GetBytes(DeviceId())));

    // The machine's own number would follow the player from game to game; a random one does as well.
    private static string DeviceId()
    {
        if (!Preferences.Has(DeviceKey)) Preferences.Set(DeviceKey, Guid.NewGuid().ToString("N"));
        return Preferences.GetText(DeviceKey);
    }

    private static IEnumerable<(string Name, string Value)> Facts()
    {
        foreach (var (name, value) in Device.Facts) yield return (name, name == IdFact ? DeviceId() : value);
        yield return ("buildNumber", ClientConfig.BuildNumber.ToString(CultureInfo.InvariantCulture));
        if (ClientConfig.GitRevision is { Length: > 0 } revision)
            yield return ("gitHash", revision[..Math.Min(8, revision.Length)]);
    }

    // Any thread may log. A report that fails must not cause another one.
    private void OnLogMessage(LogEntry entry)
    {
        if (entry.Kind is LogKind.Plain or LogKind.Warning) return;
        try
        {
            var stack = (entry.Stack != "" ? entry.Stack : Environment.StackTrace).Split('\n');
            Requests.Send(MethodName.ClientException, [new Record { ["exception"] = entry.Text, ["stackTrace"] = stack }.ToJson()]);
        }
        catch (Exception)
        {
            // There is nobody left to tell.
        }
    }
}
