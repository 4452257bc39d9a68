using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Advertisements: seen, clicked, and watched for a reward.</summary>
internal static class AdRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.ListAds, "LIST_ADS", "ads", "LIST_ADS_ACK", null),
        new(MethodName.AdImpression, "AD_IMPRESSION", "ads", null, null, TString("hashed_id")),
        new(MethodName.AdClickThrough, "AD_CLICKTHROUGH", "ads", null, null, TString("hashed_id")),
        new(MethodName.GetPlinthAdParams, "GET_PLINTH_AD_PARAMS", "ads", "GET_PLINTH_AD_PARAMS_ACK", null),
        new(MethodName.PlinthAdView, "PLINTH_AD_VIEW", "ads", "PLINTH_AD_VIEW_ACK", "PLINTH_AD_VIEW_REJ"),
    ];
}
