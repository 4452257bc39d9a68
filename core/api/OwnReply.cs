using core.models.players;

namespace core.api;

/// <summary>
/// Tells the answer to one request from others of its kind: the server sends some acknowledges to everybody at a table or to a friend, too,
/// some unasked, and several when more than one such request is under way.
/// </summary>
internal delegate Func<InboundMessage, bool> OwnReply(IReadOnlyList<object?> arguments, string manager);

/// <summary>
/// An answer is somebody else's only if it names another player, chair, table or thing. One that doesn't say whom or what it is about fits
/// whoever waits.
/// </summary>
internal static class OwnReplies
{
    /// <summary>At a table it begins with the id or the chair of whom it is about.</summary>
    public static readonly OwnReply OfSeat = static (_, manager) =>
    {
        var asked = Chair();
        // A chair may have been taken just before, and its number be known only now.
        return reply => Fits(reply.Field(2), Player.self.id) || reply.Field(2) == asked || reply.Field(2) == Chair();

        string? Chair() => Values.Text(GameManager.getGameCoreByIname(manager)?.self_chair);
    };

    /// <summary>A bet at a table: the positions follow the chair, each with its amount, and others may be told again with it.</summary>
    public static readonly OwnReply OfBet = static (arguments, manager) =>
    {
        var isOfSeat = OfSeat(arguments, manager);
        return reply => isOfSeat(reply)
            && (reply.Fields.Count <= 5 || reply.Fields.Where((_, at) => at >= 5 && at % 2 == 1).Contains(Values.Text(arguments[0])));
    };

    /// <summary>The table that has been opened says so itself, or is named.</summary>
    public static readonly OwnReply OfGame = static (arguments, _) => reply =>
    {
        var opened = reply.Fields.FirstOrDefault(static field => field.StartsWith("iname=", StringComparison.Ordinal))?[6..] ?? reply.manager;
        return !GameManager.isGame(opened) || GameManager.belongTogether(opened, Values.Text(arguments[0]));
    };

    /// <summary>A line, chips or a picture begin with whom they come from; only the writer hears who shuts a line out.</summary>
    public static readonly OwnReply OfSelf = static (_, _) => static reply =>
        Fits(reply.Field(2), Player.self.id) || reply.command!.Contains("_MUTED", StringComparison.Ordinal);

    /// <summary>The same, and a later field names who gets them.</summary>
    public static OwnReply To(int receiver) => (arguments, manager) =>
        reply => OfSelf(arguments, manager)(reply) && Fits(reply.Field(receiver), arguments[0]);

    /// <summary>A field repeats one of the arguments.</summary>
    public static OwnReply Repeats(int field, int argument = 0) => (arguments, _) => reply => Fits(reply.Field(field), arguments[argument]);

    /// <summary>The same in an object.</summary>
    public static OwnReply Repeats(string key) => (arguments, _) => reply => Fits(reply.Json.Text(key), arguments[0]);

    /// <summary>A gift at a table: the chair that it belongs to, and which one it is.</summary>
    public static OwnReply OfGift(string chair, string gift) => (arguments, _) =>
    {
        var self = GameManager.getGameCoreByIname(Values.Text(arguments[0]))?.self_chair;
        return reply => Fits(reply.Json.Text("iname"), arguments[0]) && Fits(reply.Json.Text(chair), self)
            && Fits(reply.Json.Nested("my_gift")?.Text(gift), arguments[1]);
    };

    private static bool Fits(string? told, object? own) => told == null || told == Values.Text(own);
}
