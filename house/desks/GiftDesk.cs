namespace house.desks;

/// <summary>Gifts, prizes and adverts: the house has none yet, and says so in the form each list has.</summary>
public static class GiftDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        Empty("gifts", "LIST_AVAILABLE_GIFTS", "gifts");
        Empty("gifts", "LIST_MY_GIFTS", "my_gifts");
        Empty("xp_gifts", "LIST_MY_XP_GIFTS", "my_gifts");
        Empty("rnd_gifts", "LIST_MY_RANDOM_SPEC_GIFTS", "my_gifts");
        Empty("casino_tour", "LIST_MY_PRIZES", "my_prizes");
        Empty("tpoker_holdem_tour", "LIST_MY_SPEC_PRIZES", "my_spec_prizes");
        Empty("ads", "LIST_ADS", "ads");
        reception.On("ads", "GET_PLINTH_AD_PARAMS", request =>
        {
            request.Acknowledge(new Record
            {
                ["ad_view"] = new Record { ["chips"] = "500", ["time_window_hours"] = "24", ["cnt_in_window"] = "0", ["max_in_window"] = "5" },
            });
            // With this question the questions after a login end. The lobby now waits for the jackpots, but asks for them only a minute later.
            foreach (var group in casino.Jackpots.Groups) request.Guest.Send(casino.Jackpots.Message(group));
        });
        reception.On("gifts", "GET_ACTIVE_GIFT", request => request.Acknowledge());
        reception.On("gifts", "GIFT_AUTOSHOW_ENABLE", request =>
        {
            var player = request.Guest.Account;
            if (request[0] != "") player.ShowsGifts = request.Flag(0);
            request.Acknowledge(player.ShowsGifts);
        });
        reception.On("tpoker_holdem_tour", "SUBSCRIBE_TOURNAMENT_LIST", request => request.Acknowledge(request.Flag(0)
            ? new Record { ["subscribed"] = "1", ["tournament_list"] = Array.Empty<object>(), ["completed_tournament_list"] = Array.Empty<object>() }
            : new Record { ["subscribed"] = "0" }));

        void Empty(string manager, string command, string list) =>
            reception.On(manager, command, request => request.Acknowledge(new Record { [list] = Array.Empty<object>() }));
    }
}
