using client.games.poker.motion;
using client.games.poker.seats;
using core.api;
using core.models.poker;

namespace client.games.poker;

// What others ask of the table window, though a part of it does the work.
public sealed partial class PokerGameWindow
{
    /// <summary>Seats are turned by this, so that the player's own is always the one in the middle below.</summary>
    [Given] public int playerChairOffset => Seats.Offset;

    /// <summary>
    /// Tells the server that a stage of the hand has been shown; nothing when the table has been left meanwhile. What is cut
    /// short is never reported: the server waits only so long.
    /// </summary>
    public static void SendAnimDone(TexasHoldem table, int seq) => table.Send(MethodName.AnimDone, seq);

    [Given] public PokerPlayerComponent GetPlayerObject(int chair) => Seats.Of(chair);

    [Given] public PokerPlayerComponent? GetPlayerObject(string id) => Seats.Of(id);

    [Given] public int ApplyPlayerOffset(int chair) => Seats.PlaceOf(chair);

    public void StopTimers(bool force) => Seats.StopTimers(game, force);

    [Given]
    public void AnimateCard(Node card, Node from, Node to,
        float scaleFrom, float scaleTo, float duration, int flipTo, bool fade, bool z180) =>
        Flights.Send(card, new CardFlight(from, to, duration)
        {
            ScaleFrom = scaleFrom,
            ScaleTo = scaleTo,
            TurnTo = flipTo,
            Fades = fade,
            IsUpended = z180,
        });

    [Given] public bool ShouldFlip(Node card, float dotStart) => Flights.HasTurned(card, dotStart);

    [Given] public Steps AnimDealFlop() => LooseBoard.Deal(this, game, 0, 3);

    [Given] public Steps AnimDealTurn() => LooseBoard.Deal(this, game, 3, 1);

    [Given] public Steps AnimDealRiver() => LooseBoard.Deal(this, game, 4, 1);

    [Given]
    public Steps AnimBets()
    {
        yield return Wait.Frame;
    }

    public void ShowKickPanel()
    {
        HideMenu();
        KickPanel.Open();
    }

    public void HideKickPanel()
    {
        KickPanel.Node.Active = false;
        ShowMenu();
    }

    public void KickTimeIncrease() => KickPanel.ChangeTime(1);

    public void KickTimeDecrease() => KickPanel.ChangeTime(-1);

    [Given] public void KickPlayer(int chair) => KickPanel.Kick(chair);

    public void ApplyBackgroundImage() => ScaleableBackground.Node.Get<TableBackdrop>()!.Choose(game);
}
