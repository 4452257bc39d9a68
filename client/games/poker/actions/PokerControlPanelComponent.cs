using core.models.players;
using core.models.poker;

namespace client.games.poker.actions;

/// <summary>
/// The player's own action area. It decides nothing by itself: it shows what the table's model offers, and hands clicks
/// to the model's buttons or to the server.
/// </summary>
public sealed partial class PokerControlPanelComponent : Component
{
    private const float SlideTime = 0.2f, LockTime = 0.5f, DimAlpha = 0.3f;

    /// <summary>The action buttons and the panel buttons that stand for them.</summary>
    public List<ButtonData> ActionButtons = [new(ControlPanelButtonType.FOLD, "FoldButton"), new(ControlPanelButtonType.CHECK, "CheckCallButton")];

    public List<ButtonData> PreActionButtons =
    [
        new(ControlPanelButtonType.FOLD, "PreFoldButton"),
        new(ControlPanelButtonType.CHECK, "PreCheckButton"),
        new(ControlPanelButtonType.CHECK_FOLD, "PreCheckFoldButton"),
        new(ControlPanelButtonType.CALL, "PreCallButton"),
        new(ControlPanelButtonType.CHECK_CALL_ANY, "PreCallAnyButton"),
    ];

    // Whatever answers a question of the table, or will.
    private Button[] answers = [];

    private Routine? actionPanelAnimation;
    private Button? pressed;
    private double pressedAt;

    // The panel that is seen, or on its way there.
    private string wantedPanel = "";

    // The question that the tray was opened for, and the one that the buttons have come for.
    private BetQuestion? raisingFor, asked;

    // The one that was answered last, and by whom: a table that is described anew seats everybody anew.
    private (BetQuestion? Question, Player? By) answered;

    /// <summary>The table whose panel is shown; the table window sets it.</summary>
    public static TexasHoldem game { get; set; } = null!;

    /// <summary>The window around.</summary>
    public PokerGameWindow Window = null!;

    public ControlPanelUIState state
    {
        get;
        set
        {
            field = value;
            // Whoever is choosing a raise when the table is drawn anew goes on choosing.
            if (value != ControlPanelUIState.ACTION || raisingFor != BetQuestion.At(game)) RaiseChipsPanel.Node.Active = false;
            Offer(ImBack2Button, true);
            if (game.controlpanel.in_im_back_state) ApplyState("ImBack");
            else if (!game.controlpanel.in_rebuy_state) Show(value);
            UpdateFoldedState();
        }
    }

    /// <summary>What was chosen for the next turn can be seen and taken back: nothing covers it.</summary>
    public bool IsChoiceInSight => AppCallbacks.IsInSight
        && (actionPanelAnimation is { IsRunning: true } || HitTest.Reaches(GetStateButtonByName("PreAction", "PreCallAnyButton")!));

    /// <summary>The text beside the folded cards: what the own hand would be with the cards that are seen.</summary>
    public void UpdateFoldedState()
    {
        if (Window.CardHandler.IsDealing) return;
        var rank = state == ControlPanelUIState.FOLDED ? game.self_hand_rank : "";
        FoldedText.Text = Words(rank != "" ? rank : "FOLDED_CARDS");
    }

    /// <summary>No hand is promised while there is nobody to play it with, or the house is closing.</summary>
    public void UpdateWaitingText()
    {
        if (ConnectionManager.Instance.IsServerClosing) WaitingText.Key("errors", "REJ_SHUTDOWN");
        else WaitingText.Key("game", IsSomebodyThere ? "WAITING_HAND" : "WAITING_PLAYERS");
    }

    private static bool IsSomebodyThere =>
        game.players.Exists(other => other is { state: PlayerState.PLAYING or PlayerState.WAITING_TO_PLAY } && other.id != Player.self.id
            && (other.chips > 0 || game.state != TableState.REBUY));

    public Button? GetStateButtonByName(string stateName, string name) =>
        States.Find(panel => panel.Name == stateName)?.AllBelow<Button>().FirstOrDefault(button => button.Node.Name == name);

    /// <summary>The model's button; checking is calling while there is something to call.</summary>
    public static ControlPanelButton? GetControlPanelActionButtonByType(ControlPanelButtonType type)
    {
        if (type == ControlPanelButtonType.CHECK && game.controlpanel.to_call > 0) type = ControlPanelButtonType.CALL;
        return Array.Find(game.controlpanel.action_buttons, button => button.type == type);
    }

    /// <summary>The model's button; after a bet, checking or calling any is calling any.</summary>
    public static ControlPanelButton? GetControlPanelPreActionButtonByType(ControlPanelButtonType type)
    {
        var button = Find(type);
        return button is { type: ControlPanelButtonType.CHECK_CALL_ANY, visible: false } ? Find(ControlPanelButtonType.CALL_ANY) : button;

        static ControlPanelButton? Find(ControlPanelButtonType type) =>
            Array.Find(game.controlpanel.pre_action_buttons, button => button.type == type);
    }

    /// <summary>Copies what the model offers now onto the buttons and toggles.</summary>
    public void UpdateButtons()
    {
        if (state == ControlPanelUIState.PRE_ACTION) UpdatePreActions();
        if (state == ControlPanelUIState.ACTION) UpdateActions();
        if (state is ControlPanelUIState.PRE_ACTION or ControlPanelUIState.ACTION or ControlPanelUIState.BLIND_Q or ControlPanelUIState.SHOW_Q)
            ShowAnswered();
        if (state == ControlPanelUIState.SITOUT)
        {
            Offer(RebuyButton, game.sitout_rebuy_enabled);
            Offer(ImBackButton, game.sitout_imback_enabled);
        }
        UpdateOptions();
    }

    // What was moving has stopped in the middle: the next state begins with a clean place.
    protected override void OnDisabled()
    {
        foreach (var panel in States) panel.Active = false;
        wantedPanel = "";
        animatedRectTransform.Rect.AnchoredPosition = Vector2.Zero;
        RaiseChipsPanel.Node.Active = false;
        ActionGroup.Interactable = true;
        asked = null;
    }

    private void Show(ControlPanelUIState wanted)
    {
        switch (wanted)
        {
            case ControlPanelUIState.NONE or ControlPanelUIState.EMPTY or ControlPanelUIState.BUYIN:
                ApplyState("none");
                break;
            case ControlPanelUIState.ACTION:
                ApplyState("Action");
                // After a lost connection the table only repeats it.
                if (IsLive && asked != (asked = BetQuestion.At(game))) Run(DelayActions());
                break;
            case ControlPanelUIState.PRE_ACTION:
                ApplyState("PreAction");
                break;
            case ControlPanelUIState.BLIND_Q:
                // Only a newcomer's blind can be waited out: a table takes no such answer about its two regular ones.
                WaitBlindButton.Show(game.self_blind_type == BlindType.BLIND_MISSED);
                PostBlindButton.Text!.Text = Words("BTN_POST_BLIND") + (game.self_blind_value > 0 ? ": " + game.self_blind_value.Short() : "");
                ApplyState("BlindQ");
                break;
            case ControlPanelUIState.CANCEL_WAIT_BLIND:
                ApplyState("CancelWaitBlind");
                break;
            case ControlPanelUIState.FOLDED:
                ApplyState("Folded");
                ShowFoldedCards();
                break;
            case ControlPanelUIState.SHOW_Q:
                Self.mucked = true;
                ApplyState("ShowQ");
                break;
            case ControlPanelUIState.SITOUT:
                ApplyState("Sitout");
                break;
            case ControlPanelUIState.WAITING:
                ApplyState("Waiting");
                UpdateWaitingText();
                break;
            case ControlPanelUIState.IMBACK:
                ApplyState("ImBack");
                break;
        }
    }

    private static Player Self => game.getPlayerById(Player.self.id!);

    private static void Offer(Button button, bool possible)
    {
        button.Interactable = possible;
        (button.Node.Get<Group>() ?? button.Node.Add(new Group())).Alpha = possible ? 1 : DimAlpha;
    }

    // The panel that is seen slides out below, the wanted one slides in.
    private void ApplyState(string name)
    {
        var previous = States.FindLast(panel => panel.Active);
        var current = States.FindLast(panel => panel.Name == name);
        if (IsLive && wantedPanel != name)
        {
            wantedPanel = name;
            Stop(actionPanelAnimation);
            animatedRectTransform.Rect.AnchoredPosition = Vector2.Zero;
            actionPanelAnimation = Run(ChangePanels(previous == current ? null : previous, current));
        }
        UpdateButtons();
    }

    private Steps ChangePanels(Node? previous, Node? current)
    {
        var rect = animatedRectTransform.Rect;
        if (previous != null)
        {
            for (var start = Clock.Now; Clock.Now - start < SlideTime;)
            {
                Lower((float)(Clock.Now - start) / SlideTime);
                yield return Wait.Frame;
            }
            previous.Active = false;
        }
        if (current != null)
        {
            current.Active = true;
            for (var start = Clock.Now; Clock.Now - start < SlideTime;)
            {
                Lower(1 - (float)(Clock.Now - start) / SlideTime);
                yield return Wait.Frame;
            }
        }
        Lower(0);
        actionPanelAnimation = null;

        void Lower(float part) => rect.AnchoredPosition = new Vector2(0, -part * rect.Height);
    }

    // A click that was meant for the panel before must not bet.
    private Steps DelayActions()
    {
        ActionGroup.Interactable = false;
        yield return Wait.Seconds(LockTime);
        ActionGroup.Interactable = true;
    }

    private void ShowFoldedCards()
    {
        FoldedContainer.DestroyChildren();
        foreach (var card in game.self_cards) FoldedContainer.Holding(FoldedCardImagePrefab(card));
    }

    // Until the table has gone on, its question is still there, but has been answered.
    private void ShowAnswered()
    {
        object? answer = game.controlpanel.answered_at;
        foreach (var button in answers)
            if (!Equals(button.BusyWith, answer)) button.BusyWith = answer;
    }

    private void UpdatePreActions()
    {
        foreach (var (type, name) in PreActionButtons)
        {
            if (GetControlPanelPreActionButtonByType(type) is not { } offered) continue;
            if (BetButtonOf("PreAction", name) is not { } shown) continue;
            shown.Button.Interactable = offered.enabled;
            shown.Node.Active = offered.visible;
            shown.Highlight.Active = offered.st_checked;
            if (type == ControlPanelButtonType.CALL) shown.Caption = Priced("PRE_CALL_MONEY", offered.amount);
        }
    }

    private void UpdateActions()
    {
        foreach (var (type, name) in ActionButtons)
        {
            if (BetButtonOf("Action", name) is not { } shown) continue;
            var offered = GetControlPanelActionButtonByType(type);
            shown.Node.Active = offered is { enabled: true, visible: true };
            if (type == ControlPanelButtonType.CHECK)
                shown.Caption = offered?.type == ControlPanelButtonType.CALL ? Priced("CALL_MONEY", offered.amount) : Words("CHECK");
        }
        var panel = game.controlpanel;
        // The table has refused the answer, and asks again.
        UndoneText.Show(panel.answered_at == null && answered.Question != null && answered == (BetQuestion.At(game), game.self));
        // Over the blinds one raises, though nobody has bet yet.
        var key = panel.bet_state == BetState.ST_BET && game.max_bet_in_bet_round == 0 ? "BET" : "RAISE";
        RaiseButton.Node.Active = !game.is_allin() || panel.raise_enabled;
        RaiseButton.Button.Interactable = panel.raise_enabled;
        // The amount shows that the next click bets it.
        var isOpen = RaiseChipsPanel.Node.Active;
        RaiseButton.Caption = IsAllInOrFold ? $"{Words("BTN_ALLIN")}\n{game.self_chips.MoneyFormat()}"
            : isOpen ? Priced(key + "_MONEY", panel.raise_value) : Words(key);
    }

    // A call takes all the chips, so it is the only other choice.
    private static bool IsAllInOrFold => game.is_allin() && game.controlpanel.raise_min == game.controlpanel.raise_max
        && GetControlPanelActionButtonByType(ControlPanelButtonType.CHECK) is not { enabled: true };

    private void UpdateOptions()
    {
        var cash = !game.is_tournament;
        // Silently: what the model says is not sent back to it.
        SitoutNextHandToggle.SetSilently(game.controlpanel.sitout_next_hand);
        SitoutNextHandToggle.Node.Parent!.Active = cash;
        if (game.self_sitting_here) SitoutNextHandToggle.Interactable = game.self_playerstate == PlayerState.PLAYING;
        AutoPostBlindToggle.SetSilently(Player.self.auto_post_blind);
        AutoPostBlindToggle.Node.Parent!.Active = cash;
        AutoMuckToggle.SetSilently(Player.self.auto_muck);
    }

    private BetButton? BetButtonOf(string panel, string name) => GetStateButtonByName(panel, name)?.Node.Get<BetButton>();

    private static string Priced(string key, double amount) =>
        Localized.Get("game", key, new LParams { ["money"] = ExtensionMethods.MoneyFormat(amount, true, false, false) });
}
