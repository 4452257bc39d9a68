using core.models.casino;
using core.models.players;
using core.runtime.utils;
using static core.net.DataFormats;

namespace core.messages.casino;

/// <summary>Follows what the server says about video-poker machines: the bets, the cards and what they win.</summary>
internal sealed class MsgVpoker() : CasinoMessages<VideoPoker, VideoPokerServerState, VideoPokerClientState>(new()
{
    { "CA_MSG_GET_PARAMS_ACK", JSON, Parameters },
    { "CA_MSG_SET_ROUND_BET_IDX_ACK", DELIMITED, BetChosen },
    { "CA_MSG_SET_PLAYER_HAND", JSON, OwnHand },
    { "CA_MSG_WINNINGS", JSON, Winnings },
}, VideoPokerClientState.VIEW_STATE_BUYIN, VideoPokerClientState.VIEW_STATE_BET, VideoPokerClientState.VIEW_STATE_REBUY)
{
    private static readonly MsgVpoker Handler = new();

    public static void process(API api, InboundMessage msg, string mgr) => Handler.Run(api, msg, mgr);

    protected override void Describe(VideoPoker table, IReadOnlyDictionary<string, string> items)
    {
        table.name = items.GetValueOrDefault("ename");
        table.localized_name_key = "VIDEOPOKER";
    }

    protected override void ShowState(VideoPoker table) => table.view_state = table.state switch
    {
        VideoPokerServerState.STATE_BET => VideoPokerClientState.VIEW_STATE_BET,
        VideoPokerServerState.STATE_DEAL_ANIM or VideoPokerServerState.STATE_HOLD => VideoPokerClientState.VIEW_STATE_HOLD,
        VideoPokerServerState.STATE_CHANGE_ANIM or VideoPokerServerState.STATE_WINNINGS => VideoPokerClientState.VIEW_STATE_WINNINGS,
        _ => VideoPokerClientState.VIEW_STATE_BUYIN,
    };

    protected override void EnterState(VideoPoker table)
    {
        ShowState(table);
        table.onViewStateChange();
    }

    protected override void StateTaken(VideoPoker table)
    {
        table.onStateChange();
        if (table.state != VideoPokerServerState.STATE_DEAL_ANIM) return;
        table.last_cards = [];
        table.won = 0;
        table.win_table_row = -1;
    }

    protected override void ReadState(VideoPoker table, Record state)
    {
        if (table.cards.Count == 0) table.cards = FaceDown;
    }

    protected override void ReadSeat(VideoPoker table, Player player, Record seat)
    {
        player.cards = [.. seat.Cards("hand")];
        player.hand_rank = Rank(seat);
        if (player.id != Player.self.id) return;

        // What was held belongs to that hand, which may have ended while the connection was away.
        var isHolding = table.state is VideoPokerServerState.STATE_DEAL_ANIM or VideoPokerServerState.STATE_HOLD;
        if (!isHolding || !player.cards.SequenceEqual(table.cards)) Array.Clear(table.cards_held);
        if (isHolding) table.last_cards = [];
        table.hand_rank = player.hand_rank;
        table.cards = player.cards.Count > 0 ? player.cards : FaceDown;
    }

    // A hand that has taken the last chips is still to be played out.
    protected override void StateRead(VideoPoker table)
    {
        if (table is { self_sitting_here: true, is_between_rounds: false }) ShowState(table);
        base.StateRead(table);
    }

    private static List<int> FaceDown => [.. new int[VideoPoker.NUM_CARDS]];

    private static void Parameters(API api, InboundMessage msg, VideoPoker table)
    {
        table.bets = [.. msg.Json.Array("round_bets").Select(Unsigned)];
        table.multipliers = [.. msg.Json.Rows("win_table").Select(row => Unsigned(row.ElementAtOrDefault(1)))];
        if (table.multipliers.Count != VideoPoker.win_tables.GetValueOrDefault(table.manager, []).Count)
            throw new InvalidOperationException("VideoPoker multipliers length doesnt match the ones provided by the server.");
        Ask(api, table, MethodName.AttachView);
    }

    private static void BetChosen(InboundMessage msg, VideoPoker table)
    {
        var bet = msg.Amount(3);
        table.bet_idx = msg.Integer(2);
        if (table.self is { } self) self.bet = bet;
        table.onBetChange();
    }

    private static void OwnHand(InboundMessage msg, VideoPoker table)
    {
        if (table.self is not { } self) return;
        table.first_round = false;

        // The first five cards cost the bet; those drawn for others cost nothing.
        if (table.state == VideoPokerServerState.STATE_DEAL_ANIM)
        {
            self.chips -= self.bet;
            table.onUpdateSelfChips();
        }
        self.cards.Clear();
        self.cards.AddRange(msg.Json.Cards("hand"));
        table.cards = self.cards;
        table.hand_rank = self.hand_rank = Rank(msg.Json);
        table.onUpdateSelfCards();
    }

    private static void Winnings(InboundMessage msg, VideoPoker table)
    {
        table.won = msg.Json.Amount("won");
        table.win_table_row = msg.Json.Integer("win_table_row", -1);
        table.onWinnings();
    }

    private static string Rank(Record hand) => HandRank.getHandRank(Reading.Hex(hand["rank"])) ?? "";

    private static uint Unsigned(object? number) => (uint)(Values.Integer(number) ?? 0);
}
