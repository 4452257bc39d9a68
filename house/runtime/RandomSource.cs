using System.Security.Cryptography;
using System.Text;

namespace house.runtime;

/// <summary>Where the house's random numbers come from: repeatable ones when it was started with a seed.</summary>
public sealed class RandomSource(int? seed)
{
    private static readonly Random Secure = new SecureRandom();

    public int? Seed { get; set; } = seed;

    /// <summary>
    /// A generator for one purpose and round, so that a deal repeats whoever came
    /// first; without a seed the secure one.
    /// </summary>
    public Random For(string purpose, long round = 0)
    {
        if (Seed is not { } start) return Secure;
        // Generators whose seeds are related give related numbers, so the seed is a real hash.
        return new Random(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{start}/{round}/{purpose}"))));
    }

    private sealed class SecureRandom : Random
    {
        public override int Next() => Next(int.MaxValue);

        public override int Next(int maxValue) => Next(0, maxValue);

        public override int Next(int minValue, int maxValue) =>
            minValue == maxValue ? minValue : RandomNumberGenerator.GetInt32(minValue, maxValue);

        public override void NextBytes(byte[] buffer) => RandomNumberGenerator.Fill(buffer);

        protected override double Sample() =>
            (BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) >> 11) / (double)(1UL << 53);
    }
}
