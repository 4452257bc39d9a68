using client.shell.records;
using client.shell.records.alerts;
using client.shell.records.lobby;
using client.shell.records.players;
using client.shell.records.shop;
using client.shell.records.tables;
using client.shell.records.tours;
using client.shell.records.wire;
using core.models.account;
using core.models.lobby;
using core.models.players;
using core.models.profiles;
using core.net;
using core.state;
using core.state.alerts;
using core.state.catalogue;
using core.state.shop;
using core.tours;
using CoreLogEntry = core.models.LogEntry;

namespace tests.client.shell;

public class RecordTests
{
    [Fact]
    public void A_record_takes_what_the_source_has_and_keeps_the_rest()
    {
        var item = Filled<BonusShopStockObj>(new Record
        {
            ["price"] = 12.9,
            ["count"] = -12.9,
            ["name"] = null,
            ["tags"] = new List<object?> { "a", null }
        });
        Assert.Equal((12, -12, ""), (item.price, item.count, item.name));
        Assert.Equal("a,", string.Join(",", item.tags!));
        Assert.Equal(uint.MaxValue, Filled<TableChatMessage>(new Record { ["color"] = -1.0 }).color);

        var tour = Filled<TourListItemObj>(new Record
        {
            ["state"] = HoldemTourState.PLAYING,
            ["registered_players_n"] = 50,
            ["fallout_players_n"] = 12,
            ["special_prizes"] = new Dictionary<string, Record> { ["1"] = new() { ["click_url"] = "here" }, ["2"] = [] },
        });
        Assert.Equal((38, "here", 2), (tour.TotalPlayers(), tour.special_prizes!["1"].click_url, tour.special_prizes.Count));
        Assert.Null(tour.winners);
        Assert.Throws<InvalidCastException>(() => Filled<BonusShopStockObj>(new Record { ["price"] = "12" }));
    }

    [Fact]
    public void A_message_of_the_server_is_read_field_by_field()
    {
        var message = new GameServerMessage();
        message.Initialize(InboundMessage.Read("1", "@social|CA_MSG_X|a|2"u8.ToArray()));
        Assert.Equal(("social", "CA_MSG_X"), (message.manager, message.command));
        Assert.Equal(["a", "2"], message.data.Skip(2).Select(field => field.data));
    }

    [Fact]
    public void An_alert_brings_its_values_and_buttons()
    {
        CoreState.Reset();
        AlertDataObj? alert = null;
        Callback.subscribe(typeof(Alert), AlertCallbacks.ALERT, message => alert = Filled<AlertDataObj>(message.data));
        Alert.basicAlert(AlertID.PLAYER_KICKED, new Record { ["reason"] = "x" }, AlertIconType.ERROR);
        CoreState.Reset();
        Assert.Equal((AlertID.PLAYER_KICKED, AlertIconType.ERROR, "x", AlertButtonType.OK),
            (alert!.id, alert.title, alert.text_values!["reason"], alert.buttons!.Single().type));
    }

    /// <summary>
    /// Each record beside the core's object that it is made from: no field may
    /// refuse what the other one holds.
    /// </summary>
    [Theory]
    [InlineData(typeof(LocaleObj), typeof(LocaleReference))]
    [InlineData(typeof(ChatMessage), typeof(PrivateChat))]
    [InlineData(typeof(TableChatMessage), typeof(CoreLogEntry))]
    [InlineData(typeof(TableLog), typeof(CoreLogEntry))]
    [InlineData(typeof(ExtInfo), typeof(TableInfo))]
    [InlineData(typeof(PlayerInfo), typeof(TableInfoPlayer))]
    [InlineData(typeof(PlayerComment), typeof(TableInfoNote))]
    [InlineData(typeof(PlayerGiftObj), typeof(Gift))]
    [InlineData(typeof(GameStatObj), typeof(GameStats))]
    [InlineData(typeof(PlayerGameObj), typeof(ProfileGame))]
    [InlineData(typeof(ColorNoteObj), typeof(ColorNote))]
    [InlineData(typeof(PaymentPackageDataObj), typeof(PaymentPackageList))]
    [InlineData(typeof(PaymentPackageObj), typeof(PaymentPackage))]
    [InlineData(typeof(BestBonusObj), typeof(BestBonus))]
    [InlineData(typeof(PaymentTransaction), typeof(Transaction))]
    [InlineData(typeof(BonusShopStockObj), typeof(StockItem))]
    [InlineData(typeof(GiftObj), typeof(CatalogueGift))]
    [InlineData(typeof(DeliveryItemObj), typeof(DeliveryItem))]
    [InlineData(typeof(FormDataObj), typeof(ContactForm))]
    [InlineData(typeof(AvailableGameObj), typeof(CatalogueGame))]
    [InlineData(typeof(AvailableGameCategoryObj), typeof(GameCategory))]
    public void A_record_can_take_every_field_of_its_source(Type record, Type source)
    {
        foreach (var field in record.GetFields())
        {
            if ((source.GetField(field.Name)?.FieldType ?? source.GetProperty(field.Name)?.PropertyType) is not { } held)
                continue;
            Assert.True(Fits(held, field.FieldType), $"{record.Name}.{field.Name} is a {field.FieldType}, its source a {held}");
        }
    }

    private static bool Fits(Type held, Type taker)
    {
        held = Nullable.GetUnderlyingType(held) ?? held;
        taker = Nullable.GetUnderlyingType(taker) ?? taker;
        if (taker.IsAssignableFrom(held)
            || taker.IsSubclassOf(typeof(QuorraObj)) && typeof(CoreObject).IsAssignableFrom(held))
            return true;
        Type[] numbers = [typeof(int), typeof(uint), typeof(long), typeof(double)];
        if (numbers.Contains(held) && numbers.Contains(taker)) return true;
        return taker.IsArray && held.IsGenericType && Fits(held.GetGenericArguments()[^1], taker.GetElementType()!)
            || taker.IsGenericType && held.IsGenericType && Fits(held.GetGenericArguments()[^1], taker.GetGenericArguments()[^1]);
    }

    private static T Filled<T>(object? source) where T : QuorraObj, new()
    {
        var record = new T();
        record.Initialize(source);
        return record;
    }
}
