namespace house.games;

/// <summary>A kind of game in the catalogue.</summary>
/// <param name="Category">poker, slot, videopoker or roulette.</param>
/// <param name="Games">What clients list, in this order.</param>
/// <param name="Open">Opens its desks in a new house.</param>
public sealed record GameFamily(string Category, IReadOnlyList<(string Name, string Manager)> Games,
    Action<Casino, Reception> Open);
