using core.api;

namespace client.shell;

/// <summary>How the game asks the server for something.</summary>
/// <example><code>Requests.Ask(MethodName.SearchPlayer, [name], by: SearchButton, onAnswer: ShowPlayers);</code></example>
public static class Requests
{
    /// <summary>Seconds after which nobody waits for an answer any more.</summary>
    public const float Timeout = 10;

    /// <summary>For a refusal that nobody needs to hear of, or that the asker tells in another way.</summary>
    public static readonly Func<Refusal, string?> Silence = _ => "";

    /// <summary>For the core's own operations, which send by themselves.</summary>
    public static API Api => ConnectionManager.Instance.Protocol.api;

    /// <summary>Answers were lost, and what became of their requests is still looked for.</summary>
    internal static bool AreLost => Open.Exists(static question => question.IsLost);

    private static List<Question> Open => App.Current.Part<OpenQuestions>().All;

    /// <summary>
    /// Asks for something and waits. One of the two callbacks runs, whatever happens. Neither does when nothing is asked, because
    /// <paramref name="by"/> waits already; both may for a receipt of several purchases. Where the answer is lost, the game first asks
    /// how things stand: what was done counts as answered, and what wasn't, or may not have been, as refused. The player is told why.
    /// </summary>
    /// <param name="manager">The table's instance name, for what is asked at a table.</param>
    /// <param name="by">The control that asks: until the answer neither it nor another one can ask for the same again.</param>
    /// <param name="onAnswer">Its message carries no data when the answer was lost.</param>
    /// <param name="onRefusal">Puts back what was changed in advance; the player is told afterwards.</param>
    /// <param name="words">Better words for a refusal than the general ones; null
    /// leaves it to those, and an empty text says nothing.</param>
    /// <param name="isDone">For what only the asker can see: that the server has done it after all. Not seeing it proves nothing.</param>
    public static void Ask(MethodName method, IReadOnlyList<object?>? parameters = null,
        string? manager = null, Widget? by = null,
        Action<Message>? onAnswer = null, Action<Refusal>? onRefusal = null, Func<Refusal, string?>? words = null,
        Func<bool>? isDone = null)
    {
        if (by != null && (by.BusyWith != null || Resume(by, method, parameters, manager))) return;
        if (API.methods[method.getTag()].msg_ack == null)
            throw new ArgumentException($"Nobody answers {method}: it is only sent");
        var trace = isDone != null ? Traces.Repeated(isDone) : Traces.Of(method, parameters ?? [], manager);
        var question = new Question(method, by, onAnswer, onRefusal, words, trace) { Wish = WishOf(method, parameters, manager) };
        Api.callM(method, parameters, manager, question.OnAnswer, question.OnReject, (uint)Timeout);
        Open.RemoveAll(other => other.IsOver);
        Open.Add(question);
        question.Wait();
    }

    /// <summary>
    /// What was asked for goes on when its window is left. Back there, the control that asks for it is busy with it again; false when
    /// nothing of the kind is under way.
    /// </summary>
    /// <param name="parameters">Only the texts count: whom or what it is about, not how much.</param>
    public static bool Resume(Widget by, MethodName method, IReadOnlyList<object?>? parameters = null, string? manager = null)
    {
        var wish = WishOf(method, parameters, manager);
        if (Open.Find(question => !question.IsOver && question.Wish == wish) is not { } running) return false;
        running.Occupy(by);
        return true;
    }

    /// <summary>
    /// Asks for what the core has prepared: method, parameters, manager, and what to do when it was done and when it
    /// wasn't.
    /// </summary>
    public static void Ask(IReadOnlyList<object?> prepared, Func<Refusal, string?>? words = null)
    {
        var (done, undo) = ((Action<Message>)prepared[3]!, (Action<Message>)prepared[4]!);
        try
        {
            Ask((MethodName)prepared[0]!, (IReadOnlyList<object?>)prepared[1]!, (string?)prepared[2], onAnswer: done, words: words,
                onRefusal: refusal => undo(refusal.Reply!));
        }
        catch
        {
            undo(null!);
            throw;
        }
    }

    /// <summary>
    /// For what nobody waits for: a notice, or a question whose answer changes the
    /// models, which tell the views.
    /// </summary>
    public static void Send(MethodName method, IReadOnlyList<object?>? parameters = null,
        string? manager = null) =>
        Api.callM(method, parameters, manager);

    /// <summary>Nobody is there any more who would want to know what comes of these.</summary>
    internal static void GiveUp()
    {
        var unanswered = Open.ToArray();
        Open.Clear();
        foreach (var question in unanswered) question.GiveUp();
    }

    /// <summary>The connection on which these were asked is gone, and with it the answers.</summary>
    internal static void LoseAnswers()
    {
        foreach (var question in Open.ToArray()) question.LoseAnswer(isAway: true);
    }

    /// <summary>Finds out what came of the requests whose answers were lost, and says so.</summary>
    internal static void SettleLost()
    {
        foreach (var question in Open.Where(question => question.IsLost).ToArray()) question.Settle();
    }

    /// <summary>How many characters a request takes in one of its parameters.</summary>
    public static int MaxLength(this MethodName method, string parameter)
    {
        API.init();
        return (int)API.methods[method.getTag()].@params.First(known => known.options.name == parameter).options.max!;
    }

    /// <summary>The player whom an event is about, or whose friend request it carries.</summary>
    public static string PlayerId(this Message message)
    {
        var payload = message.data as CoreObject;
        return (payload?.Get("request") as CoreObject ?? payload)?.Get("id") as string ?? "";
    }

    private static string WishOf(MethodName method, IReadOnlyList<object?>? parameters, string? manager) =>
        string.Join('|', [method.getTag(), manager, .. (parameters ?? []).Where(static value => value is string or bool)]);

    private sealed class OpenQuestions
    {
        public readonly List<Question> All = [];
    }
}
