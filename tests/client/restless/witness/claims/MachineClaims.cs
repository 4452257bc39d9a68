using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using core.models;
using house.accounts;
using house.games;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The chips at a slot machine, video poker or roulette.</summary>
internal static class MachineClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        if (Manager.CurrentWindow is SlotGameWindow slot && SeatAt(SlotGameWindow.game) is { Paid: 0 } atSlot)
            yield return new("the slot's balance", slot.controls.BalanceText.Text, atSlot.Chips.Whole());
        if (Manager.CurrentWindow is VideoPokerGameWindow poker && SeatAt(VideoPokerGameWindow.game) is { Paid: 0 } atPoker)
            yield return new("the video poker's balance", poker.BalanceText.Text, atPoker.Chips.Full());
        if (Manager.CurrentWindow is not RouletteGameWindow || SeatAt(CameraController.game) is not { } atRoulette) yield break;
        yield return new("the roulette's balance", ((decimal)CameraController.Instance.Board.BalanceText.Value).Whole(), atRoulette.Chips.Whole());
        yield return new("the roulette's bets", ((decimal)CameraController.Instance.Board.BetText.Value).Whole(), atRoulette.Paid.Whole());

        Seat? SeatAt(GameCore? shown) => shown?.iname is { } name && casino.Games.TryGetValue(name, out var machine) ? machine.SeatOf(me) : null;
    }
}
