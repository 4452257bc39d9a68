using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>The player's account, experience, configuration and contact data.</summary>
internal static class AccountRequests
{
    private const string DeliveryEmail =
        @"^[-!#$%&'*+/=?^_`{}|~0-9A-Z]+(\.[-!#$%&'*+/=?^_`{}|~0-9A-Z]+)*@(?:[A-Z0-9](?:[A-Z0-9-]{0,61}[A-Z0-9])?\.)+[A-Z]{2,6}\.?";
    private const string ProfileEmail = DeliveryEmail + "$?";

    public static readonly RequestDefinition[] All =
    [
        new(MethodName.GetDatabaseConfigValues, "GET_DBCFG_VALUES", "player", "GET_DBCFG_VALUES_ACK", null,
            TBool("flat_format"),
            TString("wildkey", min: 1, max: 100)),
        new(MethodName.GetUploadScreenshotParams, "GET_UPLOAD_SCREENSHOT_PARAMS", "player", "GET_UPLOAD_SCREENSHOT_PARAMS_ACK", null),
        new(MethodName.GetSubscriptionStatus, "GET_SUBSCRIPTION_STATUS", "player", "GET_SUBSCRIPTION_STATUS_ACK", null),
        new(MethodName.InvitePlayerEmail, "INVITE_PLAYER", "player", "INVITE_PLAYER_ACK", "INVITE_PLAYER_REJ",
            TString("message", max: 200, base64encode: true),
            TString("from", min: 1, max: 100),
            TArray(TString("recipients", min: 1, max: 100), min: 1, max: 10)),
        new(MethodName.GetMissingLoginProviders, "GET_MISSING_LOGIN_PROVIDERS", "social", "GET_MISSING_LOGIN_PROVIDERS_ACK", null),
        new(MethodName.GetPlayerXP, "GET_PLAYER_XP", "player", "GET_PLAYER_XP_ACK", null),
        new(MethodName.GetGameLevelBonusTable, "GET_GAME_LEVEL_UP_BONUS_TABLE", "player", "GET_GAME_LEVEL_UP_BONUS_TABLE_ACK", null),
        new(MethodName.GetGameLevel, "GET_GAME_LEVEL", FromCall, "GET_GAME_LEVEL_ACK", "GET_GAME_LEVEL_REJ"),
        new(MethodName.SubscribeFromXp, "SUBSCRIBE_FROM_XP", "player", "SUBSCRIBE_FROM_XP_ACK", "SUBSCRIBE_FROM_XP_REJ",
            TUInt("days", min: 1, max: 300)),
        new(MethodName.SetProfileContactData, "SET_CONTACT_DATA", "player", "SET_CONTACT_DATA_ACK", "SET_CONTACT_DATA_REJ",
            TString("name", min: 1, max: 30),
            TString("country", min: 1, max: 30),
            TString("city", min: 1, max: 30),
            TString("zip", min: 1, max: 16),
            TString("street", min: 1, max: 50),
            TString("email", min: 1, max: 50, regexp: ProfileEmail, ignore_case: true)),
        new(MethodName.SetDeliveryItemContactData, "SET_TXN_CONTACT_DATA", "player", "SET_TXN_CONTACT_DATA_ACK", "SET_TXN_CONTACT_DATA_REJ",
            TString("id", min: 1, max: 30, regexp: "[0-9]+"),
            TString("name", min: 1, max: 30),
            TString("country", min: 1, max: 30),
            TString("city", min: 1, max: 30),
            TString("zip", min: 1, max: 16),
            TString("street", min: 1, max: 50),
            TString("email", min: 1, max: 50, regexp: DeliveryEmail, ignore_case: true),
            TString("note", optional: true, max: 100)),
    ];
}
