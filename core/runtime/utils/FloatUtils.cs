namespace core.runtime.utils;

/// <summary>Numbers as texts with a limited fraction, as requests carry them.</summary>
public static class FloatUtils
{
    /// <summary>
    /// Rounded, halves up, to at most that many decimals; plain digits without
    /// filling zeros and never an exponent.
    /// </summary>
    public static string toFixed(double f, int decimals)
    {
        var power = Math.Pow(10, decimals);
        var text = Values.Text(Math.Floor(0.5 + power * f) / power);
        var point = text.IndexOf('.');
        if (point < 0) return text;
        return text[..Math.Min(text.Length, decimals == 0 ? point : point + decimals + 1)];
    }
}
