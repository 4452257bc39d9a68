namespace engine.draw;

/// <summary>Takes the pieces that a graphic is drawn from.</summary>
public sealed class Painter
{
    /// <summary>The matrix of the object that is drawn.</summary>
    public Matrix4x4 World { get; internal set; } = Matrix4x4.Identity;

    /// <summary>Common opacity of the groups around it.</summary>
    public float Alpha { get; internal set; } = 1;
}
