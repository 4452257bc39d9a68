using core.messages;
using core.messages.account;
using core.messages.casino;
using core.messages.poker;
using core.messages.poker.tournaments;
using core.messages.shop;
using core.messages.social;
using core.models.poker;

namespace core.api;

/// <summary>Finds the handler of every message by the manager it comes from.</summary>
public static class MessageProc
{
    public const string hodldem_nl = "tpoker_holdem_nl", hodldem_fl = "tpoker_holdem_fl", hodldem_nl_jp = "tpoker_holdem_nl_jp",
        hodldem_pl = "tpoker_holdem_pl";
    public const string omaha_nl = "tpoker_omaha_nl", omaha_fl = "tpoker_omaha_fl", omaha_nl_jp = "tpoker_omaha_nl_jp", omaha_pl = "tpoker_omaha_pl";

    /// <summary>The handlers by manager. Whoever writes a handler puts it into its managers' rows.</summary>
    public static Dictionary<string, MessageHandler> handlers { get; private set; } = Table();

    /// <summary>Slot machines: every manager whose name begins with "slot".</summary>
    public static MessageHandler Slots { get; set; } = MsgSlot.process;

    /// <summary>Video poker: every manager whose name begins with "vpoker".</summary>
    public static MessageHandler VideoPoker { get; set; } = MsgVpoker.process;

    /// <summary>The tables of poker tournaments, whatever they play.</summary>
    public static MessageHandler TournamentTables { get; set; } = MsgTexasHoldem.process;

    public static void execute(API api, InboundMessage msg)
    {
        var mgr = GameManager.getManagerFromIname(msg.manager);
        Find(mgr)(api, msg, mgr);
    }

    internal static void resetAll() =>
        (handlers, Slots, VideoPoker, TournamentTables) = (Table(), MsgSlot.process, MsgVpoker.process, MsgTexasHoldem.process);

    private static Dictionary<string, MessageHandler> Table() => new()
    {
        // In the place of a manager when a message names none.
        ["default"] = By(MsgCore.process),
        ["core"] = By(MsgCore.process),
        ["auth"] = By(MsgAuth.process),
        ["history"] = By(MsgHistory.process),

        [hodldem_nl] = MsgTexasHoldem.process,
        [hodldem_fl] = MsgTexasHoldem.process,
        [hodldem_nl_jp] = MsgTexasHoldem.process,
        [hodldem_pl] = MsgTexasHoldem.process,
        [omaha_nl] = MsgTexasHoldem.process,
        [omaha_fl] = MsgTexasHoldem.process,
        [omaha_nl_jp] = MsgTexasHoldem.process,
        [omaha_pl] = MsgTexasHoldem.process,
        [GameManager.TOURNAMENT] = By(MsgTexasHoldemTour.process),

        ["roulette"] = MsgRoulette.process,
        ["roulette00"] = MsgRoulette.process,
        ["casino_tour"] = By(MsgCasinoTour.process),

        ["social"] = By(MsgSocial.process),
        ["player"] = By(MsgPlayer.process),
        ["feed"] = By(MsgFeed.process),
        ["cashier"] = By(MsgCashier.process),
        ["ads"] = By(MsgAds.process),
        ["gifts"] = By(MsgGifts.process),
        ["rnd_gifts"] = By(MsgRandomGifts.process),
        ["xp_gifts"] = By(MsgXpGifts.process),
    };

    // Most managers have one name, so their handlers don't ask for it.
    private static MessageHandler By(Action<API, InboundMessage> process) =>
        (api, msg, _) => process(api, msg);

    private static MessageHandler Find(string mgr)
    {
        if (handlers.TryGetValue(mgr, out var handler)) return handler;
        if (mgr.StartsWith("slot", StringComparison.Ordinal)) return Slots;
        if (mgr.StartsWith("vpoker", StringComparison.Ordinal)) return VideoPoker;
        return TexasHoldem.re_tour.IsMatch(mgr) ? TournamentTables : (api, msg, name) => MsgDefault.process(api, msg, name);
    }
}
