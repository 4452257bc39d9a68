using core.api;

namespace client.shell;

/// <summary>
/// One request that waits for its answer, and ends once: with that, with a refusal, or without either. What was to change
/// something ends only when the game knows whether it did.
/// </summary>
/// <param name="trace">None for a mere question, which can be asked again without harm.</param>
internal sealed class Question(
    MethodName method, Widget? by, Action<Message>? onAnswer, Action<Refusal>? onRefusal, Func<Refusal, string?>? words, Trace? trace)
{
    // The second half of a double click is no second wish.
    private const float DoubleClick = 0.4f;

    // Of several things in one request, some may be done and others refused.
    private readonly bool mayHaveBoth = API.methods[method.getTag()].accept_both;

    private readonly double asked = Clock.Now;
    private readonly List<Widget> busy = [];
    private Routine? patience;

    /// <summary>What it asks for, as far as a second request for it would be one too many.</summary>
    public string Wish { get; init; } = "";

    public bool IsOver { get; private set; }

    /// <summary>The answer won't come any more, and the server may have done what it was asked for all the same.</summary>
    public bool IsLost { get => field && !IsOver; private set; }

    private static ConnectionManager Connection => ConnectionManager.Instance;

    public void Wait()
    {
        if (by != null) Occupy(by);
        patience = Connection.After(Requests.Timeout, () =>
        {
            // Whoever is finding the way back says what became of it.
            if (Connection.Status != ConnectionManager.ReconnectStatus.Idle) return;
            LoseAnswer();
            if (IsLost) Connection.CatchUp();
        });
    }

    /// <summary>Keeps a control from asking again.</summary>
    public void Occupy(Widget control)
    {
        control.BusyWith = this;
        busy.Add(control);
    }

    public void OnAnswer(Message message)
    {
        if (End() || mayHaveBoth) onAnswer?.Invoke(message);
    }

    public void OnReject(Message message) => Refuse(new Refusal(method, message));

    /// <summary>Nobody is there any more who would want to know.</summary>
    public void GiveUp() => Refuse(new Refusal(method, null), quietly: true);

    /// <summary>The answer won't come. A mere question ends here: what a window has asked by itself it asks again.</summary>
    /// <param name="isAway">It was lost with the connection.</param>
    public void LoseAnswer(bool isAway = false)
    {
        if (IsOver) return;
        if (trace == null) Refuse(new Refusal(method, null), quietly: isAway && by == null);
        else IsLost = true;
        // Whoever looks what became of it ends the wait.
        patience?.Stop();
    }

    /// <summary>Says what came of it, as far as that can be found out.</summary>
    public void Settle() => trace!(Settle);

    private void Settle(bool? isDone)
    {
        // Lost once more, it is looked for once more when the connection has returned.
        if (IsOver || (isDone == null && Connection.Status != ConnectionManager.ReconnectStatus.Idle)) return;
        Log.Warning($"The answer to {method} was lost; done: {isDone?.ToString() ?? "nobody knows"}");
        if (isDone == true) OnAnswer(new Message(this, API.methods[method.getTag()].msg_ack, null));
        else Refuse(new Refusal(method, null) { Outcome = isDone == false ? Outcome.Undone : Outcome.Uncertain });
    }

    private void Refuse(Refusal refusal, bool quietly = false)
    {
        if (!End() && (refusal.IsUnanswered || !mayHaveBoth)) return;
        Log.Warning($"{method} came to nothing: {refusal.Reason}");
        onRefusal?.Invoke(refusal);
        if (!quietly && (words?.Invoke(refusal) ?? refusal.Words) is { Length: > 0 } text)
            Screens.MessageBox(text);
    }

    private bool End()
    {
        if (IsOver) return false;
        IsOver = true;
        patience?.Stop();
        var left = DoubleClick - (float)(Clock.Now - asked);
        if (by != null && left > 0) Connection.After(left, Free);
        else Free();
        return true;
    }

    private void Free()
    {
        foreach (var control in busy.Where(control => control.BusyWith == this)) control.BusyWith = null;
    }
}
