using core.models;
using core.models.poker;
using core.state.alerts;
using static core.messages.poker.Refusal;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The answers to opening a table, which come before the table is there.</summary>
internal static class Joining
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_CHOOSE_GAME_ACK", DELIMITED, ChooseGame },
        { "CA_MSG_CHOOSE_GAME_REJ", DELIMITED, message => Show(message, AlertID.HOLDEM_CHOOSE_GAME_REJ) },
        { "CA_MSG_CHOOSE_GAME_RANDOM_REJ", DELIMITED, message => Show(message, AlertID.HOLDEM_CHOOSE_GAME_REJ) },
        { "CA_MSG_CREATE_GAME_REJ", DELIMITED, message => Show(message, AlertID.HOLDEM_CREATE_GAME_REJ, CreateRefusals) },
    };

    private static readonly Dictionary<string, Figure[]> CreateRefusals = new()
    {
        ["SUBSCRIPTION_EXPIRED"] = [new("end_date", 3), new("now", 4)],
    };

    private static void ChooseGame(API api, InboundMessage message)
    {
        var table = new TexasHoldem { name_type = GameNameType.PrependLocale };
        foreach (var item in message.Fields)
            if (item.Split('=', 2) is [var key, var value]) Describe(table, key, value);
        if (string.IsNullOrEmpty(table.iname))
        {
            message.Dropped("names no table");
            return;
        }
        table.localized_name_key = table.kind_name_key;
        table.selected_background = TexasHoldem.default_background;
        table.is_attached = true;
        if (table.is_tournament) table.tour_manager = GameManager.getManagerFromIname(message.Sender());

        if (GameManager.getGameCoreByIname(table.iname) == null) GameManager.addGame(table);
        api.callMBatch([[MethodName.AttachView, new List<object?>(), table.iname], [MethodName.ChatEnable, new List<object?> { true }, table.iname]]);
    }

    private static void Describe(TexasHoldem table, string key, string value)
    {
        foreach (var row in TexasHoldem.data_translator)
            if (row.Text("from") == key)
                table.Set(row.Text("to")!,
                    row.Text("type") switch { "float" => Values.Number(value), "int" => Values.Integer(value) ?? 0, _ => value });
    }
}
