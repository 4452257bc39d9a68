using client.games.poker.seats;
using core.models.poker;

namespace client.games.poker.motion;

/// <summary>Chips on their way: the bets of a round into the pot, and the pot to its winners.</summary>
public sealed class PotChips(PokerGameWindow window) : Component
{
    private const float CollectTime = 0.35f, PayTime = 0.6f, EffectTime = 0.5f, WinTime = 1.5f;

    /// <summary>
    /// Bets that are still seen before the players slide into the pot: when the round is over, or when the table has gathered them.
    /// </summary>
    public void Gather(TexasHoldem table, bool isRoundOver = false)
    {
        var any = false;
        foreach (var player in table.players)
        {
            if (player.chair < 0 || (player.bet > 0 && !isRoundOver)) continue;
            if (window.Seats.Of(player.chair) is not { ShownBet: > 0 } seat) continue;
            Run(CollectFrom(seat));
            seat.Show(player, table);
            any = true;
        }
        if (any) window.Audio.PlayOnce(window.ChipsSound);
    }

    public Routine Pay(PokerPlayerComponent seat, double won) => Run(PayOut(seat, won));

    private Steps CollectFrom(PokerPlayerComponent seat)
    {
        var chips = window.Flights.New(window.Flights.BetPrefab);
        var from = seat.ActionImage;
        yield return Wait.For(Flights.Move(chips, CollectTime,
            part => Vector3.Lerp(from.WorldPosition, window.Pot.WorldPosition, part)));
        window.Flights.Drop(chips);
    }

    private Steps PayOut(PokerPlayerComponent seat, double won)
    {
        var chips = window.Flights.New(window.Flights.WinningsPrefab);
        chips.Below<Label>()!.Text = won.Short();
        seat.actionState = PokerActionState.NONE;
        window.Audio.PlayOnce(window.ChipsSound);
        var to = seat.ActionText.Node.Parent!;
        yield return Wait.For(Flights.Move(chips, PayTime,
            part => Vector3.Lerp(window.Pot.WorldPosition, to.WorldPosition, part)));
        yield return Wait.EndOfFrame;
        if (chips.Exists()) chips.Get<Animator>()!.Trigger("PlayEffect");
        yield return Wait.Seconds(EffectTime);
        window.Flights.Drop(chips);
        seat.ActionText.Text = won.Short();
        seat.actionState = PokerActionState.WIN;
        yield return Wait.Seconds(WinTime);
    }
}
