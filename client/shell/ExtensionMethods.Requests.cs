using System.Runtime.CompilerServices;
using core.api;

namespace client.shell;

// Asking the game server, and reading what the core answers with.
public static partial class ExtensionMethods
{
    /// <summary>
    /// Sends one request of the game server. A request that belongs to a table takes the table's instance
    /// name as its manager. Wrong arguments raise an <see cref="ArgumentException"/>, and nothing is sent. Whatever the player
    /// waits for is asked by <see cref="Requests"/>, which also tells of a refusal and follows up a lost answer.
    /// </summary>
    [Given] public static void callMethod(this API api, MethodName method) => api.callM(method, []);

    /// <inheritdoc cref="callMethod(API, MethodName)"/>
    [Given]
    public static void callMethod(this API api, MethodName method, Action<Message>? successCallback) =>
        api.callM(method, [], null, successCallback);

    /// <inheritdoc cref="callMethod(API, MethodName)"/>
    [Given]
    public static void callMethod(this API api, MethodName method, IReadOnlyList<object?>? @params,
        string? manager = null) =>
        api.callM(method, @params, manager);

    /// <inheritdoc cref="callMethod(API, MethodName)"/>
    [OverloadResolutionPriority(-1)]
    [Given]
    public static void callMethod(this API api, MethodName method, int[] @params, string? manager) =>
        api.callM(method, [.. @params.Cast<object>()], manager);

    /// <inheritdoc cref="callMethod(API, MethodName)"/>
    [Given]
    public static void callMethod(this API api, MethodName method, IReadOnlyList<object?>? @params,
        Action<Message>? successCallback, Action<Message>? errorCallback) =>
        api.callM(method, @params, null, successCallback, errorCallback);

    /// <inheritdoc cref="callMethod(API, MethodName)"/>
    [Given]
    public static void callMethod(this API api, MethodName method, IReadOnlyList<object?>? @params,
        string? manager, Action<Message>? successCallback, Action<Message>? errorCallback) =>
        api.callM(method, @params, manager, successCallback, errorCallback);

    /// <summary>
    /// Sends several requests in one packet. Each item lists method, parameters, manager, callback for the
    /// acknowledge, callback for the reject and time-out; the last ones may be left out.
    /// </summary>
    [Given]
    public static void callMethodBatch(this API api, IReadOnlyList<IList<object?>> args) =>
        api.callMBatch(args);

    /// <summary>A field of any core object by its name; null when there is none.</summary>
    public static object? QuorraFastGetField(this object? o, string fieldName) =>
        o is CoreObject core
            ? core.Get(fieldName)
            : throw new InvalidOperationException("QuorraGetField only works with quorra.lang.DynamicObjects!");

    /// <inheritdoc cref="QuorraFastGetField(object?, string)"/>
    [Given]
    public static T? QuorraFastGetField<T>(this object? o, string fieldName) =>
        (T?)o.QuorraFastGetField(fieldName);

    /// <summary>
    /// The elements of a core list as an array; one of another kind is an <see cref="InvalidCastException"/>.
    /// </summary>
    [Given] public static T?[] ToArray<T>(this IReadOnlyList<object?> arr) => [.. arr.Select(item => (T?)item)];
}
