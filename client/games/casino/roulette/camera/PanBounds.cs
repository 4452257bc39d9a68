namespace client.games.casino.roulette.camera;

/// <summary>How far the camera may be panned over the cloth at a zoom.</summary>
public static class PanBounds
{
    public static float GetMinX(float z) => ((0.0927972f * z - 0.194095f) * z - 0.68849f) * z + 1.52266f;
    public static float GetMaxX(float z) => ((-0.102646f * z + 0.189269f) * z + 0.747227f) * z + 2.37957f;
    public static float GetMinZ(float z) => ((-0.135612f * z + 0.307542f) * z + 0.453738f) * z - 2.66484f;
    public static float GetMaxZ(float z) => ((0.0604941f * z - 0.242408f) * z - 0.302902f) * z - 2.67543f;

    public static Vector3 Clamped(Vector3 position, float z) => position with
    {
        X = Between(position.X, GetMinX(z), GetMaxX(z)),
        Z = Between(position.Z, GetMinZ(z), GetMaxZ(z)),
    };

    // The bounds cross over at the lowest zoom.
    private static float Between(float value, float one, float other) =>
        Math.Clamp(value, Math.Min(one, other), Math.Max(one, other));
}
