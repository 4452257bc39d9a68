using client.games.poker;
using core.models.players;
using core.models.poker;
using core.state;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>
/// Knows what a press means: it compares what the house has done for the player with what the pressed controls said to somebody
/// who had the time to read them.
/// </summary>
internal sealed class Oracle : IDisposable
{
    // In seconds. A press may wait for a lost connection, a machine's round for the player, and a blind is asked for a while.
    private const double LongestWay = 120, LongestRound = 7200, LongestQuestion = 15;

    // A click is ignored so soon after another one at the same table, and comes too late for what happens at the same moment.
    private const double Lock = 0.6, Moment = 0.3;

    private readonly Watchdog dog;
    private readonly Hands hands;
    private readonly HouseBook book;
    private readonly Farewells farewells;
    private readonly List<Promised> promises = [];
    private Dictionary<Node, Promised>? seen;
    private double seenAt, pressedAt = double.NegativeInfinity, refusedAt = double.NegativeInfinity, postsUntil = double.NegativeInfinity;

    public Oracle(HeadlessGame game, Watchdog dog, Hands hands, Stakes stakes)
    {
        (this.dog, this.hands) = (dog, hands);
        book = new HouseBook(game);
        farewells = new Farewells(dog, stakes);
        Pointer.Clicked.Add(OnClick);
        hands.Aiming += Look;
        hands.Pressing += OnKeys;
        dog.Passed += Judge;
        // A fickle house may take a spin, but not the bet that was chosen for it.
        dog.Noted += line => refusedAt = line.Contains("whim, SLOT_SET_") ? dog.Now : refusedAt;
    }

    public void Dispose()
    {
        farewells.Dispose();
        Pointer.Clicked.Remove(OnClick);
        hands.Aiming -= Look;
        hands.Pressing -= OnKeys;
        dog.Passed -= Judge;
    }

    // What has been done by now was done before the next press.
    private void Look()
    {
        Judge();
        (seen, seenAt) = (Promised.Now(), dog.Now);
    }

    private void OnKeys(Key[] keys)
    {
        if (keys is not [Key.Enter or Key.Space]) return;
        // Enter presses the one button that a window has for it.
        var own = keys is [Key.Enter] && Current != WindowID.PokerGame ? seen?.Keys.FirstOrDefault() : null;
        if (Focus.ByKeys && Focus.Current is { } focused) OnClick(focused);
        if (own != null) OnClick(own);
    }

    private void OnClick(Node target)
    {
        // Whoever plays by program looks and clicks in one, and at roulette the pointer has gone to its place only now.
        if (seen == null || seenAt != dog.Now || Current == WindowID.RouletteGame) Look();
        farewells.Press(target);
        var promised = seen!.GetValueOrDefault(target);
        seen = null;
        if (promised == null || target.Get<Widget>() is { IsUsable: false }) return;
        var isClear = dog.Now - pressedAt > Lock;
        pressedAt = dog.Now;
        // Another choice takes the last one back, unless the turn has taken it already.
        if (promised.IsAhead && isClear && PokerGameWindow.game.controlpanel.answered_at == null)
            foreach (var other in promises.Where(other => other.IsAhead && other.Table == promised.Table)) other.EndsAt = Math.Min(other.EndsAt, dog.Now + Moment);
        if (!promised.IsLit || !isClear) promises.Add(promised with { At = dog.Now });
    }

    private void Judge()
    {
        if (Player.self.auto_post_blind) postsUntil = dog.Now + LongestQuestion;
        promises.RemoveAll(promised => dog.Now > promised.EndsAt || dog.Now - promised.At > (promised.IsAtMachine ? LongestRound : LongestWay));
        foreach (var done in book.Read())
            if (!IsMeant(done))
                dog.Fault($"Not pressed: {done.What} {done.Chips} at {done.Table} {done.Hand} {done.Stage}. Pressed were: {string.Join("; ", promises)}");
        farewells.Judge();
    }

    private bool IsMeant(Done done)
    {
        switch (done.What)
        {
            case "goes":
                farewells.Go();
                return true;
            case "leaves":
                farewells.Lose(done);
                return true;
            case "fold":
                return Takes(done, promised => promised.Folds) || farewells.MayFold(done.Table);
            case "plays" when done.Table.StartsWith(GameManager.ROULETTE):
                var laid = promises.FindAll(promised => promised.Table == done.Table);
                promises.RemoveAll(laid.Contains);
                return laid.Sum(promised => promised.Chips) >= done.Chips;
            case "plays" when dog.Now - refusedAt < LongestWay:
                return true;
            case "brings" or "plays" or "bet":
                return Takes(done, promised => promised.Chips >= done.Chips);
            case var blind when blind.EndsWith("_blind"):
                return dog.Now <= postsUntil || Takes(done, promised => promised.Says == Promised.Blind);
            default:
                return true;
        }
    }

    // One press allows one deed.
    private bool Takes(Done done, Func<Promised, bool> allows) => promises.Find(promised => promised.Covers(done) && allows(promised)) is { } kept && promises.Remove(kept);
}
