using System.Globalization;
using core.models.players;
using core.runtime;
using core.state;
using core.state.catalogue;
using core.state.shop;

namespace tests.core.state;

public class ConfigurationTests
{
    private const string Least = """ "achievements":[],"gifts":[],"payment_providers":[],"languages":{} """;

    public ConfigurationTests() => CoreState.Reset();

    [Fact]
    public void The_document_fills_the_stores()
    {
        Global.parse_config("""
            {
                "game_managers":[{"name":"R","manager":"roulette","icon":"r","category":"c"}],"game_categories":[{"icon":"i","name":"c"}],
                "achievements":[
                    {"category":"Texas Holdem","feed_type":"FULL_HOUSE","req_count":"5","name":"n","descr":"d","image":"p"},
                    {"category":"Texas Holdem","feed_type":"HANDS_PLAYED_NL","req_count":"1000"},
                    {"category":"Slots","feed_type":"NIGHT_GARDEN","req_count":"10"},
                    {"category":"Social","feed_type":"FRIENDS_HAVE"},
                    {"category":"Odd","feed_type":"NOBODY_KNOWS"}],
                "gifts":[{"name":"rose","url":"1"},{"name":"rose","url":"2"}],
                "default_payment_provider":"inapp_google","payment_providers":["inapp_google","PayPal","nws","INAPP_GOOGLE"],
                "languages":{"hu_HU":{"icon":"h","locale_name":"Magyar"}},
                "share_shot_enabled":"1","bonus_shop_enabled":1,"email_invite_enabled":true,
                "gameserver":{"host":"127.0.0.1","ports":"7000,7001,x"},"hide_full":"1"
            }
            """);

        Assert.Equal("roulette", GameManager.getAvailableGames("c").Single().manager_iname);
        Assert.Equal(["CATEGORY_HOLDEM", "CATEGORY_SLOTS", "CATEGORY_SOCIAL", "Odd"], Global.achievements.Keys);
        Assert.Equal(["CA_ACH_WINNING_HAND_FULL", "tpoker_holdem_nl"], Global.achievements["CATEGORY_HOLDEM"].Select(level => level.feed_type));
        Assert.Equal(SlotSkin.All[0].Manager, Global.achievements["CATEGORY_SLOTS"].Single().feed_type);
        Assert.True(Global.achievements["CATEGORY_SOCIAL"].Single() is { type_friend: true, type_round: false, req_count: null });
        Assert.Empty(Global.achievements["Odd"]);
        Assert.Equal("2", Global.getGiftUrlByName("rose"));
        Assert.Equal([PaymentProvider.INAPP_GOOGLE, PaymentProvider.PAYPAL, PaymentProvider.INAPP_GOOGLE], Global.available_payment_providers);
        Assert.Equal(PaymentProvider.INAPP_GOOGLE, Global.default_payment_provider);
        Assert.Equal(("hu_HU", "Magyar"), (Global.available_languages[0].lang, Global.available_languages[0].name));
        Assert.True(Global.share_screenshot_enabled && Global.hide_full_tables && !Global.bonus_shop_enabled && !Global.email_invite_enabled);
        Assert.Equal([7000, 7001, 0], Global.gs_data!.ports);
        Assert.Equal(("127.0.0.1", 0, null), (Global.gs_data.host, Global.gs_data.ws_port, Global.gs_data.key));
    }

    [Theory]
    [InlineData("nonsense")]
    [InlineData("""{"game_managers":[{"manager":"x"}],"achievements":[],"gifts":[],"payment_providers":[]}""")]
    [InlineData("""{"game_managers":[{"manager":"x"}],"achievements":[],"gifts":{},"payment_providers":[],"languages":{}}""")]
    public void A_broken_document_is_an_error_and_changes_nothing(string config)
    {
        Global.parse_config($$"""{ {{Least}}, "gameserver":{"host":"here","ports":7000} }""");
        Assert.Throws<FormatException>(() => Global.parse_config(config));
        Assert.Equal(("here", 7000), (Global.gs_data!.host, Global.gs_data.ports.Single()));
        Assert.Empty(GameManager.available_games);
    }

    [Fact]
    public void The_first_default_provider_stays()
    {
        Global.default_payment_provider = PaymentProvider.OTP;
        Global.parse_config($$"""{ {{Least}}, "default_payment_provider":"paypal"}""");
        Assert.Equal(PaymentProvider.OTP, Global.default_payment_provider);
    }

    [Fact]
    public void The_subscription_ends_by_the_devices_clock()
    {
        var noon = new DateTime(2026, 5, 1, 12, 0, 0);
        Global.updateSubscriptionExpiry(noon, noon.AddHours(2));
        Assert.Null(Player.self.subs_exp);
        Player.self.subs_active = true;
        Global.updateSubscriptionExpiry(noon, noon.AddHours(2));
        Assert.InRange((Player.self.subs_exp!.Value - CoreClock.Local).TotalMinutes, 119, 120);
    }

    [Fact]
    public void Settings_are_merged_and_kept_over_a_reconnect()
    {
        var events = new Events(typeof(Global));
        Assert.Equal("Settings platform does not exist. null", Assert.Throws<KeyNotFoundException>(() => Global.getConfig("volume")).Message);
        Global.setConfig("language", "hu_HU", "user");
        Global.onClientConfig(Record.Parse("""{"user":{"volume":1,"autoMuck":true}}"""));
        Global.onClientConfig([]);

        Assert.Equal("""{"user":{"language":"hu_HU","volume":"1","autoMuck":"true"}}""", Global.getConfigData());
        Assert.Equal("Settings entry does not exist. user.x", Assert.Throws<KeyNotFoundException>(() => Global.getConfig("x", "user")).Message);
        Assert.Throws<KeyNotFoundException>(() => Global.getConfig("language", ""));
        Assert.Equal(["CONFIG_LOADED", "CONFIG_LOADED"], events.Names);
        Global.reset(true);
        Assert.Equal("1", Global.getConfig("volume", "user"));
        Global.reset();
        Assert.Empty(Global.settings);
    }

    [Fact]
    public void The_slot_machines_are_one_list_for_everybody()
    {
        Assert.Distinct(SlotSkin.All.Select(machine => machine.Manager));
        Assert.Equal(("slot_vantor_jp_night_garden", "Night Garden", 0),
            (SlotSkin.All[0].Manager, SlotSkin.All[0].Name, SlotSkin.Find(GameManager.SLOT_NIGHT_GARDEN)!.Number));
        var named = typeof(GameManager).GetFields().Where(field => field.Name.StartsWith("SLOT_")).Select(field => (string)field.GetValue(null)!);
        Assert.Equal(SlotSkin.All.Take(19).Select(machine => machine.Manager), named);
        Assert.Equal(8, Global.achievement_round_types.Keys.Count(key => key.StartsWith("CATEGORY_SLOTS.")));
    }

    [Fact]
    public void Numbers_keep_their_point_on_a_device_that_writes_commas()
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("hu-HU");
        try
        {
            Global.onPaymentPackages("INAPP_GOOGLE", ["id", "price"], [new List<object?> { "1", "2.5" }], PaymentItemType.CHIP, "HU");
            Assert.Equal(2.5, Global.payment_packages[PaymentItemType.CHIP].packages[0].price);
            Global.onClientConfig(Record.Parse("""{"user":{"volume":0.5}}"""));
            Assert.Equal("0.5", Global.getConfig("volume", "user"));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }
}
