using static core.api.ParamType;

namespace core.api.requests;

/// <summary>The server itself: its time, its games, its configuration of this client.</summary>
internal static class CoreRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.Ping, "PING", "core", null, null, TInt("ping_seq")),
        new(MethodName.GetServerTime, "GET_SERVER_TIME", "core", null, null),
        new(MethodName.GetClientConfig, "GET_CLIENT_CONFIG", "core", "GET_CLIENT_CONFIG_ACK", null),
        new(MethodName.SetClientConfig, "SET_CLIENT_CONFIG", "core", "SET_CLIENT_CONFIG_ACK", null, TString("config", min: 1, max: 3000)),
        new(MethodName.ListGamePlugins, "LIST_GAME_PLUGINS", "core", "LIST_GAME_PLUGINS_ACK", null),
        new(MethodName.ClientException, "CLIENT_EXCEPTION", "core", "CLIENT_EXCEPTION_ACK", null, TString("json", min: 1)),
    ];
}
