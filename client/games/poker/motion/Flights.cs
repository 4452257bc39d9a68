using client.games.poker.seats;

namespace client.games.poker.motion;

/// <summary>Whatever is on its way over the table: cards, chips and gifts. A redraw clears it all away.</summary>
public sealed class Flights : Component
{
    private static readonly StateMachine landing = new StateMachine()
        .State("still")
        .State("landed", new Clip("landed").Scale("", Curve.Smooth((0, 1), (0.12f, 1.14f), (0.3f, 1))))
        .RuleFromAny("landed", When.Trigger("PlayEffect"));

    private readonly Dictionary<Node, Routine> cards = [];

    // What no seat holds any more, or never did.
    private readonly List<Node> loose = [];

    /// <summary>Make a card, the chips on their way, and a gift.</summary>
    public Func<Node>
        CardPrefab = static () => Free(Kit.Card(width: PokerPlayerComponent.CardWidth).Named("CardPrefab")),
        BetPrefab = static () => Free(new Image("chips/pot").Size(34, 27)),
        GiftAnimPrefab = static () => Free(new Image { KeepShape = true }.Size(44, 50)),
        WinningsPrefab = NewWinnings;

    /// <summary>How far a card looks towards the eye. The sign changes when it turns past the line of sight.</summary>
    public static float Facing(Node card) =>
        Vector3.Dot(card.Forward, Vector3.Normalize(Screen.Eye - card.WorldPosition));

    /// <summary>Whether a card has turned past the line of sight since it looked like this.</summary>
    public static bool HasTurned(Node card, float before) =>
        (before < 0 && Facing(card) >= 0) || (before > 0 && Facing(card) <= 0);

    /// <summary>
    /// Moves a thing, fast at first and slowly at the end; <paramref name="at"/> is
    /// its place after a part of the way.
    /// </summary>
    public static Steps Move(Node thing, float seconds, Func<float, Vector3> at)
    {
        for (var start = Clock.Now; Clock.Now - start < seconds && thing.Exists();)
        {
            thing.WorldPosition = at(MathF.Sqrt((float)(Clock.Now - start) / seconds));
            yield return Wait.Frame;
        }
        if (thing.Exists()) thing.WorldPosition = at(1);
    }

    public Node NewCard(Node at)
    {
        var card = CardPrefab();
        card.SetParent(at);
        return card;
    }

    /// <summary>What one of these makes, until it is dropped.</summary>
    public Node New(Func<Node> prefab)
    {
        var thing = prefab();
        thing.SetParent(Node);
        loose.Add(thing);
        return thing;
    }

    /// <summary>Nobody holds these cards any more.</summary>
    public void Loosen(params ReadOnlySpan<Node> things) => loose.AddRange(things);

    public void Drop(Node thing)
    {
        loose.Remove(thing);
        if (cards.Remove(thing, out var flight)) Stop(flight);
        thing.Destroy();
    }

    public void Clear()
    {
        foreach (var thing in loose.ToArray()) Drop(thing);
    }

    /// <summary>Leaves every card where it is.</summary>
    public void Halt()
    {
        foreach (var flight in cards.Values) Stop(flight);
        cards.Clear();
    }

    public bool IsFlying(Node card) => cards.ContainsKey(card);

    /// <summary>Sends a card on its way. It has one way at a time: the latest.</summary>
    public void Send(Node card, CardFlight way) => Send(card, Fly(card, way));

    /// <inheritdoc cref="Send(Node, CardFlight)"/>
    public void Send(Node card, Steps way)
    {
        if (cards.Remove(card, out var running)) Stop(running);
        var flight = Run(Flight(card, way));
        if (flight.IsRunning) cards[card] = flight;
    }

    protected override void Build() => this.Stretch();

    private static Node Free(Graphic picture)
    {
        picture.TakesClicks = false;
        return picture.At(Edge.Centre);
    }

    private static Node NewWinnings()
    {
        var pill = BrassPill.Around(new Image("chips/pot") { TakesClicks = false }.Size(28, 22), Kit.Amount().In(Look.Ivory))
            .Pad(8, 0, 18, 0).At(Edge.Centre);
        pill.Add(new Animator(landing));
        return pill;
    }

    private Steps Flight(Node card, Steps way)
    {
        yield return Wait.For(way);
        cards.Remove(card);
    }

    // A card that turns begins with half a turn, which is dropped as soon as its other side is seen.
    private static Steps Fly(Node card, CardFlight way)
    {
        if (!card.Exists()) yield break;
        var picture = card.Get<PlayingCard>()!;
        var end = way.To.WorldRotation;
        if (way.TurnTo >= 0) end *= HalfTurn.Y;
        if (way.IsUpended) end *= HalfTurn.X;
        var facing = Facing(card);
        var size = card.Scale / way.ScaleFrom;
        var turned = way.TurnTo < 0;

        for (var start = Clock.Now; Clock.Now - start < way.Seconds;)
        {
            var time = (float)(Clock.Now - start) / way.Seconds;
            var part = MathF.Sqrt(time);
            if (way.Fades) picture.Color = Color.White.WithAlpha(1 - time);
            card.WorldPosition = Vector3.Lerp(way.From.WorldPosition, way.To.WorldPosition, part);
            card.WorldRotation = Quaternion.Slerp(way.From.WorldRotation, end, part);
            card.Scale = size * float.Lerp(way.ScaleFrom, way.ScaleTo, part);
            Turn();
            yield return Wait.Frame;
            if (!card.Exists()) yield break;
        }

        card.WorldPosition = way.To.WorldPosition;
        card.WorldRotation = end;
        card.Scale = size * way.ScaleTo;
        Turn();
        card.WorldRotation = end;
        if (way.Fades) picture.Color = Color.White.WithAlpha(0);

        void Turn()
        {
            if (turned || !HasTurned(card, facing)) return;
            turned = true;
            picture.Card = way.TurnTo;
            end = way.To.WorldRotation;
        }
    }
}
