namespace engine.space;

/// <summary>Shows a mesh where its object stands.</summary>
public sealed class MeshRenderer : Component
{
    public MeshRenderer() { }

    public MeshRenderer(Mesh mesh, Material material) => (Mesh, Material) = (mesh, material);

    public Mesh? Mesh { get; set; }
    public Material Material { get; set; } = new();
}
