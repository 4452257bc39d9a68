using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.poker.multitable;
using core.models;
using core.models.casino;
using core.state;

namespace tests.client.restless;

/// <summary>What may be so for a moment, but not for a minute.</summary>
internal static class Stalls
{
    /// <summary>What keeps the player waiting on the screen.</summary>
    public static IEnumerable<string> InSight()
    {
        foreach (var sign in Sight.WaitingSigns()) yield return $"a waiting sign over {Sight.Current}, {sign.Path} {sign.GetHashCode()}";
        if (Sight.Controls().Count == 0) yield return $"nothing to click in {Sight.Current}";
        var (machine, play) = Sight.Manager.CurrentWindow switch
        {
            SlotGameWindow slot => (SlotGameWindow.game, slot.Node.Below<SlotGameControls>()?.SpinButton),
            VideoPokerGameWindow poker => (VideoPokerGameWindow.game, poker.DealButton),
            _ => ((GameCore?)null, (Button?)null),
        };
        if (play is { Interactable: false }) yield return $"a dead button at {machine?.iname}";
    }

    /// <summary>Where game and house have lost each other.</summary>
    public static IEnumerable<string> BehindTheScreen(HeadlessGame game)
    {
        if (!LoginController.IsLoggedIn)
        {
            if (Sight.Current is not (WindowID.Login or WindowID.Register or WindowID.ForgotPassword))
                yield return $"{Sight.Current} without a login";
            yield break;
        }
        if (!game.House.Ask(casino => casino.Guests.Exists(guest => guest.IsLoggedIn))) yield return "a login that the house doesn't know";
        foreach (var open in GameManager.open_games)
        {
            if (!open.game_state_received && !open.quit_requested) yield return $"{open.iname} without a state";
            if (open.quit_requested && open is (Slot or VideoPoker)) yield return $"{open.iname} being left";
            if (open.quit_requested && MultiTable.Instance.IsValidGame(open.iname!)) yield return $"the tile of {open.iname}, which is being left";
            if (!open.quit_requested && !MultiTable.Instance.IsValidGame(open.iname!) && Sight.Current != WindowID.BuyIn)
                yield return $"{open.iname} without a tile";
        }
    }
}
