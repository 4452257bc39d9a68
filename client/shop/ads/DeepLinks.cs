/*
 * Turns the text of a promotion's link into a screen of the game. AdWindow recognises the prefix,
 * cuts it off and passes the rest to Follow, which compares it with fixed names, upper and lower
 * case being distinct. Windows that can show several things are told which through a static member
 * before they are opened.
 */
using client.lobby.chooser;
using client.lobby.tables;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using core.state;

namespace client.shop.ads;

/// <summary>Addresses that lead to a screen of the game, such as "client://buy_chips".</summary>
public static class DeepLinks
{
    public const string Prefix = "client://";
    private const string Tournament = "tour/";

    /// <summary>Opens what the text after the prefix names; an unknown one opens nothing.</summary>
    public static void Follow(string link)
    {
        switch (link)
        {
            // Poker tournaments carry their own name, so only the beginning is compared:
            // "tour/abc" opens the one called "abc". The names below must match as a whole, and
            // "casino_tour/slot" does not fall in here because it begins otherwise.
            case var _ when link.StartsWith(Tournament, StringComparison.Ordinal):
                Log.Plain("Ad: opening tour " + link[Tournament.Length..]);
                PokerTourInfoWindow.Show(link[Tournament.Length..]);
                break;
            case "bonus_shop":
                Open(WindowID.BonusShop, "bonus shop");
                break;
            case "buy_chips":
                Open(WindowID.BuyChips, "chip shop");
                break;
            case "buy_vip":
                Open(WindowID.BuyVIP, "VIP shop");
                break;
            case "casino_tour/slot":
                // Set before the window opens, so that it finds the wanted tournament when it is
                // shown.
                CasinoTourWindow.State = CasinoTourState.Slot;
                Open(WindowID.CasinoTour, "slot tournament");
                break;
            case "casino_tour/vpoker":
                CasinoTourWindow.State = CasinoTourState.VideoPoker;
                Open(WindowID.CasinoTour, "video poker tournament");
                break;
            // Both names lead to the same lobby, as OpenPokerLobby puts the same limit type behind
            // the game in either case.
            case "lobby/tpoker_holdem_nl" or "lobby/tpoker_holdem_nl_jp":
                OpenPokerLobby(GameManager.HOLDEM, "poker lobby");
                break;
            case "tpoker_omaha":
                OpenPokerLobby(GameManager.OMAHA, "omaha lobby");
                break;
            case "lobby/slots":
                OpenCategory("slot");
                break;
            case "lobby/videopokers":
                OpenCategory("videopoker");
                break;
            case "lobby/tpoker_holdem_tour":
                PokerTourLobbyWindow.is_scheduled = true;
                WindowManager.Instance.ShowWindow(WindowID.PokerTourLobby);
                break;
        }
    }

    private static void Open(WindowID window, string logged)
    {
        Log.Plain("Ad: opening " + logged);
        WindowManager.Instance.ShowWindow(window);
    }

    private static void OpenPokerLobby(string game, string logged)
    {
        // The lobby is chosen by game and limit type joined with an underscore, and this has to be
        // in place before the window is shown.
        PokerLobbyWindow.manager = game + "_" + GameManager.LIMIT_TYPE_NOLIMITJACKPOT;
        Open(WindowID.PokerLobby, logged);
    }

    /// <summary>
    /// Asks the lobby's window itself to change its category and shows no other window; if that
    /// window is not found, nothing happens.
    /// </summary>
    private static void OpenCategory(string category)
    {
        Log.Plain("Ad: game chooser / " + category);
        (WindowManager.Instance.GetWindow(WindowID.GameChooser) as GameChooserWindow)?.OpenGameCategory(category.ToUpperInvariant());
    }
}
