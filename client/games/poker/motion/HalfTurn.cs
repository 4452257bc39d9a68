namespace client.games.poker.motion;

/// <summary>Rotations of exactly half a turn.</summary>
internal static class HalfTurn
{
    public static readonly Quaternion X = new(1, 0, 0, 0), Y = new(0, 1, 0, 0), Z = new(0, 0, 1, 0);
}
