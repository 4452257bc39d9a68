/*
 * Sends a table's events to its listeners, keeps its game log and chat log, and describes the
 * table as text. The on... methods build a small record, or none, and dispatch it with the table
 * as emitter, mostly through Raise(). Both logs share Log(), which stores the line, trims the list
 * and then announces the line. For a description, toDynamic() collects fields by name through
 * Dump(), and ToString() adds the players and writes JSON.
 */
using core.models.players;
using core.state.alerts;

namespace core.models;

// What a table announces, its two logs, and its description for logs of our own.
public partial class GameCore
{
    /// <summary>
    /// Packed as red, green and blue: 0xFC is 252 red, and 0x3E is 62 for both green and blue.
    /// </summary>
    private const uint NoticeColor = 0xFC3E3E;

    /// <summary>
    /// Members are looked up by these strings through Get, so the compiler won't notice when one is
    /// renamed; the name must be changed here too.
    /// </summary>
    private static readonly string[] Dumped =
    [
        "iname", "manager", "localized_name_key", "name_type", "icon", "players", "state_seq", "self", "skin_type", "round_id", "prev_round_id",
        "selected_background", "invite_lock", "jackpot_group", "chat_enabled", "buyin_min", "buyin_max",
    ];

    public void addGameLog(LogEntry entry) => Log(game_log, entry, GameCoreCallbacks.ADD_GAME_LOG);

    public void addChatLog(LogEntry entry) => Log(chat_log, entry, GameCoreCallbacks.ADD_CHAT_LOG);

    public void onChairChosen(int chair) => Raise(GameCoreCallbacks.CHAIR_CHOSEN, "chair", chair);

    public virtual void onChairLeft(int chair) => Raise(GameCoreCallbacks.CHAIR_LEFT, "chair", chair);

    public virtual void onGameState() => Raise(GameCoreCallbacks.GAME_STATE);

    public void onBuyinClose() => Raise(GameCoreCallbacks.BUYIN_WIN_CLOSE);

    public void onUpdateChips() => Raise(GameCoreCallbacks.UPDATE_CHIPS);

    public virtual void onUpdateSelfChips() => Raise(GameCoreCallbacks.UPDATE_SELF_CHIPS);

    public void onRebuy(int chair) => Raise(GameCoreCallbacks.REBUY, "chair", chair);

    public void onSatIn(int chair) => Raise(GameCoreCallbacks.SAT_IN, "chair", chair);

    public virtual void onSatOut(int chair) => Raise(GameCoreCallbacks.SAT_OUT, "chair", chair);

    public void onNewRound() => Raise(GameCoreCallbacks.NEW_ROUND);

    public void onBuyinRange() => Raise(GameCoreCallbacks.BUYIN_RANGE);

    public void onUpdateSubscriptions() => Raise(GameCoreCallbacks.UPDATE_SUBSCRIPTIONS);

    /// <summary>Announces a gift at the table, then to the whole client.</summary>
    public void onBuyGift(Gift gift)
    {
        Raise(GameCoreCallbacks.BUY_GIFT, "gift", gift);
        Global.onNotification(NotificationType.GIFT_RECEIVED, new Record { ["gift"] = gift });
    }

    /// <summary>
    /// The chair must be taken, because getPlayerByChair throws for an empty one. The gift is read
    /// from the player at this moment, so it has to be set before the call.
    /// </summary>
    public void onSetGift(int chair) =>
        Callback.dispatch(this, GameCoreCallbacks.SET_GIFT, new Record { ["gift"] = getPlayerByChair(chair).gift, ["chair"] = chair });

    /// <summary>The player was moved to another table; it had that name before.</summary>
    public void onGameNameChange(string old_iname, string old_name) =>
        Callback.dispatch(this, GameCoreCallbacks.GAME_NAME_CHANGE, new Record { ["old_iname"] = old_iname, ["old_name"] = old_name });

    /// <summary>Notes in the chat, once for each player, that they have muted the account.</summary>
    public void onChatMuted(string id, string name)
    {
        // The id stays in chat_muted_by, so a second call for the same player adds no line.
        if (chat_muted_by.Contains(id)) return;
        chat_muted_by.Add(id);
        addChatLog(new LogEntry
        {
            who = name,
            who_id = id,
            text = "CHAT_MUTED",
            is_localized = true,
            keys = ["name"],
            values = [name],
            color = NoticeColor,
        });
    }

    /// <summary>
    /// Unlike onChatMuted, this keeps no record of earlier calls, so each call adds a line.
    /// </summary>
    public void onChatMutedAll() =>
        addChatLog(new LogEntry { text = "CHAT_MUTED_BY_ALL", is_localized = true, color = NoticeColor });

    /// <summary>Everything about the table as texts, for logs.</summary>
    public virtual Record toDynamic()
    {
        var dump = new Record();
        Dump(dump, Dumped);
        dump["num_players"] = Values.Text(num_players);
        // The display name is put in as it is, so it can be a real null, whereas Dump writes the
        // text "null".
        dump["name"] = name;
        return dump;
    }

    /// <inheritdoc cref="ToString"/>
    [Given] public string toString() => ToString();

    /// <summary>The table and its players as JSON.</summary>
    public override string ToString()
    {
        var dump = toDynamic();
        // Replaces the plain text that Dump stored under "players" with one record for each
        // player.
        dump["players"] = players.ConvertAll(player => player.toDynamic());
        return dump.ToJson();
    }

    protected void Dump(Record into, IEnumerable<string> fields)
    {
        // Null becomes the text "null", so every listed field shows up in the dump.
        foreach (var field in fields) into[field] = Values.Text(Get(field)) ?? "null";
    }

    private void Log(List<LogEntry> log, LogEntry entry, GameCoreCallbacks type)
    {
        log.Add(entry);
        // One line is added per call, so removing one is enough: the 101st line pushes out the
        // oldest and 100 remain. Listeners are told after that and see the trimmed list.
        if (log.Count > MAX_LOG_ENTRIES) log.RemoveAt(0);
        Callback.dispatch(this, type, entry);
    }

    private void Raise(GameCoreCallbacks type) => Callback.dispatch(this, type, null);

    /// <summary>
    /// Makes a record with a single field; events that carry two build their own.
    /// </summary>
    private void Raise(GameCoreCallbacks type, string field, object? value) =>
        Callback.dispatch(this, type, new Record { [field] = value });
}
