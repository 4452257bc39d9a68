using core.api;

namespace client.shell;

/// <summary>
/// One request that waits for its answer, and ends once: with that, with a refusal, or without either.
/// </summary>
internal sealed class Question(
    MethodName method, Widget? by, Action<Message>? onAnswer, Action<Refusal>? onRefusal, Func<Refusal, string?>? words)
{
    // The second half of a double click is no second wish.
    private const float DoubleClick = 0.4f;

    // Of several things in one request, some may be done and others refused.
    private readonly bool mayHaveBoth = API.methods[method.getTag()].accept_both;

    private readonly double asked = Clock.Now;
    private Routine? patience;

    public bool IsOver { get; private set; }

    /// <summary>A control has asked, and not the game by itself.</summary>
    public bool IsWish => by != null;

    private static ConnectionManager Connection => ConnectionManager.Instance;

    public void Wait()
    {
        by?.BusyWith = this;
        patience = Connection.After(Requests.Timeout, () =>
        {
            // Whoever is finding the way back says what became of it.
            if (Connection.Status == ConnectionManager.ReconnectStatus.Idle) GiveUp(quietly: false);
        });
    }

    public void OnAnswer(Message message)
    {
        if (End() || mayHaveBoth) onAnswer?.Invoke(message);
    }

    public void OnReject(Message message) => Refuse(new Refusal(method, message), quietly: false);

    public void GiveUp(bool quietly) => Refuse(new Refusal(method, null), quietly);

    private void Refuse(Refusal refusal, bool quietly)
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
        if (by?.BusyWith == this) by.BusyWith = null;
    }
}
