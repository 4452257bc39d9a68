using System.Diagnostics;
using System.Runtime.InteropServices;

namespace bench.engine;

/// <summary>Seconds that this thread has worked, so that a busy machine changes little; elsewhere than on Linux, plain time.</summary>
internal static class CpuClock
{
    private const int ThreadTime = 3;

    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux())
                return (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;
            _ = clock_gettime(ThreadTime, out var time);
            return time.Seconds + time.Nanoseconds * 1e-9;
        }
    }

    public static double Time(Action act)
    {
        var start = Now;
        act();
        return Now - start;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Moment time);

    private readonly struct Moment
    {
        public readonly long Seconds, Nanoseconds;
    }
}
