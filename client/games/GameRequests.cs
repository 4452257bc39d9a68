using core.api;
using core.models;
using core.models.players;
using core.net;
using core.state;

namespace client.games;

/// <summary>How the views of a game speak to it.</summary>
/// <example><code>table.Ask(MethodName.SitIn, by: ImBackButton);</code></example>
internal static class GameRequests
{
    // Everybody hears who sits down, stands up, brings chips or writes. These begin with the player's id or chair.
    private static readonly HashSet<MethodName> heardByAll =
    [
        MethodName.ChooseChair, MethodName.SitIn, MethodName.SitOut, MethodName.LeaveChair, MethodName.BuyIn, MethodName.ReBuy,
        MethodName.Chat,
    ];

    /// <summary>For what nobody waits for. A game that is gone already needs no word.</summary>
    public static void Send(this GameCore game, MethodName method, params object?[] parameters)
    {
        if (GameManager.getGameCoreByIname(game.iname) == game) Requests.Send(method, parameters, game.iname);
    }

    /// <inheritdoc cref="Requests.Ask"/>
    public static void Ask(this GameCore game, MethodName method, object?[]? parameters = null, Widget? by = null,
        Action<Message>? onAnswer = null, Action<Refusal>? onRefusal = null, Func<Refusal, string?>? words = null)
    {
        string?[] self = [Player.self.id, Values.Text(game.self_chair)];
        Func<InboundMessage, bool>? isOwn = heardByAll.Contains(method) ? reply => self.Contains(reply.Field(2)) : null;
        Requests.Ask(method, parameters, game.iname, by, onAnswer, onRefusal, words, isOwn);
    }
}
