using core.messages.shop;
using core.models.players;
using core.state.alerts;
using core.state.shop;
using core.tours;
using static core.net.DataFormats;

namespace core.messages.casino;

/// <summary>
/// The timed tournaments over slots, video poker and roulette: their lists, the
/// player's registrations and prizes, and who has won.
/// </summary>
public static class MsgCasinoTour
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_TOURNAMENTS_ACK", JSON, msg => CasinoTourList.setListData(msg.Json.Text("wild_name", ""), msg.Json.Array("tournaments")) },
        { "CA_MSG_GET_TOURNAMENT_INFO_ACK", JSON, msg => CasinoTourList.setInfoData(msg.Json) },
        { "CA_MSG_REGISTER_PLAYER_ACK", DELIMITED, Registered },
        { "CA_MSG_LIST_MY_PRIZES_ACK", JSON, msg => Prizes.add(msg.Json, Prize, "my_prizes", DeliveryItemType.TOUR) },
        { "CA_MSG_TOURNAMENT_WINNERS", JSON, Ended },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    // The list that is asked for brings the server's own count; until then the player is counted here.
    private static void Registered(API api, InboundMessage msg)
    {
        var template = msg.Text(2);
        var run = CasinoTourList.getInfoByTemplName(template, false);
        run["registered_players_n"] = run.Number("registered_players_n", 0) + 1;
        run["is_registered"] = true;
        CasinoTourList.updateInfoData(run);
        api.callM(MethodName.ListTournaments, [template]);
    }

    // The picture is one for all languages, or one for each.
    private static DeliveryItem Prize(Record entry) => entry["image_url"] is string url
        ? new DeliveryItem { img_url_str = url }
        : new DeliveryItem { img_url_locale = Localization.addLocaleObject(entry.Nested("image_url")) };

    private static void Ended(API api, InboundMessage msg)
    {
        var result = msg.Json;
        var prize = Localization.getLocaleObjectValue(Localization.addLocaleObject(result.Nested("prize")));
        Global.onNotification(NotificationType.CASINO_TOUR_ENDED, new Record
        {
            ["id"] = result["hashed_id"],
            ["name"] = result["display_name"],
            ["avatar_url"] = result["avatar_url"],
            ["iname"] = msg.manager,
            ["points"] = Money.format(result.Number("points", 0)),
            ["chips_won"] = Money.format(result.Number("chips_won", 0)),
            ["prize"] = prize,
            ["templ_name"] = result.Text("templ_name", ""),
            ["end"] = result["end_unx"],
            ["place"] = result.Integer("place", 0),
            ["payout"] = Payout(result, prize != ""),
        });
        // Everybody who took part hears the own result, once. The next run has the same name, and nobody is registered for that.
        if (result.Text("hashed_id") != Player.self.id) return;
        foreach (var (list, runs) in CasinoTourList.list_h)
            if (runs.Exists(run => run.Text("templ_name") == result.Text("templ_name"))) api.callM(MethodName.ListTournaments, [list]);
    }

    private static Record? Payout(Record result, bool hasPrize)
    {
        var chips = result.Number("chips_won", 0);
        if (chips <= 0 && !hasPrize) return null;
        var prize = new Record { ["description"] = result["prize"], ["image_url"] = result["image_url"] };
        return HoldemTourList.Payout(chips, null, null, hasPrize ? HoldemTourList.SpecialPrize(prize) : null);
    }
}
