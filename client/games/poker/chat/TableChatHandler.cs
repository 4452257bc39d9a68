using core.api;
using core.models;
using core.models.poker;
using core.state;

namespace client.games.poker.chat;

/// <summary>The chat of one table as coloured lines, for any view that shows it, and the way to write something there.</summary>
/// <example><code>feed.OnMessage += Add; feed.SubscribeToGame(table); text.Text = feed.GetHistory(); … feed.UnsubscribeFromGame();</code></example>
public sealed class TableChatHandler
{
    private readonly Subscriptions subscriptions = new();
    private GameCore? game;
    private string cachedHistory = "";

    /// <summary>Told each new line.</summary>
    public event Action<string>? OnMessage;

    /// <summary>Told whether the player may write, when that may have changed.</summary>
    public event Action<bool>? OnSendingAllowed;

    /// <summary>Told each new message as it came, after <see cref="OnMessage"/>.</summary>
    public event Action<TableChatMessage>? OnMessageRaw;

    /// <summary>Only those who sit at the table may write.</summary>
    public bool CanSendMessage => game is { self_sitting_here: true, self.kicked: false };

    public void SubscribeToGame(GameCore? game)
    {
        if (this.game != null) UnsubscribeFromGame();
        ArgumentNullException.ThrowIfNull(game);
        this.game = game;
        cachedHistory = string.Concat(game.chat_log.Select(entry => Transform(Read(entry)) + "\n"));
        subscriptions.Add(game, GameCoreCallbacks.ADD_CHAT_LOG, OnChatLog);
        subscriptions.Add(game, TexasHoldemCallbacks.PLAYER_KICKED, OnSeatChange);
        subscriptions.Add(game, GameCoreCallbacks.SAT_IN, OnSeatChange);
        subscriptions.Add(game, GameCoreCallbacks.SAT_OUT, OnSeatChange);
        OnSendingAllowed?.Invoke(CanSendMessage);
    }

    public void UnsubscribeFromGame()
    {
        if (game == null) throw new InvalidOperationException("No game to unsubscribe from!");
        subscriptions.Clear();
        game = null;
    }

    /// <summary>All lines so far.</summary>
    public string GetHistory() => game != null ? cachedHistory : throw NotBound();

    /// <summary>Sends what somebody typed. It comes back as a line like everybody else's.</summary>
    /// <param name="onLost">It won't come back; the player is told only when it may have been said all the same.</param>
    public void SendMessage(string text, Action<Refusal>? onLost = null)
    {
        if (game == null) throw NotBound();
        if (!CanSendMessage) throw new InvalidOperationException("Message sending not allowed!");
        if (text.Trim() is not { Length: > 0 } words) return;
        game.Ask(MethodName.Chat, [words], words: Requests.Silence, onRefusal: refusal =>
        {
            // The hand goes on meanwhile, so no box lies over it.
            if (refusal.Outcome == Outcome.Uncertain) Screens.Toast(Localized.Later("errors", "UNCERTAIN"));
            onLost?.Invoke(refusal);
        });
    }

    public void OnChatLog(Message message)
    {
        var line = Read(message.data);
        var text = Transform(line);
        cachedHistory += (cachedHistory.EndsWith('\n') ? "" : "\n") + text;
        OnMessage?.Invoke(text);
        OnMessageRaw?.Invoke(line);
    }

    public void OnSeatChange(Message message)
    {
        if (game is { self_chair: >= 0 and var own } && Values.Integer((message.data as CoreObject)?.Get("chair")) == own)
            OnSendingAllowed?.Invoke(CanSendMessage);
    }

    /// <summary>A message of the core with notices in the player's language.</summary>
    internal static TableChatMessage Read(object? entry)
    {
        var line = QuorraObj.From<TableChatMessage>(entry);
        if (line is { text: "CHAT_MUTED", keys: [var key, ..], values: [var value, ..] })
            line.text = Localized.Get("chat", "CHAT_MUTED", [key, value]);
        else if (line.text == "CHAT_MUTED_BY_ALL") line.text = Localized.Get("chat", "CHAT_MUTED_BY_ALL");
        return line;
    }

    // Names and words are the players' own: what looks like markup in them is shown as it stands.
    internal static string Transform(TableChatMessage line) =>
        line.who != "" && line.text.StartsWith(line.who + ": ", StringComparison.Ordinal)
            ? $"<color=#{GameManager.LOG_NAME_COLOR:x6}>{Markup.Plain(line.who)}: </color>"
                + $"<color=#{line.color:x6}>{Markup.Plain(line.text[(line.who.Length + 2)..])}</color>"
            : $"<color=#{line.color:x6}>{Markup.Plain(line.text)}</color>";

    private static InvalidOperationException NotBound() => new("TableChatHandler not initialized!");
}
