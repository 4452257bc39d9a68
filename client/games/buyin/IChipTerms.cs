using core.api;
using core.models;

namespace client.games.buyin;

/// <summary>What one kind of game tells of its chips. Who is asked for some, and when, is up to <see cref="BuyIns"/>.</summary>
public interface IChipTerms
{
    /// <summary>Opens the question with what may be brought; false when nothing can be added.</summary>
    bool Ask(GameCore game, Action<double> bring, Action decline);

    /// <summary>The request that brings them at this moment. What must come before it is sent here.</summary>
    MethodName Request(GameCore game);

    /// <summary>They are on their way.</summary>
    void Sent(GameCore game, MethodName request);

    /// <summary>They are there, and can be played with.</summary>
    void Arrived(GameCore game) { }

    /// <summary>Brings none: plays on with what lies there, or gives the place up.</summary>
    /// <returns>What is asked of the server, when its answer decides how the game goes on.</returns>
    MethodName? Decline(GameCore game);
}
