using core.api;
using core.models.players;
using core.models.poker;
using core.net;
using core.runtime;

namespace core.messages.poker;

/// <summary>
/// A message of a poker manager and the request interface to answer through. Pipe fields are read by position
/// (0 the manager, 1 the command, 2 the first value), JSON members by name.
/// </summary>
internal readonly record struct PokerMessage(API Api, InboundMessage Message)
{
    /// <summary>Who it is from: a table, a tournament or the manager itself, without the "@" of pipe text.</summary>
    public string Sender => (Message.manager ?? "").TrimStart('@');

    public string Command => Message.command ?? "";

    public Record Data => Message.Json;

    public bool Has(int item) => item < Message.Fields.Count;

    /// <summary>A field as it was sent; empty behind the last.</summary>
    public string Text(int item) => Message.Text(item);

    /// <summary>An integer; 0 when the field holds none.</summary>
    public int Integer(int item) => Message.Integer(item);

    /// <summary>An amount of chips. Without one the message is refused, before it has changed anything.</summary>
    public double Amount(int item) => Message.Amount(item);

    public static int Hex(object? text) => Reading.Hex(text);

    public static IEnumerable<int> Cards(Record record, string member) => record.Cards(member);

    /// <summary>The records of a list that each name a chair, with the player who sits there; empty chairs are passed over.</summary>
    public IEnumerable<(Record record, Player player)> Seats(string member, TexasHoldem table)
    {
        foreach (var record in Data.Records(member))
            if (PlayerAt(table, record.Integer("chair")) is { } player) yield return (record, player);
    }

    public Player? PlayerAt(TexasHoldem table, int? chair)
    {
        if (chair is { } at && table.players_chair_h.TryGetValue(at, out var player)) return player;
        Dropped("names an empty chair");
        return null;
    }

    /// <summary>Notes, once for each command, why a message was not followed.</summary>
    public void Dropped(string why) => CoreLog.WarningOnce($"{Command} {why}");
}
