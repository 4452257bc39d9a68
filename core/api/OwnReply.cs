using core.models.players;

namespace core.api;

/// <summary>
/// Tells the answer to one request from others of its kind: the server sends some acknowledges to everybody at a table or to a friend, too,
/// some unasked, and several when more than one such request is under way.
/// </summary>
internal delegate Func<InboundMessage, bool> OwnReply(IReadOnlyList<object?> arguments, string manager);

/// <summary>What own answers are known by. One that doesn't say whom or what it is about fits whoever waits.</summary>
internal static class OwnReplies
{
    /// <summary>At a table it begins with the id or the chair of whom it is about.</summary>
    public static readonly OwnReply OfSeat = static (_, manager) =>
    {
        string?[] self = [null, Player.self.id, Values.Text(GameManager.getGameCoreByIname(manager)?.self_chair)];
        return reply => self.Contains(reply.Field(2));
    };

    /// <summary>A line, chips or a picture begin with whom they come from.</summary>
    public static readonly OwnReply OfSelf = static (_, _) => static reply => Fits(reply.Field(2), Player.self.id);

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
