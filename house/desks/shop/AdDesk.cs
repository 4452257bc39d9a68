using house.shop;

namespace house.desks.shop;

/// <summary>Promotions, and videos for chips.</summary>
public static class AdDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        var adverts = casino.Shop.Adverts;
        On("LIST_ADS", request => request.Acknowledge(new Record
        {
            ["ads"] = adverts.Shown.Select(promotion => new Record
            {
                ["weight"] = promotion.Weight,
                ["hashed_id"] = promotion.Name,
                ["is_timed"] = "0",
                ["click_url"] = promotion.Link,
                ["image_url"] = casino.Shop.Picture("promotions/" + promotion.Name),
                ["name"] = promotion.Name,
                ["type"] = "popup",
                ["click_xp"] = "0",
            }),
        }));
        On("AD_IMPRESSION", request => Adverts.Count(adverts.Impressions, request[0]));
        On("AD_CLICKTHROUGH", request => Adverts.Count(adverts.Clicks, request[0]));
        On("GET_PLINTH_AD_PARAMS", request =>
        {
            request.Acknowledge(new Record
            {
                ["ad_view"] = new Record
                {
                    ["chips"] = Adverts.VideoChips,
                    ["time_window_hours"] = Adverts.VideoHours,
                    ["cnt_in_window"] = adverts.VideosUsed(request.Player),
                    ["max_in_window"] = Adverts.MostVideos,
                },
            });
            // With this question the questions after a login end. The lobby now waits for the jackpots, but
            // asks for them only a minute later.
            foreach (var group in casino.Jackpots.Groups) request.Guest.Send(casino.Jackpots.Message(group));
        });
        On("PLINTH_AD_VIEW", request =>
        {
            var (id, check) = adverts.BeginVideo(request.Player);
            request.Acknowledge(id, Adverts.VideoChips, check, adverts.VideosUsed(request.Player));
        });

        void On(string command, Action<Request> answer) => reception.On("ads", command, answer);
    }
}
