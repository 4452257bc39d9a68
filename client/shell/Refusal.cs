using core.api;
using core.net;

namespace client.shell;

/// <summary>What is known of a request that the server hasn't confirmed.</summary>
public enum Outcome
{
    /// <summary>The server has refused it, or it was a mere question.</summary>
    Refused,

    /// <summary>Its answer was lost, and the state of things shows that nothing was done.</summary>
    Undone,

    /// <summary>Its answer was lost, and nothing shows whether it was done.</summary>
    Uncertain,
}

/// <summary>Why the server did not do what it was asked for, or may not have done it.</summary>
/// <param name="Reply">Null when none came.</param>
public sealed record Refusal(MethodName Method, Message? Reply)
{
    public Outcome Outcome { get; init; }

    public bool IsUnanswered => Reply == null;

    public InboundMessage? Answer => Reply?.data as InboundMessage;

    /// <summary>The server's own word, such as "BALANCE"; a number may stand before it.</summary>
    public string Reason => Outcome switch
    {
        Outcome.Undone => "UNDONE",
        Outcome.Uncertain => "UNCERTAIN",
        _ => IsUnanswered ? "NO_ANSWER" : Answer!.Fields.Skip(2).FirstOrDefault(IsWord) ?? "",
    };

    /// <summary>
    /// What the texts have for this refusal, for its reason, or for any. Nothing
    /// when an alert has told the player already.
    /// </summary>
    public string Words
    {
        get
        {
            if (Answer is { IsTold: true }) return "";
            var general = Answer == null
                ? Localized.Get("errors", Outcome == Outcome.Refused ? "REQUEST_PROCESS_ERROR" : Reason)
                : Localized.GetIfExists("errors", "REJ_" + Reason, Localized.Get("errors", "REJ"));
            return Localized.GetIfExists("errors", $"{API.methods[Method.getTag()].msg_rej}_{Reason}", general);
        }
    }

    private static bool IsWord(string text) =>
        text.Length > 1 && text.All(letter => letter is '_' or >= 'A' and <= 'Z');
}
