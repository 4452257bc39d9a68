namespace client.games.casino.roulette.wheel;

/// <summary>One bounce of the ball.</summary>
/// <param name="Seconds">How long it flies.</param>
/// <param name="Left">How many pockets before its last one it comes down. The frets
/// stand at the halves.</param>
/// <param name="Radius">How far from the wheel's axis it comes down.</param>
/// <param name="Height">How high it rises on the way; at 0 it rolls.</param>
public readonly record struct Hop(float Seconds, float Left, float Radius, float Height);
