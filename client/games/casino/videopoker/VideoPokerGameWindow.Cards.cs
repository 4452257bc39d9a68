using client.social.achievements;
using core.api;
using core.models.casino;

namespace client.games.casino.videopoker;

// Holding and turning the cards, and the end of a hand.
public sealed partial class VideoPokerGameWindow
{
    private const float DelayBetweenCards = 0.2f, PopupSeconds = 1.5f, RewardDelay = 0.5f, Dimmed = 0.5f, DimSeconds = 0.8f;
    private const string HoldSound = "sounds/tick", CardSound = "sounds/flip";

    private Routine? delayedBonusRoutine;

    public void OnHoldClick(int idx)
    {
        Audio.PlayOnce(HoldSound);
        Machine.cards_held[idx] = !Machine.cards_held[idx];
        RenderState();
    }

    public void OnUpdateSelfCards(Message message)
    {
        RenderState();
        PayTable.UpdatePaytable(Machine);
        if (Machine.state == VideoPokerServerState.STATE_DEAL_ANIM) Run(AnimateCardsDeal());
        else if (Machine.state == VideoPokerServerState.STATE_CHANGE_ANIM) Run(AnimateCardsDone());
    }

    public void OnWinnings(Message message)
    {
        UpdateLabels();
        if (Machine.won > 0)
        {
            GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.VPOKER1);
            ShowWinPopup();
        }
        delayedBonusRoutine = Run(RestoreChestAndJackpot(Machine.won > 0));
        InGameMenu.instance?.UpdateLock();
        PayTable.UpdatePaytable(Machine);
        Send(MethodName.Done);
    }

    /// <summary>Answers in place of cards that would have turned for so long.</summary>
    [Given] public Steps DummyAnimWait(float time) => AskAfter(time, MethodName.AnimDone);

    /// <summary>Ends a hand after so long.</summary>
    [Given] public Steps DummyDoneWait(float time) => AskAfter(time, MethodName.Done);

    private Steps AskAfter(float time, MethodName request)
    {
        yield return Wait.Seconds(time);
        Send(request);
    }

    private Steps RestoreChestAndJackpot(bool delayed)
    {
        if (delayed) yield return Wait.Seconds(RewardDelay);
        ReleaseRewards();
    }

    // The model forgets a hand when the next round begins; it stays on the screen, dimmed, until the next deal.
    private void ShowCardStates()
    {
        var choosing = Machine.view_state == VideoPokerClientState.VIEW_STATE_HOLD;
        for (var i = 0; i < Cards.Length; i++) Cards[i].ShowState(Machine.cards_held[i], choosing);
        CardsParent.Alpha = choosing ? 1 : Dimmed;
        var winning = WinningCards();
        foreach (var (picture, shade, card) in CardSprites.Zip(shades, CardsOf(Machine)))
        {
            var isDim = IsBetting && !winning.Contains(card);
            picture.Fade(isDim ? Dimmed : 1, isDim ? DimSeconds : 0);
            shade.Show(isDim);
        }
    }

    // The cards that make the hand that was paid stay in the light: the wild ones, and then those of which there are most.
    private IEnumerable<int> WinningCards()
    {
        var hand = Machine.payout_table.ElementAtOrDefault(Machine.win_table_row)?.hand_rank.Split('_')[0];
        var count = hand switch { null => 0, "JACKS" or "TENS" => 2, "THREE" => 3, "TWO" or "FOUR" => 4, _ => VideoPoker.NUM_CARDS };
        var wild = VideoPokerVariant.Find(Machine.manager)?.Wild;
        return CardsOf(Machine).GroupBy(card => card & 0xF).OrderByDescending(alike => alike.Key == wild).ThenByDescending(alike => alike.Count())
            .ThenByDescending(alike => alike.Key).SelectMany(alike => alike).Take(count);
    }

    private void PutCards()
    {
        foreach (var (picture, card) in CardSprites.Zip(CardsOf(Machine))) PutCard(picture, card);
    }

    private Steps AnimateCardsDeal() => AnimateCards([.. Enumerable.Range(0, Cards.Length)]);

    private Steps AnimateCardsDone() => AnimateCards([.. Enumerable.Range(0, Cards.Length).Where(i => !Machine.cards_held[i])]);

    // The new cards lie face down, and turn over from left to right.
    private Steps AnimateCards(int[] places)
    {
        // A click between the draw and its answer may have held a card that the server has changed.
        for (var i = 0; i < Cards.Length; i++) PutCard(CardSprites[i], places.Contains(i) ? 0 : Machine.cards[i]);
        foreach (var i in places)
        {
            var flip = Run(AnimateSingleCard(CardSprites[i], i));
            yield return i == places[^1] ? flip : Wait.Seconds(DelayBetweenCards);
        }
        Send(MethodName.AnimDone);
    }

    private void ShowWinPopup()
    {
        Audio.PlayOnce(WinFigure.Of(Machine.won, SelectedBet));
        TellWin(Machine.won, PopupSeconds);
    }
}
