using System.Diagnostics;
using System.Runtime.InteropServices;

namespace tests.play.sound;

/// <summary>A sound server of the test's own, with an ear where others have loudspeakers. This process plays to it, and nobody else.</summary>
internal sealed class SoundServer : IDisposable
{
    private const int Rate = 22050;
    private const string Ear = "ear", Address = "PULSE_SERVER";

    private readonly string folder = Directory.CreateTempSubdirectory("ear").FullName;
    private readonly string socket;
    private readonly List<short> heard = [];
    private Process? server, recorder;

    public SoundServer()
    {
        socket = Path.Combine(folder, "socket");
        // The sound library reads what the process was started with, which .NET leaves as it is.
        _ = setenv(Address, "unix:" + socket, 1);
        Start();
    }

    /// <summary>What was heard in the last seconds, in decibels below the loudest there is; silence is minus infinity.</summary>
    public double Level(double seconds)
    {
        lock (heard) return Level(CollectionsMarshal.AsSpan(heard), seconds);
    }

    /// <summary>The same of the last seconds before the silence that there is.</summary>
    public double LastLevel(double seconds)
    {
        lock (heard) return Level(CollectionsMarshal.AsSpan(heard).TrimEnd((short)0), seconds);
    }

    public void Start()
    {
        File.Delete(socket);
        server = Run("pulseaudio", "-n", "--exit-idle-time=-1", "--use-pid-file=no", "--log-target=null",
            $"--load=module-null-sink sink_name={Ear} rate={Rate}", $"--load=module-native-protocol-unix auth-anonymous=1 socket={socket}");
        SpinWait.SpinUntil(() => File.Exists(socket) || server.HasExited, TimeSpan.FromSeconds(20));
        Assert.False(server.HasExited, "The sound server can't start.");
        recorder = Run("parec", $"--device={Ear}.monitor", $"--rate={Rate}", "--channels=1", "--format=s16le", "--latency-msec=20");
        new Thread(Listen) { IsBackground = true }.Start(recorder.StandardOutput.BaseStream);
    }

    /// <summary>It still takes calls, and answers none until it goes on.</summary>
    public void Hang(bool hangs = true) => Process.Start("kill", [hangs ? "-STOP" : "-CONT", $"{server!.Id}"]).WaitForExit();

    /// <summary>It dies without a word.</summary>
    public void Kill()
    {
        foreach (var process in new[] { server, recorder })
        {
            process?.Kill();
            process?.WaitForExit();
            process?.Dispose();
        }
        server = recorder = null;
        lock (heard) heard.Clear();
    }

    public void Dispose()
    {
        Kill();
        _ = unsetenv(Address);
        Directory.Delete(folder, recursive: true);
    }

    private static double Level(ReadOnlySpan<short> sound, double seconds)
    {
        var last = sound[^Math.Min(sound.Length, (int)(seconds * Rate))..];
        var power = 0.0;
        foreach (var sample in last) power += (double)sample * sample;
        return 10 * Math.Log10(power / Math.Max(1, last.Length) / short.MinValue / short.MinValue);
    }

    private Process Run(string program, params string[] words)
    {
        var start = new ProcessStartInfo(program, words) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment[Address] = "unix:" + socket;
        foreach (var desktop in new[] { "DISPLAY", "DBUS_SESSION_BUS_ADDRESS" }) start.Environment.Remove(desktop);
        foreach (var home in new[] { "HOME", "XDG_RUNTIME_DIR", "PULSE_RUNTIME_PATH", "PULSE_STATE_PATH" }) start.Environment[home] = folder;
        return Process.Start(start)!;
    }

    private void Listen(object? stream)
    {
        var bytes = new byte[1024];
        for (int count; (count = ((Stream)stream!).ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)) > 0;)
            lock (heard) heard.AddRange(MemoryMarshal.Cast<byte, short>(bytes.AsSpan(0, count)));
    }

    [DllImport("libc")]
    private static extern int setenv(string name, string value, int overwrite);

    [DllImport("libc")]
    private static extern int unsetenv(string name);
}
