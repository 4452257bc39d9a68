using core.api;
using core.models.players;
using core.models.poker;

namespace client.games.poker.actions;

// What the controls do. The table is the one of the moment of the click.
public sealed partial class PokerControlPanelComponent
{
    private static API Api => ConnectionManager.Instance.gameProtocol.api;

    protected override void OnCreated()
    {
        foreach (var (type, name) in ActionButtons)
            On(GetStateButtonByName("Action", name), "clicking " + type, () => GetControlPanelActionButtonByType(type)?.click(Api));
        foreach (var (type, name) in PreActionButtons)
            On(GetStateButtonByName("PreAction", name), "clicking pre " + type, () =>
            {
                GetControlPanelPreActionButtonByType(type)?.click(Api);
                UpdateButtons();
            });
        RaiseButton.Button.Clicked.Add(Raise);
        AllInButton.Clicked.Add(AllIn);
        HalfPotButton.Clicked.Add(() => RaiseChipsPanel.Value = HalfPot);
        FullPotButton.Clicked.Add(() => RaiseChipsPanel.Value = game.pot_sum);
        RaiseChipsPanel.OnValueChanged.Add(ChooseRaise);
        RaiseChipsPanel.Beside.OnClickThrough.Add(CloseRaise);

        On(PostBlindButton, "clicking post blind", () => AnswerBlind("Y"));
        On(SitOutButton, "clicking sit out", () => AnswerBlind("N"));
        On(WaitBlindButton, "clicking wait blind", () =>
        {
            game.controlpanel.waiting_for_bb = true;
            Send(MethodName.PostMissedBlind, "N");
            Send(MethodName.SitInNextBigBlind, "Y");
        });
        On(CancelWaitButton, "clicking cancel", () => Send(MethodName.SitInNextBigBlind, "N"));
        On(ShowButton, "clicking show", () => ShowCards(true));
        On(GetStateButtonByName("ShowQ", "MuckButton"), "clicking muck", () => ShowCards(false));

        On(RebuyButton, "clicking rebuy", () =>
        {
            game.controlpanel.in_rebuy_state = true;
            game.updateControlPanelState(game.controlpanel.state, true);
            game.onRebuy(game.self_chair);
        });
        On(GetStateButtonByName("Sitout", "LeaveChairButton"), "clicking leave chair", () =>
        {
            game.leave_requested = true;
            Send(MethodName.LeaveChair);
        });
        On(ImBackButton, "clicking imback", () => Send(MethodName.SitIn));
        On(WaitSitOutButton, "clicking sitout @wait", () => Send(MethodName.SitOut));
        On(ImBack2Button, "clicking imback", () =>
        {
            ImBack2Button.Interactable = false;
            Send(MethodName.ImBack);
        });

        SitoutNextHandToggle.Changed.Add(on => Send(MethodName.SitOutNextRound, on ? "Y" : "N"));
        AutoPostBlindToggle.Changed.Add(Switch.AutoPostBlind.Turn);
        AutoMuckToggle.Changed.Add(Switch.AutoMuck.Turn);
        foreach (var toggle in new[] { AutoPostBlindToggle, SitoutNextHandToggle, AutoMuckToggle }) ClickOnWords(toggle);
    }

    // The first click opens the tray, the second one bets what it shows. With nothing to choose one is enough.
    private void Raise()
    {
        var panel = game.controlpanel;
        if (RaiseChipsPanel.Node.Active || IsAllInOrFold)
        {
            var type = game.is_allin() ? ControlPanelButtonType.ALLIN : panel.bet_state == BetState.ST_BET
                ? ControlPanelButtonType.BET
                : ControlPanelButtonType.RAISE;
            GetControlPanelActionButtonByType(type)?.click(Api);
            return;
        }
        RaiseChipsPanel.Node.Active = panel.raise_enabled;
        RaiseChipsPanel.Setup(panel.raise_min, panel.raise_max, Math.Min(panel.raise_min, panel.raise_max), game.bblind);
        HalfPotButton.Node.Active = CanRaiseTo(HalfPot);
        FullPotButton.Node.Active = CanRaiseTo(game.pot_sum);
    }

    // In chips that are on the table: half ones only where the small blind has one.
    private static double HalfPot => game.sblind % 1 == 0 ? Math.Floor(game.pot_sum / 2) : Math.Floor(game.pot_sum) / 2;

    private static bool CanRaiseTo(double amount) =>
        amount > 0 && game.controlpanel.raise_min < amount && game.controlpanel.raise_max >= amount;

    private static void AllIn()
    {
        game.updateControlPanelRaiseValue(game.self_chips);
        GetControlPanelActionButtonByType(ControlPanelButtonType.ALLIN)?.click(Api);
    }

    private void ChooseRaise(double value)
    {
        if (game == null) return;
        game.updateControlPanelRaiseValue(value);
        UpdateButtons();
    }

    private void CloseRaise()
    {
        RaiseChipsPanel.Node.Active = false;
        UpdateButtons();
    }

    private static void AnswerBlind(string yesno)
    {
        Log.Plain("bet type " + game.self_blind_type);
        switch (game.self_blind_type)
        {
            case BlindType.BLIND_BIG: Send(MethodName.PostBigBlind, yesno); break;
            case BlindType.BLIND_SMALL: Send(MethodName.PostSmallBlind, yesno); break;
            case BlindType.BLIND_MISSED: Send(MethodName.PostMissedBlind, yesno); break;
        }
    }

    private static void ShowCards(bool show)
    {
        Self.mucked = !show;
        Send(MethodName.Show, show ? "Y" : "N");
    }

    private static void Send(MethodName method, params object?[] values) => Api.callMethod(method, values, game.iname!);

    private static void On(Button? button, string log, Action act) => button?.Clicked.Add(() =>
    {
        Log.Plain(log);
        act();
    });

    private static void ClickOnWords(Toggle toggle)
    {
        var words = toggle.Node.Parent!.Below<Label>()!;
        words.Node.Add(new PointerTriggers()).Add(PointerKind.Click, _ =>
        {
            if (toggle.IsUsable) toggle.IsOn = !toggle.IsOn;
        });
    }
}
