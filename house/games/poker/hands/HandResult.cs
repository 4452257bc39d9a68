namespace house.games.poker.hands;

/// <summary>How a hand has ended for one of its players.</summary>
/// <param name="Won">Took a pot, or a share of one.</param>
/// <param name="Category">Of the player's best hand: 0 for a high card to 9 for a royal flush.</param>
/// <param name="KnockedOut">How many rivals lost their last chip, when this player
/// had the best hand of all.</param>
public readonly record struct HandResult(bool Won, bool AtShowdown, bool Shown, int Category, int KnockedOut);
