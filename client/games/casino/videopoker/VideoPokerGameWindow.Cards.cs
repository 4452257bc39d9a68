using client.social.achievements;
using core.api;
using core.models.casino;

namespace client.games.casino.videopoker;

// Holding and turning the cards, and the end of a hand.
public sealed partial class VideoPokerGameWindow
{
    private const float DelayBetweenCards = 0.2f, PopupSeconds = 1.5f, RewardDelay = 0.5f;
    private const string HoldSound = "sounds/tick", CardSound = "sounds/flip";

    // From so many times the bet on, a win has the longer and the longest figure.
    private const int GoodWin = 4, GreatWin = 25;

    private Routine? delayedBonusRoutine;

    // The model forgets a hand when the next round begins; it stays on the screen, dimmed, until the next deal.
    private bool showsHand;

    public void OnHoldClick(int idx)
    {
        Audio.PlayOnce(HoldSound);
        Machine.cards_held[idx] = !Machine.cards_held[idx];
        RenderState();
    }

    public void OnUpdateSelfCards(Message message)
    {
        showsHand = true;
        RenderState();
        PayTable.UpdatePaytable(Machine);
        var all = Enumerable.Range(0, Cards.Length);
        if (Machine.state == VideoPokerServerState.STATE_DEAL_ANIM) Run(AnimateCards([.. all]));
        else if (Machine.state == VideoPokerServerState.STATE_CHANGE_ANIM) Run(AnimateCards([.. all.Where(i => !Machine.cards_held[i])]));
    }

    public void OnWinnings(Message message)
    {
        UpdateLabels();
        if (Machine.won > 0)
        {
            GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.VPOKER1);
            ShowWinPopup();
            delayedBonusRoutine = After(RewardDelay, ReleaseRewards);
        }
        else ReleaseRewards();
        InGameMenu.instance?.UpdateLock();
        PayTable.UpdatePaytable(Machine);
        Ask(MethodName.Done);
    }

    // A hand that has won stays bright while its sign is up.
    private void ShowCardStates()
    {
        var over = IsBetting && showsHand && !WinPopup.Node.Active;
        var choosing = Machine.view_state == VideoPokerClientState.VIEW_STATE_HOLD;
        for (var i = 0; i < Cards.Length; i++) Cards[i].ShowState(Machine.cards_held[i], choosing, over);
    }

    private void PutCards()
    {
        showsHand = Machine.cards.Exists(card => card != 0);
        for (var i = 0; i < Cards.Length; i++) Cards[i].Put(Machine.cards.ElementAtOrDefault(i), Machine.manager);
    }

    // The new cards lie face down, and turn over from left to right.
    private Steps AnimateCards(int[] places)
    {
        var (hand, manager) = (Machine.cards.ToArray(), Machine.manager);
        // A click between the draw and its answer may have held a card that the server has changed.
        for (var i = 0; i < Cards.Length; i++) Cards[i].Put(places.Contains(i) ? 0 : hand[i], manager);
        foreach (var i in places)
        {
            Audio.PlayOnce(CardSound);
            var flip = Run(Cards[i].Flip(hand[i], manager));
            yield return i == places[^1] ? flip : Wait.Seconds(DelayBetweenCards);
        }
        Ask(MethodName.AnimDone);
    }

    private void ShowWinPopup()
    {
        var times = Machine.won / SelectedBet;
        Audio.PlayOnce(times >= GreatWin ? "sounds/win3" : times >= GoodWin ? "sounds/win2" : "sounds/win1");
        WinPopup.Tell(Machine.won, PopupSeconds);
    }
}
