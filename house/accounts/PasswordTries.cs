namespace house.accounts;

/// <summary>After ten wrong passwords for one thing, none is looked at for a while.</summary>
public sealed class PasswordTries(Casino casino)
{
    private const int MostWrong = 10, SecondsCounted = 60;

    private readonly List<(string Of, TimeSpan Until)> counted = [];

    /// <summary>
    /// False when there have been too many. A try counts as a wrong one from its beginning, or many at once would all be looked at.
    /// </summary>
    public bool Begin(string of)
    {
        counted.RemoveAll(one => one.Until < casino.Uptime);
        if (counted.Count(one => one.Of == of) >= MostWrong) return false;
        counted.Add((of, casino.UptimeIn(SecondsCounted)));
        return true;
    }

    /// <summary>Lets only the right password through.</summary>
    /// <param name="refusal">Why a wrong one is refused.</param>
    public void Check(string of, string given, string right, string refusal)
    {
        if (!Begin(of)) throw new Refusal("PWD_TRIES");
        if (given != right) throw new Refusal(refusal);
        Forgive(of);
    }

    /// <summary>The password was right.</summary>
    public void Forgive(string of) => counted.RemoveAt(counted.FindLastIndex(one => one.Of == of));
}
