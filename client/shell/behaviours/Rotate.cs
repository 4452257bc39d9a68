namespace client.shell.behaviours;

/// <summary>Turns its object on and on.</summary>
[Given]
public sealed class Rotate : Component
{
    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 Speed;

    public Axes RotationSpace = Axes.Own;

    public enum Axes { Own, World }

    protected override void OnFrame()
    {
        var turn = Speed * (Clock.Delta * MathF.PI / 180);
        var step = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        if (RotationSpace == Axes.World) Node.WorldRotation = step * Node.WorldRotation;
        else Node.Rotation *= step;
    }
}
