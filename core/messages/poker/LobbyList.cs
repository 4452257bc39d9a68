using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The lobby's list of cash tables, and the details of the table looked at.</summary>
internal static class LobbyList
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_SUBSCRIBE_GAME_LIST_ACK", JSON, Subscribed },
        { "CA_MSG_UPDATE_GAME_LIST_ITEM", JSON, message => Change(message.Json, TexasHoldem.list.pushObj, TexasHoldem.list.updateObj) },
        { "CA_MSG_UPDATE_GAME_INFO", JSON, message => Change(message.Json, NewTable, info => TexasHoldem.list.updateInfoObj(info, true)) },
        { "CA_MSG_SUBSCRIBE_GAME_INFO_ACK", JSON, Details },
    };

    private static void Subscribed(InboundMessage message)
    {
        var data = message.Json;
        if (data["subscribed"] is not "1") return;
        var list = TexasHoldem.list;
        list.subscribed_to_mgr = message.Sender();
        list.clear();
        list.setKeys([.. data.List("game_list_header").Select(column => Values.Text(column) ?? "")]);
        list.setLocales();
        list.pushMany([.. data.List("game_list").OfType<IReadOnlyList<object?>>()]);
        GameManager.onListSubscribed(message.Sender());
    }

    private static void Change(Record data, Action<Record> add, Action<Record> update)
    {
        switch (data.Text("action"))
        {
            case "DELETE": TexasHoldem.list.remove(data.Text("iname", "")); break;
            case "NEW" when data.Nested("game_info") is { } info: add(info); break;
            case "UPDATE" when data.Nested("game_info") is { } info: update(info); break;
        }
    }

    private static void NewTable(Record info)
    {
        TexasHoldem.list.pushObj(info);
        TexasHoldem.list.updateInfoObj(info, false);
    }

    private static void Details(InboundMessage message)
    {
        // The answer was late, and the player has gone on to another list.
        if (message.Sender() != TexasHoldem.list.subscribed_to_mgr) return;
        if (message.Json["subscribed"] is "1" && message.Json.Nested("game_info") is { } info)
            TexasHoldem.list.updateInfoObj(info, true);
    }
}
