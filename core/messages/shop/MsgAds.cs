/*
 * Keeps the advert state in Global up to date from the server's answers. process hands a message
 * to the command table, which picks the handler by command name, and the handlers copy the fields
 * into Global. The answers about a view also raise a callback; a refused one changes no field
 * here.
 */
using core.models.account;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>Adverts, and the videos that pay chips.</summary>
public static class MsgAds
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GET_PLINTH_AD_PARAMS_ACK", JSON, terms },
        { "CA_MSG_LIST_ADS_ACK", JSON, list },
        { "CA_MSG_PLINTH_AD_VIEW_ACK", DELIMITED, view },
        { "CA_MSG_PLINTH_AD_VIEW_REJ", DELIMITED, _ => Global.onAdViewRej() },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void terms(InboundMessage msg)
    {
        var view = msg.Json.Object("ad_view");
        Global.ad_view_chips = view.Amount("chips");
        Global.ad_view_time_window_hours = view.Integer("time_window_hours", 0);
        Global.ad_view_cnt_in_window = view.Integer("cnt_in_window", 0);
        Global.ad_view_max_in_window = view.Integer("max_in_window", 0);
    }

    private static void list(InboundMessage msg)
    {
        // A lookup gives an empty group for a type that is missing, so a list without popups
        // empties ads_at_startup rather than failing. An advert of any other type is read but
        // lands in neither field.
        var ads = msg.Json.Entries("ads").Select(ad).ToLookup(ad => ad.type);
        Global.ads_at_startup = [.. ads["popup"]];
        Global.ads_banners = [.. ads["banner"]];
    }

    private static Ad ad(Record entry) => new()
    {
        weight = entry.Integer("weight", 0),
        hashed_id = entry.Text("hashed_id"),
        is_timed = entry.Integer("is_timed", 0),
        click_url = entry.Text("click_url"),
        image_url = entry.Text("image_url"),
        name = entry.Text("name"),
        type = entry.Text("type"),
        click_xp = entry.Text("click_xp"),
    };

    // Who hears of the view still sees the old count.
    private static void view(InboundMessage msg)
    {
        // Field 5 is the new count. With 2 stored and 3 arriving, a listener is given 3 and can
        // still read 2 from Global; with the two lines swapped it would find 3 in both places.
        Global.onAdView(msg.Integer(2), msg.Amount(3), msg.Text(4), msg.Integer(5));
        Global.ad_view_cnt_in_window = msg.Integer(5);
    }
}
