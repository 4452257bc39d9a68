using System.Globalization;
using core.models;

namespace client.games.poker.chat;

/// <summary>The log of one table, hand after hand, as coloured lines for any view that shows it.</summary>
public sealed class TableHistoryHandler
{
    private readonly Subscriptions subscriptions = new();
    private GameCore? game;
    private string cachedHistory = "";

    /// <summary>Told each new line.</summary>
    public event Action<string>? OnNewItem;

    public void SubscribeToGame(GameCore? game)
    {
        if (this.game != null) UnsubscribeFromGame();
        ArgumentNullException.ThrowIfNull(game);
        this.game = game;
        cachedHistory = string.Concat(game.game_log.Select(entry => Transform(entry) + "\n"));
        subscriptions.Add(game, GameCoreCallbacks.ADD_GAME_LOG, OnGameLog);
    }

    public void UnsubscribeFromGame()
    {
        if (game == null) throw new InvalidOperationException("No game to unsubscribe from!");
        subscriptions.Clear();
        game = null;
    }

    /// <summary>All lines so far.</summary>
    public string GetHistory() => game != null ? cachedHistory : throw new InvalidOperationException("TableHistoryHandler not initialized!");

    public void OnGameLog(Message message)
    {
        var line = Transform(message.data);
        cachedHistory += (cachedHistory.EndsWith('\n') ? "" : "\n") + line;
        OnNewItem?.Invoke(line);
    }

    // The players' names are among the values. Our own texts may carry markup, theirs are shown as they stand.
    private static string Transform(object? entry)
    {
        var line = QuorraObj.From<TableLog>(entry);
        var text = line switch
        {
            { is_localized: false } => Markup.Plain(Dated(line.text)),
            { keys: { } keys, values: { } values } => Localized.Get("gamelog", line.text, Named(keys, values)),
            _ => Localized.Get("gamelog", line.text),
        };
        return $"<color=#{line.color:x6}>{text}</color>";
    }

    // The core notes when a hand begins.
    private static string Dated(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? Localized.DateAndTime(date)
            : text;

    private static LParams Named(string[] keys, string[] values)
    {
        var named = new LParams();
        foreach (var (key, value) in keys.Zip(values)) named[key] = Markup.Plain(value);
        return named;
    }
}
