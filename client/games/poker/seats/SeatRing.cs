using core.models.players;
using core.models.poker;

namespace client.games.poker.seats;

/// <summary>The seats round a table, turned so that the player's own is always the one in the middle below.</summary>
public sealed class SeatRing : Component
{
    private static readonly StateMachine manners = new StateMachine()
        .State("silent", new Clip("silent").Opacity("", Curve.Straight((0, 0))))
        .State("speaking", new Clip("speaking")
            .Opacity("", Curve.Smooth((0, 0), (0.14f, 1))).Scale("", Curve.Smooth((0, 0.96f), (0.14f, 1))))
        .State("leaving", new Clip("leaving").Opacity("", Curve.Smooth((0, 1), (0.14f, 0))))
        .Rule("silent", "speaking", When.Flag("IsOn"))
        .Rule("leaving", "speaking", When.Flag("IsOn"))
        .Rule("speaking", "leaving", When.Flag("IsOn", false))
        .Rule("leaving", "silent", When.Ended);

    /// <summary>In the order of the screen, clockwise from the top.</summary>
    public PokerPlayerComponent[] Places = [];

    /// <summary>The two looks of the seat in the middle below: the player's own, and that of anybody else.</summary>
    public OwnSeat Own = null!;
    public PokerPlayerComponent Other = null!;

    /// <summary>What is said at each place. It hangs over all that lies on the table.</summary>
    public Speech[] Bubbles = [];

    /// <summary>How many places further each chair is seen.</summary>
    public int Offset { get; private set; }

    public IEnumerable<PokerPlayerComponent> All =>
        [.. Places.Where(seat => seat != Own && seat != Other), Own, Other];

    /// <summary>The seat that shows a chair.</summary>
    public PokerPlayerComponent Of(int chair) => Places[PlaceOf(chair)];

    /// <summary>The seat that shows a player.</summary>
    public PokerPlayerComponent? Of(string id) => Array.Find(Places, seat =>
        seat.PlayerObject != null && seat.state is PokerPlayerState.SEATED or PokerPlayerState.SITOUT && seat.id == id);

    public int PlaceOf(int chair) => (chair + Offset + Places.Length) % Places.Length;

    /// <summary>The chair that is seen at a place.</summary>
    public int ChairAt(int place) => (place - Offset % Places.Length + Places.Length) % Places.Length;

    /// <summary>Brings a chair to the middle below, or each to its own place for whoever only watches.</summary>
    public void Turn(int? ownChair) => Offset = Places.Length + TablePlaces.Own - ownChair ?? 0;

    public void ShowOwn(bool own)
    {
        Own.Node.Active = own;
        Other.Node.Active = !own;
        Places[TablePlaces.Own] = own ? Own : Other;
    }

    /// <summary>
    /// Puts the seats evenly round the table, however many chairs it has, with all that hangs on them.
    /// </summary>
    public void Spread(TexasHoldem table, float stretch)
    {
        var chairs = Math.Clamp(table.chairs, 1, Places.Length);
        // Whoever only watches sees the first chair at the top.
        var below = Offset == 0 ? chairs / 2 : ChairAt(TablePlaces.Own);
        Own.StandAt(TablePlaces.Of(0, chairs), stretch);
        for (var chair = 0; chair < chairs; chair++)
        {
            var seat = PlaceOf(chair) == TablePlaces.Own ? Other : Of(chair);
            var place = TablePlaces.Of((chair - below + chairs) % chairs, chairs);
            seat.StandAt(place, stretch);
            // Bubbles lean towards the middle, and leave the own cards alone, of which Omaha has more.
            if (chair == below && Offset != 0 && table.is_omaha) Own.SpeakFrom(new Vector2(-146, 566), 1);
            else if (chair == below && Offset != 0) Own.SpeakFrom(new Vector2(-112, 556), 0.9f);
            else seat.SpeakFrom(new Vector2(place.Seat.X * stretch, place.Seat.Y - 58), place.Seat.X < 0 ? 0.3f : 0.62f);
        }
    }

    /// <summary>
    /// Stops the bars of time; those for buying in and showing only when forced,
    /// those of players who sit out never.
    /// </summary>
    public void StopTimers(TexasHoldem table, bool force)
    {
        foreach (var player in table.players)
        {
            var kept = player.timer_state == PlayerTimerType.SITOUT
                || (!force && player.timer_state is PlayerTimerType.BUYIN or PlayerTimerType.SHOW);
            if (!kept && player.chair >= 0) Of(player.chair).StopTimer();
        }
    }

    protected override void Build()
    {
        this.Stretch();
        Places = [.. Enumerable.Range(0, PokerGameWindow.SeatCount).Select(_ => new PokerPlayerComponent())];
        Bubbles = [.. Places.Select(_ => NewBubble())];
        Other = Places[TablePlaces.Own];
        Compose([.. Places.Select(seat => seat.Node)]);
        Compose(Own = new OwnSeat().Show(false));
        for (var i = 0; i < Places.Length; i++) Places[i].ChatBubble = Bubbles[i];
        Own.ChatBubble = Bubbles[TablePlaces.Own];
    }

    private static Speech NewBubble()
    {
        var bubble = new Speech().Built();
        var rect = bubble.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.FitWidth, rect.FitHeight) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), true, true);
        bubble.Tail.At(Edge.BottomLeft, -9, -9);
        bubble.Node.Add(new Group { Alpha = 0, TakesClicks = false });
        bubble.Node.Add(new Animator(manners));
        return bubble;
    }
}
