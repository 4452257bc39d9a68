using core.runtime.utils;

namespace core.models;

/// <summary>Sums with chips that several tables share.</summary>
internal static class Amounts
{
    /// <summary>Whether two amounts are the same to the fourth decimal, as all tables compare them.</summary>
    public static bool Same(double a, double b) =>
        a == b || FloatUtils.toFixed(a, 4) == FloatUtils.toFixed(b, 4);

    /// <summary>Rounded down to a whole number of steps; without a step the amount itself.</summary>
    public static double InSteps(double amount, double step)
    {
        if (!(step > 0)) return amount;
        var rest = amount % step;

        // 0.3 holds three steps of 0.1, though their remainder says almost one more.
        return Same(rest, step) ? amount : amount - rest;
    }

    /// <summary>The buy-in to propose: half-way between the limits, in whole steps.</summary>
    public static double Suggested(double min, double max, double step) =>
        Math.Min(Math.Max(InSteps(min + (max - min) * 0.5, step), min), max);
}
