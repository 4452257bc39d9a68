namespace client.shell.behaviours;

/// <summary>Turns its object on and on.</summary>
public sealed class Rotate : Component
{
    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 Speed;

    /// <summary>About the axes of the world instead of its own.</summary>
    public bool InWorld;

    protected override void OnFrame()
    {
        var turn = Speed * (Clock.Delta * MathF.PI / 180);
        var step = Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z);
        if (InWorld) Node.WorldRotation = step * Node.WorldRotation;
        else Node.Rotation *= step;
    }
}
