using core.api;
using core.models.poker;

namespace client.games.poker.actions;

// What the controls do. The table is the one of the moment of the click.
public sealed partial class PokerControlPanelComponent
{
    protected override void OnCreated()
    {
        var questions = States.Where(panel => panel.Name is "Action" or "PreAction" or "BlindQ" or "ShowQ");
        answers = [AllInButton, .. questions.SelectMany(panel => panel.AllBelow<Button>())];
        foreach (var (type, name) in ActionButtons)
            On(GetStateButtonByName("Action", name), "clicking " + type, () => Act(type));
        foreach (var (type, name) in PreActionButtons)
            On(GetStateButtonByName("PreAction", name), "clicking pre " + type, () =>
            {
                // The turn may have come while the row slides away: then it is too late for a choice, which would act at the turn after.
                if (game.controlpanel.state != ControlPanelState.ST_PRE_ACTION) return;
                GetControlPanelPreActionButtonByType(type)?.click(Requests.Api);
            });
        On(RaiseButton.Button, "clicking raise", Raise);
        On(AllInButton, "clicking all in", AllIn);
        HalfPotButton.Clicked.Add(() => RaiseChipsPanel.Value = RaiseByPot(0.5));
        FullPotButton.Clicked.Add(() => RaiseChipsPanel.Value = RaiseByPot(1));
        RaiseChipsPanel.OnValueChanged.Add(ChooseRaise);
        RaiseChipsPanel.Beside.OnClickThrough.Add(CloseRaise);

        On(PostBlindButton, "clicking post blind", () => AnswerBlind("Y"));
        On(SitOutButton, "clicking sit out", () => AnswerBlind("N"));
        On(WaitBlindButton, "clicking wait blind", () =>
        {
            // Whoever has posted it while the buttons slide away is in the hand.
            if (game.controlpanel.state is not (ControlPanelState.ST_BLIND_Q or ControlPanelState.ST_MISSED_BLIND_Q)) return;
            game.controlpanel.waiting_for_bb = true;
            AnswerBlind("N");
            game.Send(MethodName.SitInNextBigBlind, "Y");
        });
        On(CancelWaitButton, "clicking cancel", () => game.Send(MethodName.SitInNextBigBlind, "N"));
        On(ShowButton, "clicking show", () => ShowCards(true));
        On(GetStateButtonByName("ShowQ", "MuckButton"), "clicking muck", () => ShowCards(false));

        On(RebuyButton, "clicking rebuy", () =>
        {
            game.controlpanel.in_rebuy_state = true;
            game.updateControlPanelState(game.controlpanel.state, true);
            game.onRebuy(game.self_chair);
        });
        var leave = GetStateButtonByName("Sitout", "LeaveChairButton");
        On(leave, "clicking leave chair", () =>
        {
            var table = game;
            table.leave_requested = true;
            table.Ask(MethodName.LeaveChair, by: leave, onRefusal: _ => table.leave_requested = false);
        });
        On(ImBackButton, "clicking imback", () => game.Ask(MethodName.SitIn, by: ImBackButton));
        On(WaitSitOutButton, "clicking sitout @wait", () => game.Ask(MethodName.SitOut, by: WaitSitOutButton));
        On(ImBack2Button, "clicking imback", () => game.Ask(MethodName.ImBack, by: ImBack2Button));

        // What the table hasn't taken the toggle doesn't show.
        SitoutNextHandToggle.Changed.Add(on =>
            game.Ask(MethodName.SitOutNextRound, [on ? "Y" : "N"], by: SitoutNextHandToggle, onRefusal: _ => UpdateButtons()));
        AutoPostBlindToggle.Changed.Add(Switch.AutoPostBlind.Turn);
        AutoMuckToggle.Changed.Add(Switch.AutoMuck.Turn);
    }

    // The turn may be over while the buttons slide away.
    private void Act(ControlPanelButtonType type)
    {
        answered = (BetQuestion.At(game), game.self);
        if (answered.Question != null) GetControlPanelActionButtonByType(type)?.click(Requests.Api);
    }

    // The first click opens the tray, the second one bets what it shows. Where there is nothing to choose, one does.
    private void Raise()
    {
        var panel = game.controlpanel;
        if (RaiseChipsPanel.Node.Active || IsAllInOrFold)
        {
            Act(game.is_allin() ? ControlPanelButtonType.ALLIN : panel.bet_state == BetState.ST_BET
                ? ControlPanelButtonType.BET
                : ControlPanelButtonType.RAISE);
            return;
        }
        RaiseChipsPanel.Node.Active = panel.raise_enabled;
        raisingFor = BetQuestion.At(game);
        RaiseChipsPanel.Setup(panel.raise_min, panel.raise_max, Math.Min(panel.raise_min, panel.raise_max), game.bblind);
        HalfPotButton.Node.Active = CanRaiseTo(RaiseByPot(0.5));
        FullPotButton.Node.Active = CanRaiseTo(RaiseByPot(1));
    }

    // A call, and then so much of all that lies on the table: the pots, the bets and that call. In chips of this table, which are half
    // ones only where the small blind has one.
    private static double RaiseByPot(double part)
    {
        var (panel, unit) = (game.controlpanel, game.sblind % 1 == 0 ? 1 : 0.5);
        return panel.to_call + Math.Floor((panel.pot_sum + panel.to_call) * part / unit) * unit;
    }

    private static bool CanRaiseTo(double amount) =>
        amount > 0 && game.controlpanel.raise_min <= amount && game.controlpanel.raise_max >= amount;

    private void AllIn()
    {
        RaiseChipsPanel.Value = game.self_chips;
        Act(ControlPanelButtonType.ALLIN);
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
            case BlindType.BLIND_BIG: game.Send(MethodName.PostBigBlind, yesno); break;
            case BlindType.BLIND_SMALL: game.Send(MethodName.PostSmallBlind, yesno); break;
            case BlindType.BLIND_MISSED: game.Send(MethodName.PostMissedBlind, yesno); break;
        }
        game.onControlPanelAnswered();
    }

    private static void ShowCards(bool show)
    {
        Self.mucked = !show;
        game.Send(MethodName.Show, show ? "Y" : "N");
        game.onControlPanelAnswered();
    }

    // A double click counts once. Another button counts at once.
    private void On(Button? button, string log, Action act) => button?.Clicked.Add(() =>
    {
        if (button == pressed && Clock.Now - pressedAt < LockTime) return;
        (pressed, pressedAt) = (button, Clock.Now);
        Log.Plain(log);
        act();
        UpdateButtons();
    });
}
