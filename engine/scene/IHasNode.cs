namespace engine.scene;

/// <summary>An object of the scene, or a component of one.</summary>
public interface IHasNode
{
    Node Node { get; }
}
