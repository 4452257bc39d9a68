namespace house.runtime;

/// <summary>
/// What a script waits for: something to come true, at most so many seconds; or another script's end.
/// </summary>
public readonly record struct Wait(double Seconds, Func<bool>? Ready = null, IEnumerable<Wait>? Script = null)
{
    public static Wait Until(Func<bool> ready) => new(double.PositiveInfinity, ready);

    public static Wait For(IEnumerable<Wait> script) => new(0, null, script);
}
