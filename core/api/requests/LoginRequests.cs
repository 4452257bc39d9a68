using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Logging in and out, and the format of the replies.</summary>
internal static class LoginRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.Login, "LOGIN", "auth", "LOGIN_ACK", "LOGIN_REJ",
            TString("userID", min: 3, max: 30),
            TString("password", min: 3, secret: true),
            TString("platform", min: 3),
            TString("extra", min: 1, max: 2000)),
        new(MethodName.LoginWithToken, "LOGIN_SEAMLESS", "auth", "LOGIN_ACK", "LOGIN_REJ",
            TString("token", min: 30, max: 30, regexp: "[0-9A-Z]{30}", secret: true),
            TString("platform", min: 3),
            TString("extra", min: 1, max: 2000),
            TString("client_os_info", optional: true, max: 100),
            TString("client_uuid", optional: true, max: 100)),
        new(MethodName.Logout, "LOGOUT", "auth", "LOGOUT_ACK", "LOGOUT_REJ"),
        new(MethodName.Reconnect, "RECONNECT", "auth", "RECONNECT_ACK", "RECONNECT_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}"),
            TString("session_id", min: 35, max: 35, regexp: "^([a-zA-Z0-9]{8}-?){4}$", secret: true),
            TString("platform", min: 3),
            TString("extra", min: 1, max: 2000),
            TString("client_os_info", optional: true, max: 100),
            TString("client_uuid", optional: true, max: 100)),
        new(MethodName.PreferFormat, "SET_PREFERRED_REPLY_FORMAT", "core", null, null, TString("format", choices: ["json", "xml", "delim"])),
    ];
}
