namespace client.games.casino.roulette.overlay;

/// <summary>Names the table, and tells how many have bet in this round, and how much together.</summary>
public sealed class TableBanner : Component
{
    private const float CountSeconds = 1;

    private Routine? counting;

    public Label TableName = null!, Bets = null!;

    public int NumPlayers
    {
        get;
        set
        {
            field = value;
            Write(TotalBet);
        }
    }

    /// <summary>The banner counts up to it.</summary>
    public double TotalBet
    {
        get;
        set
        {
            if (IsLive && value != field)
            {
                Stop(counting);
                counting = Run(Count(field, value));
            }
            field = value;
        }
    }

    protected override void Build() =>
        CasinoKit.Strip(this, 14, Column(3, TableName = Kit.Title("", 27), Bets = Kit.Note()).Align(Edge.Left));

    // A count that was cut off doesn't go on, and the language may have changed.
    protected override void OnEnabled() => Write(TotalBet);

    private void Write(double total)
    {
        var (players, bets) = (Localized.Get("roulette", "PLAYERS"), Localized.Get("roulette", "TOTAL_BETS"));
        Bets.Text = $"{players}: {NumPlayers}, {bets}: {total.WholeChips()}";
    }

    private Steps Count(double from, double to)
    {
        Log.Plain($"animating from {from} to {to}");
        for (var start = Clock.Now; Clock.Now - start < CountSeconds;)
        {
            Write(double.Lerp(from, to, MoneyIterator.QuintEaseInOut((float)(Clock.Now - start) / CountSeconds)));
            yield return Wait.Frame;
        }
        Write(to);
    }
}
