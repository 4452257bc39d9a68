using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.games.poker;
using client.lobby.rewards;
using client.lobby.tournaments;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;
using house.games;
using house.games.poker;
using Casino = house.games.Casino;

namespace tests.client.restless;

/// <summary>What may be so for a moment, but not for a minute.</summary>
internal static class Stalls
{
    /// <summary>A window for players is in front, though nobody is logged in or on the way there.</summary>
    public static bool IsPastTheLogin =>
        !IsAtLogin && !LoginController.IsLoggedIn && !LoginController.Instance.IsLoggingIn && IsConnected;

    // While the way back is being looked for, the waiting sign is what is watched.
    private static bool IsConnected =>
        ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;

    private static bool IsPlayer(global::house.net.Guest guest) => guest.IsLoggedIn && !Company.Is(guest.Account);

    private static bool IsAtLogin =>
        Sight.Current is WindowID.Login or WindowID.Register or WindowID.ForgotPassword;

    /// <summary>What keeps the player waiting on the screen.</summary>
    public static IEnumerable<string> InSight()
    {
        foreach (var sign in Sight.WaitingSigns())
            yield return $"a waiting sign over {Sight.Current}, {sign.Path} {sign.GetHashCode()}";
        // A hand that waits for the player comes first, and so do the login and another plate.
        if (TourWinPanel.instance is { IsExpected: true, IsShowing: false } && LoginController.IsLoggedIn
            && Sight.Manager is { HoldsNotices: false, HasPopup: false } && ChestPanel.instance is not { IsShowing: true })
            yield return $"the result of a tournament, untold in {Sight.Current}";
        if (Sight.Controls().Count == 0) yield return $"nothing to click in {Sight.Current}";
        var (machine, play) = Sight.Manager.CurrentWindow switch
        {
            SlotGameWindow slot => (SlotGameWindow.game, slot.Node.Below<SlotGameControls>()?.SpinButton),
            VideoPokerGameWindow poker => (VideoPokerGameWindow.game, poker.DealButton),
            _ => ((GameCore?)null, (Button?)null),
        };
        if (play is { Interactable: false }) yield return $"a dead button at {machine?.iname}";
        var shown = Sight.Current switch
        {
            WindowID.PokerGame => PokerGameWindow.game,
            WindowID.RouletteGame => CameraController.game,
            _ => machine,
        };
        // Behind the result of a tournament, or a message that comes before it, its table waits for the player to read on.
        if (TourWinPanel.instance is { IsExpected: true } result && (result.IsShowing || Sight.Manager.HasPopup)) yield break;
        if (shown != null && !GameManager.open_games.Contains(shown))
            yield return $"{shown.iname}, which has been closed";
    }

    /// <summary>Where game and house have lost each other.</summary>
    public static IEnumerable<string> BehindTheScreen(HeadlessGame game)
    {
        foreach (var tile in MultiTable.Instance.GetGameEntries())
            if (!LoginController.IsLoggedIn || !GameManager.open_games.Contains(tile.Game))
                yield return $"a tile left over from {tile.Game.iname}";
        if (!LoginController.IsLoggedIn)
        {
            if (!IsAtLogin) yield return $"{Sight.Current} without a login";
            yield break;
        }
        if (!game.House.Ask(casino => casino.Guests.Exists(IsPlayer)))
            yield return "a login that the house doesn't know";
        foreach (var open in GameManager.open_games)
        {
            if (!open.game_state_received && !open.quit_requested)
                yield return $"{open.iname} without a state";
            if (open.quit_requested && open is (Slot or VideoPoker)) yield return $"{open.iname} being left";
            if (open.quit_requested && MultiTable.Instance.IsValidGame(open.iname!))
                yield return $"the tile of {open.iname}, which is being left";
            // The question for its chips waits until the player has played the round that is in front, or comes back to it.
            if (!open.quit_requested && IsConnected && !MultiTable.Instance.IsValidGame(open.iname!)
                && Sight.Current != WindowID.BuyIn && !(BuyIns.IsWantedBy(open) && (Sight.Manager.HoldsNotices || Sight.Manager.IsOpen(WindowID.BuyIn))))
                yield return $"{open.iname} without a tile";
            // A finished tournament's table stays open, so that its result can be read.
            var isOver = open.quit_requested || open is TexasHoldem { tour_state: TournamentState.END };
            if (!isOver && IsConnected && !game.House.Ask(casino => IsToldOf(casino, open.iname!)))
                yield return $"{open.iname} standing still";
            if (!open.quit_requested && IsConnected && game.House.Ask(casino => TruthOf(casino, open)) is { } truth && AsShown(open) is var shown && shown != truth)
                yield return $"{open.iname} shown as {shown}, but being {truth}";
        }
    }

    // Whether the player sits there and takes part, with how many chips, what lies there, and what has been chosen for the next hand.
    private static string AsShown(GameCore open) => open switch
    {
        { self_sitting_here: false } => "free",
        // Until there are chips, the seat neither rests nor plays.
        TexasHoldem { is_tournament: false, self_chips: 0 } => "0",
        TexasHoldem { is_tournament: false, self_playerstate: PlayerState.SAT_OUT } table => $"resting {table.self_chips} {table.controlpanel.waiting_for_bb}",
        TexasHoldem { is_tournament: false } table => $"{table.self_chips} {table.controlpanel.sitout_next_hand}",
        Roulette wheel => $"{wheel.self_chips} {wheel.self_total_bet}",
        _ => $"{open.self_chips}",
    };

    private static string? TruthOf(Casino casino, GameCore open)
    {
        if (!casino.Games.TryGetValue(open.iname!, out var game) || casino.Guests.Find(IsPlayer)?.Account is not { } player) return null;
        return game.SeatOf(player) switch
        {
            null => "free",
            PokerSeat { Chips: 0 } when game.Tournament == null => "0",
            PokerSeat { State: SeatState.SatOut } seat when game.Tournament == null => $"resting {(double)seat.Chips} {seat.WaitsForBigBlind}",
            PokerSeat seat when game.Tournament == null => $"{(double)seat.Chips} {seat.SitsOutNext || seat.GivesUp}",
            { } seat when open is Roulette => $"{(double)seat.Chips} {(double)seat.Paid}",
            { } seat => $"{(double)seat.Chips}",
        };
    }

    // The house tells what happens at a table only to those who look at it.
    private static bool IsToldOf(Casino casino, string table) =>
        casino.Games.TryGetValue(table, out var game) && casino.Guests.Exists(guest => IsPlayer(guest) && game.Audience.Watchers.Contains(guest));
}
