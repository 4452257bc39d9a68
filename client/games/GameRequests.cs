using core.api;
using core.models;
using core.models.poker;
using core.state;

namespace client.games;

/// <summary>How the views of a game speak to it.</summary>
/// <example><code>table.Ask(MethodName.SitIn, by: ImBackButton);</code></example>
internal static class GameRequests
{
    /// <summary>For what nobody waits for. A game that is gone already needs no word.</summary>
    public static void Send(this GameCore game, MethodName method, params object?[] parameters)
    {
        if (GameManager.getGameCoreByIname(game.iname) == game) Requests.Send(method, parameters, game.iname);
    }

    /// <summary>Has the house describe the game anew.</summary>
    public static void AskAnew(this GameCore game)
    {
        game.Send(MethodName.AttachView);
        if (game is TexasHoldem) game.Send(MethodName.ChatEnable, true);
    }

    /// <inheritdoc cref="Requests.Resume"/>
    public static void Resume(this GameCore game, MethodName method, Widget by) => Requests.Resume(by, method, manager: game.iname);

    /// <inheritdoc cref="Requests.Ask"/>
    public static void Ask(this GameCore game, MethodName method, object?[]? parameters = null, Widget? by = null,
        Action<Message>? onAnswer = null, Action<Refusal>? onRefusal = null, Func<Refusal, string?>? words = null) =>
        Requests.Ask(method, parameters, game.iname, by, onAnswer, onRefusal, words);
}
