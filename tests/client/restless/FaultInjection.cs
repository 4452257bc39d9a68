namespace tests.client.restless;

/// <summary>
/// Injects faults, and whatever else happens to a player: the connection breaks, the house is fickle or generous, the window changes.
/// </summary>
internal sealed class FaultInjection(HeadlessGame game, SteppedWire wire, Watchdog dog, Random random, bool isFickle)
{
    private static readonly int[] fickleness = [0, 2, 5, 10, 30];

    private static readonly Vector2[] sizes = [new(1366, 768), new(1024, 768), new(1920, 1080), new(960, 1050)];

    private static readonly string[] commands =
    [
        "balance 0", "balance 150", "balance 500000", "balance 500000", "balance 90000000", "points 100000", "vip 0", "vip 30", "vip 30", "levelup",
        "gift chip 500", "gift xp 50", "gift subs 2", "gift bonus_token 50", "gift spec 1", "bonus first", "bonus info", "bonus loop",
        "friend request", "friend online", "friend offline", "friend chat Good evening", "friend chips 100",
        "tour start", "tour start", "tour break", "tour bubble", "tour end", "disconnect", "disconnect INACTIVITY_TIMEOUT", "kick", "drop", "garble",
    ];

    private static bool IsConnected => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;

    // The connection has gone dead without a sign, and breaks then.
    private double? breaksAt;
    private double jammedUntil, slowUntil, refusesUntil;

    public void Strike() => random.DoOne(
        (3, () => Do($"fickle {random.Pick(fickleness)}")),
        (8, () => Do(random.Pick(commands))),
        (1, Cut),
        (1, CutSoon),
        (1, CutWhileFickle),
        (1, Refuse),
        (1, GoDead),
        (1, GoHalfDead),
        (2, Jam),
        (2, () => SlowDown(random.Next(1, 7), random.Next(10, 60))),
        (1, Resize),
        (1, Minimise));

    /// <summary>Ends what was to last only a while.</summary>
    public void GoOn()
    {
        if (dog.Now >= breaksAt) Cut();
        wire.IsJammed = dog.Now < jammedUntil;
        wire.Refuses = dog.Now < refusesUntil;
        if (dog.Now >= slowUntil) wire.Lag = default;
    }

    /// <summary>The connection holds and the house answers, until the next strike.</summary>
    public void Rest()
    {
        Do("fickle 0");
        wire.CutAfter(long.MaxValue);
        if (breaksAt != null) Cut();
        jammedUntil = slowUntil = refusesUntil = 0;
        GoOn();
    }

    private void Do(string command)
    {
        if (command.StartsWith("fickle") && !isFickle) return;
        dog.Note("operator: " + command);
        game.House.Do(command);
    }

    /// <summary>The player's balance is only so much from now on.</summary>
    public void SetBalance(int chips) => Do($"balance {chips}");

    public void Cut()
    {
        dog.Note("the connection is cut");
        wire.Cut();
        wire.IsDead = wire.LosesAnswers = false;
        breaksAt = null;
    }

    /// <summary>The connection is cut, and the moment awaited in which it is back. From then on the answers may take their time.</summary>
    public bool CutAndReturn()
    {
        var isAway = false;
        Cut();
        if (random.Next(2) == 0) SlowDown(random.Pick([0.05, 0.2, 0.5, 1.5]), 10);
        for (var until = dog.Now + Watchdog.Patience; dog.Now < until; dog.Pass(0.05))
            if (isAway && IsConnected) return true;
            else isAway |= !IsConnected;
        return false;
    }

    // The way back takes many requests, and any of them may come to nothing.
    private void CutWhileFickle()
    {
        Do($"fickle {fickleness[^1]}");
        Cut();
    }

    private void CutSoon()
    {
        dog.Note("the connection will be cut in the middle of a packet");
        wire.CutAfter(random.Next(30));
    }

    private void Refuse()
    {
        dog.Note("the house can't be reached for a while");
        refusesUntil = dog.Now + random.Next(1, 10);
        GoOn();
        Cut();
    }

    private void GoDead()
    {
        dog.Note("the connection goes dead");
        wire.IsDead = true;
        breaksAt = dog.Now + random.Next(1, 20);
    }

    private void GoHalfDead()
    {
        dog.Note("whatever the house says is lost");
        wire.LosesAnswers = true;
        breaksAt = dog.Now + random.Next(1, 20);
    }

    private void Jam()
    {
        dog.Note("the connection is jammed");
        jammedUntil = dog.Now + random.Next(1, 8);
    }

    private void SlowDown(double lag, double seconds)
    {
        wire.Lag = TimeSpan.FromSeconds(lag);
        dog.Note($"each answer takes {lag} s");
        slowUntil = dog.Now + seconds;
    }

    private void Resize()
    {
        dog.Note("the window gets another size");
        ((DisplayNone)App.Current.Display).Size = random.Pick(sizes);
    }

    private void Minimise()
    {
        dog.Note("the window is minimised");
        game.Minimise(true);
        // The house may just have sent the player away.
        var wasHere = IsConnected;
        var isCut = random.Next(3) == 0;
        if (isCut) Cut();
        var seconds = random.Next(1, 20);
        dog.Pass(seconds);
        // Whoever has another window in front is called to the table, too.
        var isHindered = isFickle || wire.IsDead || wire.IsJammed || wire.Refuses || wire.Lag > TimeSpan.Zero;
        if (isCut && wasHere && seconds > 10 && !isHindered && !IsConnected) dog.Fault("Out of sight the connection doesn't come back");
        dog.Note("the window is restored");
        game.Minimise(false);
    }
}
