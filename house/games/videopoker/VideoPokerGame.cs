using System.Globalization;
using core.models.casino;
using core.state;

namespace house.games.videopoker;

/// <summary>One video-poker machine: five cards from a fresh pack, one draw, and the pay table.</summary>
public sealed class VideoPokerGame(Casino casino, string manager,
    string name) : Machine(casino, manager, name), IDealsCards
{
    private readonly VideoPokerRules rules = VideoPokerRules.Of(manager);
    private Card[] hand = [];
    private IReadOnlySet<int>? held;
    private int betIndex;

    // The word that ends a hand also begins one. Only after a bet does it mean that,
    // or a late one would cost chips.
    private bool hasBet;

    /// <summary>The top of the next pack: the hand, then the cards that are drawn.</summary>
    public IReadOnlyList<Card>? NextCards { private get; set; }

    public override decimal GreatestBuyIn => 20_000;

    public override Record Parameters => new()
    {
        ["round_bets"] = VideoPokerRules.Bets,
        ["win_table"] = rules.Pays.Select(row => new object[] { row.Hand, row.Times }),
    };

    private int Bet => VideoPokerRules.Bets[betIndex];

    public Card ReadCard(string text) => text == VideoPokerRules.Joker.ToString() && rules.Pack.Contains(VideoPokerRules.Joker)
        ? VideoPokerRules.Joker
        : Card.Parse(text);

    public void ChooseBet(Account player, int index)
    {
        var seat = Ready(player);
        hasBet = false;
        if (index >= VideoPokerRules.Bets.Count) throw new Refusal("PARAM");
        if (VideoPokerRules.Bets[index] > seat.Chips) throw new Refusal("BALANCE");
        betIndex = index;
        hasBet = true;
        SendBet();
    }

    public override void Done(Account player, int? sequence)
    {
        if (!hasBet || Closing || SeatOf(player) is not { State: SeatState.Playing } seat)
        {
            base.Done(player, sequence);
            return;
        }
        hasBet = false;
        Play(seat, Bet, Round(seat));
    }

    /// <summary>Keeps the cards at these positions, and draws new ones for the others.</summary>
    public void Hold(Account player, IReadOnlySet<int> positions)
    {
        Seated(player);
        if (Audience.State != (int)VideoPokerServerState.STATE_HOLD) throw new Refusal("STATE");
        held = positions;
        Audience.Send("HOLD_CARDS_ACK");
        Stir();
    }

    protected override void SendState(Account viewer)
    {
        Audience.SendTo(viewer, "GAME_STATE", Snapshot(viewer, (_, player) => DescribeHand(player)));
        if (InRound) SendBet();
    }

    private IEnumerable<Wait> Round(Seat seat)
    {
        var pack = Shuffle(BeginRound());
        hand = [.. Enumerable.Range(0, VideoPoker.NUM_CARDS).Select(_ => pack.Dequeue())];
        held = null;
        ShowHand(VideoPokerServerState.STATE_DEAL_ANIM);
        yield return Shown(seat);

        // The player may think as long as they like. Who goes without a choice keeps all five.
        Audience.Advance(VideoPokerServerState.STATE_HOLD);
        yield return Wait.Until(() => held != null || seat.GivesUp || seat.Leaves);
        hand = [.. hand.Select((card, position) => held?.Contains(position) == false ? pack.Dequeue() : card)];
        ShowHand(VideoPokerServerState.STATE_CHANGE_ANIM);
        yield return Shown(seat);

        PayOut(seat);
        yield return Finished(seat);
    }

    private Queue<Card> Shuffle(Random random)
    {
        var pack = rules.Pack.ToArray();
        random.Shuffle(pack);
        var chosen = NextCards ?? [];
        NextCards = null;
        return new Queue<Card>(chosen.Union(pack));
    }

    private void PayOut(Seat seat)
    {
        var row = rules.RowOf(hand);
        var won = row == VideoPokerRules.NoRow ? 0 : rules.Pays[row].Times * Bet;
        Audience.Advance(VideoPokerServerState.STATE_WINNINGS);
        Settle(seat, won);
        SendChips();
        Audience.Send("WINNINGS", new Record { ["won"] = won, ["win_table_row"] = row });
        if (row == VideoPokerRules.NaturalRoyal)
            Casino.Jackpots.Hit(GameManager.JACKPOT_GROUP_VIDEOPOKER, seat.Player, (decimal)Bet / VideoPokerRules.Bets[^1]);
    }

    private void SendBet() => Audience.Send("SET_ROUND_BET_IDX_ACK", betIndex, Bet);

    private void ShowHand(VideoPokerServerState stage)
    {
        Audience.Advance(stage);
        Audience.Send("SET_PLAYER_HAND", DescribeHand([]));
    }

    // The rank is that of plain poker, without wild cards; what pays is told by the row.
    private Record DescribeHand(Record into)
    {
        into["hand"] = InRound
            ? hand.Select(card => card.ToString())
            : Enumerable.Repeat("0", VideoPoker.NUM_CARDS);
        var rank = InRound ? HandValue.Of([.. hand.Where(card => card != VideoPokerRules.Joker)]) : 0;
        into["rank"] = rank.ToString("x", CultureInfo.InvariantCulture);
        return into;
    }
}
