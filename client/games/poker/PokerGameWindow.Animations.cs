using client.games.poker.seats;
using client.shop.gifts;
using client.social;
using core.api;
using core.models;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.games.poker;

// The motions of the table. Whoever shows a stage of the hand tells the server when it has been seen.
public sealed partial class PokerGameWindow
{
    /// <summary>Seconds of a dealt card's flight, and between two dealt cards.</summary>
    public const float cardAnimDuration = 0.3f, waitBetweenCards = 0.15f;

    private const float DealerTime = 0.3f, FoldTime = 0.6f, PayTime = 0.6f, EffectTime = 0.5f, WinTime = 1.5f, GiftTime = 0.5f, CollectTime = 0.35f;

    // The deal and the pay-out of this hand: what is left of them when the next one begins is dropped.
    private readonly List<Routine> handMotions = [];

    // The cards that lie before the players during the deal. Those that a redraw has laid are in their hands already.
    private readonly HashSet<Node> dealt = [];

    /// <summary>
    /// Tells the server that a stage of the hand has been shown; nothing when the table has been left meanwhile. What is cut
    /// short is never reported: the server waits only so long.
    /// </summary>
    public static void SendAnimDone(TexasHoldem table, int seq)
    {
        if (GameManager.getGameCoreByIname(table.iname!) == null) return;
        ConnectionManager.Instance.gameProtocol.api.callMethod(MethodName.AnimDone, [seq], table.iname!);
    }

    /// <summary>Deals the hands: card after card lands before the players, who then all take theirs up.</summary>
    private Steps AnimDealHands(Node from, int count)
    {
        var (table, seq) = (game, game.state_seq);
        dealt.Clear();
        UpdatePlayers();
        yield return Run(AnimDealerButton(GetPlayerObject(Math.Max(game.dealer_idx, 0)).DealerImage));

        var duration = game.is_omaha ? cardAnimDuration / 2 : cardAnimDuration;
        for (var i = 0; i < count; i++)
        {
            foreach (var seat in Players)
            {
                if (!IsDealtIn(seat)) continue;
                Deal(seat, i, from, duration);
                yield return Wait.Seconds(waitBetweenCards);
            }
        }
        yield return Wait.Seconds(duration);
        foreach (var seat in Players)
            if (IsDealtIn(seat)) TakeUp(seat, duration);
        yield return Wait.Seconds(duration);
        SendAnimDone(table, seq);
    }

    // Who folds while the cards are dealt gets no further one.
    private static bool IsDealtIn(PokerPlayerComponent seat) =>
        seat is { state: PokerPlayerState.SEATED, PlayerObject: { folded: false, cards.Count: > 0 } };

    private void Deal(PokerPlayerComponent seat, int i, Node from, float duration)
    {
        // The table may have been drawn anew meanwhile, as after a lost connection, with all cards on it.
        if (seat.CardObjects.Count > i) return;
        seat.LiftCards(false);
        var place = seat.GetCardDisplay(i, game.iname!);
        var card = NewCard(place);
        card.Scale = CardPrefab.Node.Scale / place.Scale;
        seat.CardObjects.Add(card);
        dealt.Add(card);
        AnimateCard(card, from, seat.GetTablePosition(i, game.iname!), 1, 1, duration, -1, false, false);
        Audio.PlayOnce(DealSound);
    }

    private void TakeUp(PokerPlayerComponent seat, float duration)
    {
        var isOwn = PlayerProfile.CheckCurrentUser(seat.id);
        for (var k = 0; k < seat.CardObjects.Count; k++)
        {
            if (!dealt.Remove(seat.CardObjects[k])) continue;
            var from = seat.GetTablePosition(k, game.iname!);
            var to = seat.GetCardDisplay(k, game.iname!);
            AnimateCard(seat.CardObjects[k], from, to, 1, isOwn ? 2 : 1, duration, isOwn ? seat.PlayerObject!.cards[k] : -1, false, false);
        }
        if (isOwn) ShowBestHand();
    }

    private Steps AnimDealerButton(Node endpoint)
    {
        DealerButton.Active = true;
        var from = DealerButton.WorldPosition;
        for (var start = Clock.Now; Clock.Now - start < DealerTime;)
        {
            DealerButton.WorldPosition = Ease.Arc(from, endpoint.WorldPosition, Way(start, DealerTime));
            yield return Wait.Frame;
        }
        DealerButton.WorldPosition = endpoint.WorldPosition;
    }

    /// <summary>Throws a player's cards away: they slide to the middle and fade.</summary>
    private Steps AnimFold(PokerPlayerComponent seat)
    {
        var isOwn = PlayerProfile.CheckCurrentUser(seat.id);
        if (isOwn) ShowBestHand();
        if (seat.CardObjects.Count == 0) yield break;
        Node[] cards = [.. seat.CardObjects];
        tempObjects.AddRange(cards);
        seat.CardObjects.Clear();
        for (var k = 0; k < cards.Length; k++)
            AnimateCard(cards[k], seat.GetCardDisplay(k, game.iname!), seat.GetFoldPosition(k), isOwn ? 2 : 1, 1, FoldTime,
                isOwn ? 0 : -1, true, false);
        yield return Wait.Seconds(FoldTime);
        foreach (var card in cards) DropTemp(card);
    }

    /// <summary>The end of a hand: hands are shown, the winning one is named, and the chips go to the winners.</summary>
    private Steps AnimWinnings(Player[] players)
    {
        var (table, seq) = (game, game.state_seq);
        foreach (var player in players)
            if (player.chair >= 0) GetPlayerObject(player.chair).actionState = PokerActionState.NONE;
        Pot.Active = false;
        foreach (var player in players) Reveal(player);

        HideBestHand();
        NameWinningHand();
        if (game.cards.Count > 0) Highlight(players);

        Routine? lastAnim = null;
        foreach (var player in players)
        {
            if (player.won <= 0 || player.chair < 0) continue;
            lastAnim = RunInHand(AnimSigleWinning(GetPlayerObject(player.chair), player.won));
            yield return Wait.Seconds(waitBetweenCards);
        }
        Pot.Active = false;
        yield return lastAnim ?? Wait.Frame;
        WinningHand.Active = false;
        SendAnimDone(table, seq);
    }

    private void Reveal(Player player)
    {
        if (player.chair < 0 || GetPlayerObject(player.chair) is not { CardObjects.Count: > 0, EarlyShow: false } seat) return;
        if (player.cards_shown && !(player.mucked && PlayerProfile.CheckCurrentUser(player.id!))) ShowCards(seat);
        else Run(AnimFold(seat));
    }

    private void Highlight(Player[] players)
    {
        CardHandler.HighlightWinningCards();
        foreach (var player in players)
        {
            if (player.chair < 0 || !player.cards_shown) continue;
            var cards = GetPlayerObject(player.chair).CardObjects;
            for (var k = 0; k < player.cards.Count && k < cards.Count; k++)
                cards[k].Get<Image>()!.Color = game.winning_cards.Contains(player.cards[k]) ? Color.White : losing;
        }
    }

    private Steps AnimSigleWinning(PokerPlayerComponent seat, double won)
    {
        var chip = NewTemp(WinningsPrefab);
        chip.Below<Label>()!.Text = Short(won);
        seat.actionState = PokerActionState.NONE;
        var to = seat.ActionText.Node.Parent!;
        Audio.PlayOnce(ChipsSound);
        for (var start = Clock.Now; Clock.Now - start < PayTime && chip.Exists();)
        {
            chip.WorldPosition = Vector3.Lerp(Pot.WorldPosition, to.WorldPosition, Way(start, PayTime));
            yield return Wait.Frame;
        }
        yield return Wait.EndOfFrame;
        if (chip.Exists())
        {
            chip.WorldPosition = to.WorldPosition;
            chip.Get<Animator>()!.Trigger("PlayEffect");
        }
        yield return Wait.Seconds(EffectTime);
        DropTemp(chip);
        seat.ActionText.Text = Short(won);
        seat.actionState = PokerActionState.WIN;
        yield return Wait.Seconds(WinTime);
    }

    // The bets of a round that is over slide into the pot.
    private void CollectBets()
    {
        var any = false;
        foreach (var player in game.players)
        {
            if (player.bet <= 0 || player.chair < 0) continue;
            Run(AnimBet(GetPlayerObject(player.chair).ActionImage));
            any = true;
        }
        if (any) Audio.PlayOnce(ChipsSound);
    }

    private Steps AnimBet(Node from)
    {
        var chips = NewTemp(BetPrefab);
        for (var start = Clock.Now; Clock.Now - start < CollectTime && chips.Exists();)
        {
            chips.WorldPosition = Vector3.Lerp(from.WorldPosition, Pot.WorldPosition, Way(start, CollectTime));
            yield return Wait.Frame;
        }
        DropTemp(chips);
    }

    private Steps AnimGift(Gift gift)
    {
        if (gift.to_chair >= SeatCount) yield break;
        var from = gift.from_chair < SeatCount ? gift.from_chair : gift.to_chair;
        var delay = from == gift.to_chair ? 0 : gift.to_chair * waitBetweenCards;
        GetPlayerObject((int)gift.to_chair).GiftLands = Clock.Now + delay + GiftTime;
        if (delay > 0) yield return Wait.Seconds(delay);
        Node start = GetPlayerObject((int)from).GiftImage, end = GetPlayerObject((int)gift.to_chair).GiftImage;
        var image = NewTemp(GiftAnimPrefab);
        image.Get<Image>()!.SpriteName = GiftTile.PictureOf(gift.name);
        var begin = start.WorldPosition;
        for (var since = Clock.Now; Clock.Now - since < GiftTime && image.Exists();)
        {
            image.WorldPosition = Ease.Arc(begin, end.WorldPosition, Way(since, GiftTime));
            yield return Wait.Frame;
        }
        DropTemp(image);
        UpdatePlayer((int)gift.to_chair, false);
    }

    private Routine RunInHand(Steps steps)
    {
        var motion = Run(steps);
        handMotions.Add(motion);
        return motion;
    }

    private void EndHandMotions()
    {
        foreach (var motion in handMotions) Stop(motion);
        handMotions.Clear();
    }

    // Every flight starts fast and slows down towards its end.
    private static float Way(double start, float duration) => MathF.Sqrt(Math.Clamp((float)(Clock.Now - start) / duration, 0, 1));

    private Node NewTemp(Node template)
    {
        var copy = template.Clone(template.Parent);
        copy.Active = true;
        tempObjects.Add(copy);
        return copy;
    }

    private void DropTemp(Node thing)
    {
        tempObjects.Remove(thing);
        Drop(thing);
    }
}
