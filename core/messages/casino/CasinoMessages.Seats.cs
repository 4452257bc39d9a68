using core.models.players;

namespace core.messages.casino;

// Taking a chair, buying in, sitting out and leaving.
internal abstract partial class CasinoMessages<TGame, TServer, TClient>
{
    protected virtual void BoughtIn(API api, InboundMessage msg, TGame table, Player player)
    {
        player.chips = msg.Amount(5);
        if (player.chair != table.self_chair) return;
        table.keepChair(0);
        table.onUpdateSelfChips();
        table.onBuyinClose();
        Ask(api, table, MethodName.SitIn);
    }

    protected virtual void SatIn(API api, InboundMessage msg, TGame table, Player player)
    {
        player.state = PlayerState.PLAYING;
        table.view_state = bets;
        table.onViewStateChange();
    }

    protected virtual void SatOut(API api, InboundMessage msg, TGame table)
    {
        if (table.quit_requested) return;
        table.view_state = rebuy;
        table.onViewStateChange();
    }

    protected virtual void LeftChair(API api, InboundMessage msg, TGame table)
    {
        if (table.self is { } own) table.removePlayer(own);
        Ask(api, table, MethodName.QuitGame);
    }

    /// <summary>A machine that its player can no longer pay for lets them sit out, to buy in again.</summary>
    protected virtual void SetChips(API api, InboundMessage msg, TGame table)
    {
        PutChips(msg, table, entry => entry.Amount("chips"));
        table.onUpdateChips();
        if (table.self_chips < table.SmallestBet) Ask(api, table, MethodName.SitOut);
    }

    /// <summary>Gives every listed seat its chips. All amounts are read first: a message that lacks one changes nothing.</summary>
    protected static void PutChips(InboundMessage msg, TGame table, Func<Record, double> chipsOf)
    {
        var stacks = new List<(Player Player, double Chips)>();
        foreach (var entry in msg.Json.Entries("players"))
            if (Seated(table, entry["chair"]) is { } player) stacks.Add((player, chipsOf(entry)));
        foreach (var (player, chips) in stacks) player.chips = chips;
    }

    /// <summary>Who sits on a chair; nobody on an empty one.</summary>
    protected static Player? Seated(TGame table, object? chair) =>
        runtime.Values.Integer(chair) is { } at ? table.players_chair_h.GetValueOrDefault(at) : null;

    private static void SatDown(InboundMessage msg, TGame table)
    {
        var player = new Player { id = msg.Text(2), chair = msg.Integer(3), name = msg.Text(4), avatar_url = msg.Text(5) };
        table.Seat(player);
        if (player.chair == table.self_chair) table.keepChair(msg.Integer(8));
        table.onChairChosen(player.chair);
    }

    private void BuyInRange(InboundMessage msg, TGame table)
    {
        var (min, max) = (msg.Amount(3), msg.Amount(4));
        table.buyin_min = table.eff_buyin_min = min;
        table.buyin_max = table.eff_buyin_max = max;
        table.view_state = buyIn;
        table.buyin_received = true;
        table.onBuyinRange();
        table.onViewStateChange();
    }
}
