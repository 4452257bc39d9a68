namespace client.diagnostics.logs;

/// <summary>The memory in use at one moment, in bytes.</summary>
/// <param name="UHS">What the whole process uses.</param>
/// <param name="MHS">The size of the managed heap.</param>
/// <param name="MUS">The part of the managed heap that is in use.</param>
public readonly record struct MemoryReport(long UHS, long MHS, long MUS)
{
    /// <summary>Seconds since the start.</summary>
    public float Timestamp { get; } = (float)Clock.Now;

    public static MemoryReport Take()
    {
        var used = GC.GetTotalMemory(false);
        // The size is that of the last collection, so the heap may have outgrown it.
        return new MemoryReport(Environment.WorkingSet, Math.Max(used, GC.GetGCMemoryInfo().TotalCommittedBytes), used);
    }

    public override string ToString() => $"{UHS:X8}-{MHS:X8}-{MUS:X8}";
}
