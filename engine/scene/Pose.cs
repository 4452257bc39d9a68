namespace engine.scene;

/// <summary>
/// Turns in a left-handed world: x right, y up, z forward, and a positive turn
/// about y is clockwise from above.
/// </summary>
public static class Pose
{
    private const float Degree = MathF.PI / 180;

    /// <summary>The rotation that turns about z, then x, then y, all in degrees.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>The same turns read back, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(Quaternion turn)
    {
        var m = Matrix4x4.CreateFromQuaternion(turn);
        var sine = Math.Clamp(-m.M32, -1, 1);
        float x = MathF.Asin(sine), y, z;
        if (MathF.Abs(sine) < 0.99999f)
        {
            y = MathF.Atan2(m.M31, m.M33);
            z = MathF.Atan2(m.M12, m.M22);
        }
        else
        {
            // Looking straight up or down: turns about y and z are the same, so all of it counts as y.
            y = MathF.Atan2(-m.M13, m.M11);
            z = 0;
        }
        return new Vector3(Round(x), Round(y), Round(z));
    }

    /// <summary>
    /// The rotation that looks along a direction, its top as near as possible to <paramref name="up"/>.
    /// </summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(direction);
        var x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-12f)
            x = Vector3.Cross(MathF.Abs(z.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    private static float Round(float radians)
    {
        var degrees = radians / Degree % 360;
        if (degrees < -0.0001f) degrees += 360;
        return MathF.Abs(degrees) < 0.0001f || degrees >= 360 ? 0 : degrees;
    }
}
