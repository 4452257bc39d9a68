using core.models.players;
using core.models.poker;
using core.runtime.utils;

namespace core.messages.poker;

/// <summary>What several of the operations ask of a table or do to it.</summary>
internal static class TableExtensions
{
    /// <summary>Who a message is from: a table, a tournament or the manager itself.</summary>
    public static string Sender(this InboundMessage message) => (message.manager ?? "").TrimStart('@');

    /// <summary>Whether a pipe message has that field.</summary>
    public static bool Has(this InboundMessage message, int field) => field < message.Fields.Count;

    /// <summary>Notes, once for each command, why a message was not followed.</summary>
    public static void Dropped(this InboundMessage message, string why) =>
        CoreLog.WarningOnce($"{message.command} {why}");

    /// <summary>Whether we still have cards in play: seated, dealt in and not folded.</summary>
    public static bool IsSelfInHand(this TexasHoldem table) =>
        table.self_sitting_here && table.self_playerstate == PlayerState.PLAYING && !table.self_folded;

    /// <summary>
    /// The player left in the middle of a hand. The chair is only free after it, so until then we say no for
    /// them to whatever the table asks, and nobody waits for an answer that won't come.
    /// </summary>
    public static bool IsAbandoned(this TexasHoldem table) =>
        table is { quit_requested: true, is_attached: false };

    /// <summary>Draws the player's attention to a table that waits for them, wherever they are looking.</summary>
    public static void CallPlayer(this TexasHoldem table) =>
        GameManager.onGameActionNeeded(table.iname ?? "");

    /// <summary>The name of a player's best hand.</summary>
    public static string HandName(this Player player) =>
        HandRank.getHandRank((int)player.best_hand_rank) ?? "";

    /// <summary>Keeps the panel's state and reckons its buttons anew.</summary>
    public static void RefreshPanel(this TexasHoldem table) =>
        table.updateControlPanelState(table.controlpanel.state);

    /// <summary>
    /// Nothing to decide now; somebody who watches or has folded only gets the buttons reckoned anew.
    /// </summary>
    public static void EmptyPanel(this TexasHoldem table, bool whenFolded = false)
    {
        if (!table.self_sitting_here) return;
        if (table.IsSelfInHand() || (whenFolded && table.self_playerstate == PlayerState.PLAYING))
            table.updateControlPanelState(ControlPanelState.ST_EMPTY);
        table.RefreshPanel();
    }
}
