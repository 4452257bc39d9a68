using client.games.casino.roulette.board;
using client.games.poker;
using client.games.poker.actions;
using core.models.players;
using core.state;
using house.games.tournaments;
using static tests.client.restless.Sight;

namespace tests.client.restless.presses;

/// <summary>
/// Knows what a press means: it compares what the house has done for the player with what the pressed controls said to somebody
/// who had the time to read them.
/// </summary>
internal sealed class PressWatch : IDisposable
{
    // In seconds. The house goes on asking for a blind for a while.
    private const double LongestQuestion = 15;

    // The second half of a double click is ignored at a table, and a click comes too late for what happens at the same moment.
    private const double Lock = 0.6, Moment = 0.3;

    // On the cloth a press that goes farther is a drag, and lays nothing.
    private const float TapPixels = 50;

    private readonly Watchdog dog;
    private readonly Hands hands;
    private readonly HouseDeeds house;
    private readonly SeatWatch seats;
    private readonly ExpectedResults? expected;
    private readonly List<Offer> accepted = [];
    private Dictionary<Node, Offer>? seen;
    private Node? pressed;
    private double seenAt, pressedAt;
    private double pointsSetAt = double.NegativeInfinity, postsUntil = double.NegativeInfinity;

    /// <param name="isReliable">The house keeps its word, and so what is pressed has to happen.</param>
    public PressWatch(HeadlessGame game, Watchdog dog, Hands hands, Stakes stakes, bool isReliable)
    {
        (this.dog, this.hands) = (dog, hands);
        house = new HouseDeeds(game, isReliable);
        if (isReliable) expected = new ExpectedResults(dog);
        seats = new SeatWatch(dog, stakes);
        Pointer.Clicked.Add(OnClick);
        hands.Aiming += Look;
        hands.Pressing += OnKeys;
        dog.Passed += Judge;
        dog.Noted += OnNote;
    }

    public void Dispose()
    {
        seats.Dispose();
        Pointer.Clicked.Remove(OnClick);
        hands.Aiming -= Look;
        hands.Pressing -= OnKeys;
        dog.Passed -= Judge;
        dog.Noted -= OnNote;
    }

    /// <inheritdoc cref="SeatWatch.LeaveAll"/>
    public void LeaveAll() => seats.LeaveAll();

    // What has been done by now was done before the next press.
    private void Look()
    {
        Judge();
        (seen, seenAt) = (Offers.Now(), dog.Now);
    }

    private void OnNote(string line)
    {
        if (line.Contains("operator: points")) pointsSetAt = dog.Now;
    }

    private void OnKeys(Key[] keys)
    {
        if (keys is not [Key.Enter or Key.Space]) return;
        // Enter presses the one button that a window has for it.
        var own = keys is [Key.Enter] && Current != WindowID.PokerGame ? seen?.Keys.FirstOrDefault() : null;
        if (Focus.ByKeys && Focus.Current is { } focused) OnPress(focused, isSure: false);
        if (own != null) OnPress(own, isSure: false);
    }

    private void OnClick(Node target)
    {
        if (hands.Dragged <= TapPixels || target != RouletteBet.instance?.BetClickAreaButton.Node) OnPress(target, isSure: true);
    }

    private void OnPress(Node target, bool isSure)
    {
        // Whoever plays by program looks and clicks in one, and at roulette the pointer has gone to its place only now.
        if (seen == null || seenAt != dog.Now || Current == WindowID.RouletteGame) Look();
        seats.OnPress(target);
        if (isSure) expected?.OnPress(target);
        var offer = seen!.GetValueOrDefault(target);
        seen = null;
        if (target.Get<Widget>() is { IsUsable: false }) return;
        var isClear = target != pressed || dog.Now - pressedAt > Lock;
        if (offer != null || target.Get<BetButton>() != null) (pressed, pressedAt) = (target, dog.Now);
        if (offer == null) return;
        offer = offer with { At = dog.Now };
        // Another choice takes the last one back, unless the turn has taken it already.
        if (offer.IsAhead && isClear && PokerGameWindow.game.controlpanel.answered_at == null)
            EndChoices(offer.Place);
        if (!offer.IsLit || !isClear) accepted.Add(offer);
        if (isSure && isClear && offer.IsAhead) expected?.Choose(target.Get<BetButton>()!);
        // A turn may just have ended.
        if (isSure && isClear && !offer.IsAhead && (offer.Hand == null || house.IsAsked(offer))) expected?.Add(offer);
    }

    private void Judge()
    {
        // Nobody could take back what was chosen ahead while the connection is away.
        if (ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle)
            EndChoices();
        if (Player.self.auto_post_blind) postsUntil = dog.Now + LongestQuestion;
        accepted.RemoveAll(offer => offer.IsOver(dog.Now));
        foreach (var done in house.Read())
        {
            expected?.Meet(done);
            if (!IsMeant(done))
                dog.Fault($"Not pressed: {done.Deed} {done.Chips} at {done.Place} {done.Hand} {done.Stage}. Pressed were: {string.Join("; ", accepted)}");
        }
        expected?.Look();
        seats.Judge(house.Seats);
    }

    private void EndChoices(string? table = null)
    {
        foreach (var offer in accepted.Where(offer => offer.IsAhead
            && (table ?? offer.Place) == offer.Place)) offer.EndsAt = Math.Min(offer.EndsAt, dog.Now + Moment);
    }

    private bool IsMeant(Done done) => done.Deed switch
    {
        Deed.Goes or Deed.GetsUp => seats.Hear(done),
        // A tournament checks for whoever is away.
        Deed.Bets when done.Chips == 0 && done.Place.StartsWith(Tournament.Path) => true,
        Deed.Folds => Takes(done) || seats.MayFold(done.Place),
        >= Deed.SitsDown => true,
        Deed.PostsBlind => dog.Now <= postsUntil || Takes(done),
        Deed.SpendsPoints => Takes(done) || dog.Now - pointsSetAt < 1,
        // Its chips have been judged as they were laid.
        Deed.Plays when done.Place.StartsWith(GameManager.ROULETTE) => accepted.RemoveAll(offer => offer.Place == done.Place) >= 0,
        _ => Takes(done),
    };

    private bool Takes(Done done)
    {
        var left = done.Chips;
        foreach (var offer in accepted.Where(offer => offer.Covers(done)).ToList())
        {
            if (!offer.IsPurse) return accepted.Remove(offer);
            var part = Math.Min(offer.Left, left);
            offer.Left -= part;
            left -= part;
            if (left == 0) return true;
        }
        return false;
    }
}
