namespace engine.space;

/// <summary>What a mesh looks like. Several meshes may share one.</summary>
public sealed class Material
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Lies on the mesh by its texture coordinates; none is plain colour.</summary>
    public Texture? Texture { get; set; }

    /// <summary>0 is felt, 0.5 polished wood, 1 brass.</summary>
    public float Shine { get; set; }

    /// <summary>Off shows its colours as they are, without light and shade.</summary>
    public bool Lit { get; set; } = true;
}
