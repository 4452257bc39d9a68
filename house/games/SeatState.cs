namespace house.games;

/// <summary>Where a seated player stands; the numbers travel.</summary>
public enum SeatState
{
    SatOut = 2,
    Waiting = 3,
    Playing = 4,
}
