using core.api;
using core.models;
using core.models.players;
using core.state;

namespace client.games.casino;

// Bringing chips to a machine, at first and later.
public abstract partial class MachineWindow<TGame, TServer, TClient> : IChipTerms
{
    // The dialog's own step would round a modest amount down to nearly nothing.
    private const double LargestStep = 100;

    // Whoever brought chips with Enter and presses it again meanwhile wants the chips, not a round.
    private const double ArrivalSeconds = 1;

    /// <summary>Chips are added while the player sits out.</summary>
    protected void AddChips(Button by)
    {
        var machine = Machine;
        SitOut(isLast: false);

        // Nothing is lost with a wish that may not have got through, so it goes by itself again.
        void SitOut(bool isLast) => machine.Ask(MethodName.SitOut, by: by, words: refusal => !isLast && refusal.IsUnanswered ? "" : null,
            onRefusal: refusal =>
            {
                if (!isLast && refusal.IsUnanswered && IsLive && machine == Machine) SitOut(isLast: true);
            });
    }

    bool IChipTerms.Ask(GameCore game, Action<double> bring, Action decline)
    {
        start.Cancel();
        var machine = (TGame)game;
        var (least, most) = (machine.buyin_min, machine.buyin_max_possible);
        if (machine.self_chips > 0 && machine.buyin_max - machine.self_chips < Math.Max(least, 1))
        {
            WindowManager.Instance.MessageBox(Localized.Get("slot", "MACHINE_FULL"));
            return false;
        }
        Log.Plain($"calling buyin window: {least.MoneyFormat(false)} {most.MoneyFormat(false)} {machine.buyin_suggested.MoneyFormat(false)}");
        BuyInWindow.ShowWindow(least, most, machine.buyin_suggested, Math.Min(BuyInWindow.ComfortableBet(most), LargestStep), 0, "",
            bring, decline, machine);
        return true;
    }

    MethodName IChipTerms.Request(GameCore game)
    {
        // A machine that is described anew sits its player in again, also whoever was choosing more chips.
        if (!game.wants_chips) game.Send(MethodName.SitOut);
        return game.self_playerstate == PlayerState.SAT_OUT ? MethodName.ReBuy : MethodName.BuyIn;
    }

    void IChipTerms.Sent(GameCore game, MethodName request) => start.Complete(game);

    void IChipTerms.Arrived(GameCore game) => PlayButton.Renew(ArrivalSeconds);

    MethodName? IChipTerms.Decline(GameCore game)
    {
        var machine = (TGame)game;
        if (GameManager.getGameCoreByIname(machine.iname) == machine && machine.self_chips >= machine.SmallestBet)
        {
            start.Complete(machine);
            return machine.self_playerstate == PlayerState.SAT_OUT || machine.wants_chips ? MethodName.SitIn : null;
        }
        start.Cancel();
        GameManager.leaveChair(Requests.Api, machine);
        WindowManager.Instance.ThreadSafeCall(() =>
        {
            if (MachineWindow<TGame, TServer, TClient>.game == machine) WindowManager.Instance.CloseWindow(ID);
        });
        return null;
    }
}
