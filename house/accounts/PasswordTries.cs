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

    /// <summary>The password was right.</summary>
    public void Forgive(string of) => counted.RemoveAt(counted.FindLastIndex(one => one.Of == of));
}
