using System.Diagnostics;
using System.Runtime.InteropServices;

namespace bench.engine;

/// <summary>
/// Seconds that this thread has worked, so that a busy machine changes little;
/// elsewhere than on Linux, plain time.
/// </summary>
internal static class CpuClock
{
    private const int ProcessTime = 2, ThreadTime = 3;

    public static double Now => Read(ThreadTime);

    public static double Time(Action act) => Time(act, ThreadTime);

    /// <summary>
    /// With the work of all other threads, among them those that draw where there is no graphics card.
    /// </summary>
    public static double TimeOfAll(Action act) => Time(act, ProcessTime);

    private static double Time(Action act, int clock)
    {
        var start = Read(clock);
        act();
        return Read(clock) - start;
    }

    private static double Read(int clock)
    {
        if (!OperatingSystem.IsLinux())
            return (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;
        _ = clock_gettime(clock, out var time);
        return time.Seconds + time.Nanoseconds * 1e-9;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Moment time);

    private readonly struct Moment
    {
        public readonly long Seconds, Nanoseconds;
    }
}
