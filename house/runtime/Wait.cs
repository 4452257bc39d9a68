namespace house.runtime;

/// <summary>
/// What a script waits for: something to come true, at most so many seconds; or another script's end.
/// </summary>
public readonly record struct Wait(double Seconds, Func<bool>? Until = null, IEnumerable<Wait>? Script = null)
{
    public static Wait For(Func<bool> until) => new(double.PositiveInfinity, until);

    public static Wait Through(IEnumerable<Wait> script) => new(0, null, script);
}
