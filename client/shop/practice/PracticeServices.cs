using client.platform;

namespace client.shop.practice;

/// <summary>A store and a video service that work with the built-in house, and only with that.</summary>
public static class PracticeServices
{
    /// <summary>Call it before the game begins.</summary>
    public static void Install()
    {
        ShopServices.Current.Store = new PracticeStore();
        ShopServices.Current.VideoAds = new PracticeVideoAds();
    }

    /// <summary>Posts one field to the house; the answer is null when none came.</summary>
    internal static Steps Ask(string method, string field, string value, Action<Record?> answered)
    {
        var request = HttpRequest.Post(TarvokAPI.Instance.baseUrl + method, [new(field, value)]);
        yield return request;
        answered(request.Error == "" ? Record.Parse(request.Text) : null);
    }
}
