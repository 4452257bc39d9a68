using core.api;
using core.models.players;
using core.state;

namespace client.games.casino;

// Bringing chips to a machine, at first and later.
public abstract partial class MachineWindow<TGame, TServer, TClient>
{
    private const double AnswerSeconds = 5;

    // The dialog's own step would round a modest amount down to nearly nothing.
    private const double LargestStep = 100;

    // Whoever brought chips with Enter and presses it again meanwhile wants the chips, not a round.
    private const double ArrivalSeconds = 1;

    // The dialog has closed, and the server's answer is still on its way: the machine only seems to want chips.
    private (TGame Machine, double At)? answered;

    private Routine? lastLook;

    // The machine for which the dialog is open.
    private TGame? asking;

    /// <summary>The server says how much the player may bring.</summary>
    public void OnBuyInRange(Message message) => AskForChips((TGame)message.emitter);

    /// <summary>The machine plays no round before it has got chips, or the player has declined.</summary>
    protected abstract bool WantsChips(TGame machine);

    /// <summary>It has had chips before.</summary>
    protected abstract bool IsRebuying(TGame machine);

    /// <summary>Opens the dialog if the machine on the screen has come to want chips. That ends the window's routines.</summary>
    protected void OfferChips()
    {
        if (WantsChips(Machine))
        {
            AskForChips(Machine);
            return;
        }
        if (answered != null) PlayButton.Renew(ArrivalSeconds);
        answered = null;
    }

    /// <summary>Chips are added while the player sits out.</summary>
    protected void AddChips(Button by)
    {
        var machine = Machine;
        if (WantsChips(machine)) AskForChips(machine);
        else SitOut(isLast: false);

        // Nothing is lost with a wish that didn't get through, so it goes by itself again.
        void SitOut(bool isLast) => machine.Ask(MethodName.SitOut, by: by,
            words: refusal => !isLast && refusal.Outcome == Outcome.Undone ? "" : null,
            onRefusal: refusal =>
            {
                if (!isLast && refusal.Outcome == Outcome.Undone && IsLive && machine == Machine) SitOut(isLast: true);
            });
    }

    // The chips may have run out while another window was in front.
    private void AskAgainForChips()
    {
        var isAnswered = answered?.Machine == Machine && Clock.Now - answered.Value.At < AnswerSeconds;
        if (!isAnswered && WantsChips(Machine)) After(0, OfferChips);
    }

    private void AskForChips(TGame machine)
    {
        // The answer that brought them may have been lost with the connection. The machine's new state asks again.
        if (machine.game_state_outdated || ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle) return;
        // The round that took the last chips must be seen.
        if (machine == shown && IsLive && HoldsNotices)
        {
            if (lastLook is not { IsRunning: true })
                lastLook = WindowManager.Instance.WaitFor(() => !IsLive || !HoldsNotices, () =>
                {
                    // A window that is opened again asks by itself.
                    if (IsLive && machine == shown) AskForChips(machine);
                });
            return;
        }
        if (!machine.buyin_received || !machine.self_sitting_here || machine.quit_requested) return;
        if (WindowManager.Instance.CurrentWindow?.ID == WindowID.BuyIn)
        {
            // Whoever has turned to another game meanwhile chooses the chips for that one.
            if (asking != machine && start.startingGame == machine.manager) Decline(machine);
            return;
        }
        var (least, most) = (machine.buyin_min, machine.buyin_max_possible);
        if (machine.self_chips > 0 && machine.buyin_max - machine.self_chips < Math.Max(least, 1))
        {
            Decline(machine);
            WindowManager.Instance.MessageBox(Localized.Get("slot", "MACHINE_FULL"));
            return;
        }
        Log.Plain($"calling buyin window: {least.MoneyFormat(false)} {most.MoneyFormat(false)} {machine.buyin_suggested.MoneyFormat(false)}");
        var step = Math.Min(BuyInWindow.ComfortableBet(most), LargestStep);
        asking = machine;
        BuyInWindow.ShowWindow(least, most, machine.buyin_suggested, step, 0, "",
            amount => Bring(machine, amount), () => Decline(machine), machine);
    }

    private void Answered(TGame machine)
    {
        answered = (machine, Clock.Now);
        if (asking == machine) asking = null;
    }

    private void Bring(TGame machine, double amount)
    {
        Answered(machine);
        var request = machine.self_playerstate == PlayerState.SAT_OUT ? MethodName.ReBuy : MethodName.BuyIn;
        BuyInWindow.Bring(machine, request, amount, onRefusal: () =>
        {
            answered = null;
            if (IsLive && machine == Machine) OfferChips();
        }, mayPlay: () => !WantsChips(machine));
        start.Complete(machine);
    }

    private void Decline(TGame machine)
    {
        Answered(machine);
        if (GameManager.getGameCoreByIname(machine.iname) == machine && machine.self_chips >= machine.SmallestBet)
        {
            if (machine.self_playerstate == PlayerState.SAT_OUT || IsRebuying(machine)) machine.Send(MethodName.SitIn);
            start.Complete(machine);
            return;
        }
        start.Cancel();
        machine.quit_requested = true;
        machine.Send(MethodName.LeaveChair);
        WindowManager.Instance.ThreadSafeCall(() =>
        {
            if (game == machine) WindowManager.Instance.CloseWindow(ID);
        });
    }
}
