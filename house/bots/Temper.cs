namespace house.bots;

/// <summary>How a bot likes to play, both from 0 to 1.</summary>
/// <param name="Loose">Plays few hands, or many.</param>
/// <param name="Bold">Calls, or raises.</param>
public readonly record struct Temper(double Loose, double Bold);
