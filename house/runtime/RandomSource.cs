namespace house.runtime;

/// <summary>Where the house's random numbers come from: repeatable ones when it was started with a seed.</summary>
public sealed class RandomSource(int? seed)
{
    public int? Seed { get; set; } = seed;

    /// <summary>A generator of its own for one purpose and round, so that a deal repeats whoever came first; null without a seed.</summary>
    public Random? Seeded(string purpose, long round)
    {
        if (Seed is not { } start) return null;
        // FNV-1a: the framework's own text hashes differ from run to run.
        var hash = 2166136261u ^ (uint)start;
        foreach (var c in purpose) hash = (hash ^ c) * 16777619;
        return new Random((int)((hash ^ (uint)round) * 16777619));
    }
}
