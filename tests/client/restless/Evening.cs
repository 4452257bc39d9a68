using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.games.poker;
using client.games.poker.actions;
using client.ui.header;
using core.state;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>
/// Somebody who stays at a game, mostly a poker table, presses whatever it offers, also what goes against the last press, and lets questions
/// lie open, while the line is bad.
/// </summary>
internal sealed class Evening(Watchdog dog, Hands hands, Errands errands, FaultInjection faults, Random random)
{
    // Without these nobody would stay for long.
    private static readonly string[] seldom = ["SitOutButton", "WaitSitOutButton", "LeaveChairButton", "CancelWaitButton", "FoldButton", "PreFoldButton", "MenuButton"];

    public void Play(double seconds)
    {
        if (random.Next(4) > 0) errands.SitAtPoker();
        else errands.OpenGame();
        for (var until = dog.Now + seconds; dog.Now < until && GameManager.open_games.Count > 0;)
        {
            random.DoOne(
                (60, Press),
                (6, PressTwice),
                (8, PressUponReturn),
                // What was asked or chosen meanwhile lies open while others play on.
                (2, () => dog.Pass(random.Next(5, 45))),
                (2, faults.Strike),
                (1, faults.Rest),
                (2, () => hands.Press(random.Pick([Key.Enter, Key.Escape, Key.Space, Key.Tab]))),
                (1, () => hands.UseAny(Controls())));
            dog.Pass(random.Pick([0.05, 0.25, 0.5, 1, 1, 2, 4]));
            if (!Manager.IsInGame && Current != WindowID.BuyIn && random.Next(3) == 0 && !Manager.HasPopup) GoBack();
        }
        faults.Rest();
    }

    private void Press()
    {
        var offered = Controls().FindAll(control => control.Above<HeaderBar>() == null && IsOfTheGame(control));
        if (random.Next(2) == 0 && offered.FindAll(control => control.Get<BetButton>() != null) is { Count: > 0 } bets) offered = bets;
        if (Manager.HasPopup || offered.Count == 0) offered = Controls();
        if (offered.Count == 0) return;
        var control = random.Pick(offered);
        if (seldom.Contains(control.Name) && random.Next(4) > 0) control = random.Pick(offered);
        hands.Click(control);
    }

    // The table has yet to tell how it stands, and shows what was there before.
    private void PressUponReturn()
    {
        if (!faults.CutAndReturn()) return;
        for (var presses = random.Next(1, 4); presses > 0; presses--)
        {
            Press();
            dog.Pass(random.Pick([0.02, 0.1, 0.3, 0.7]));
        }
    }

    // What is pressed again soon is meant to be taken back.
    private void PressTwice()
    {
        if (Controls().FindAll(IsOfTheGame) is not { Count: > 0 } offered) return;
        var control = random.Pick(offered);
        hands.Click(control);
        dog.Pass(random.Pick([0.25, 0.7, 1, 2]));
        if (CanUse(control.Get<Widget>())) hands.Click(control);
    }

    private static bool IsOfTheGame(Node control) => Manager.CurrentWindow switch
    {
        PokerGameWindow window => control.Above<PokerControlPanelComponent>() != null,
        BuyInWindow or SlotGameWindow or VideoPokerGameWindow or RouletteGameWindow => control.Above<MenuBar>() == null,
        _ => false,
    };

    private void GoBack()
    {
        var open = GameManager.open_games.FindAll(game => MultiTable.Instance.IsValidGame(game.iname!));
        if (open.Count == 0) errands.SitAtPoker();
        else if (random.Pick(open) is var game) MultiTable.Instance.KindOf(game)?.Open(game);
    }
}
