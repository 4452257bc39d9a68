using System.Diagnostics;

namespace bench;

/// <summary>Times two ways of doing the same, turn by turn, so that a busy machine slows both.</summary>
public static class PairedTiming
{
    /// <summary>
    /// The quickest tenth of each in seconds: what else the machine does only ever
    /// adds. The actions return the seconds that count.
    /// </summary>
    public static (double Ours, double Theirs) Run(int rounds, Func<double> ours, Func<double> theirs)
    {
        double[] first = new double[rounds], second = new double[rounds];
        for (var i = -rounds / 5; i < rounds; i++) // the first ones warm up
        {
            var (a, b) = (ours(), theirs());
            if (i >= 0)
                (first[i], second[i]) = (a, b);
        }
        return (Quickest(first), Quickest(second));
    }

    public static double Time(Action act)
    {
        var start = Stopwatch.GetTimestamp();
        act();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static double Quickest(double[] times)
    {
        Array.Sort(times);
        return times[times.Length / 10];
    }
}
