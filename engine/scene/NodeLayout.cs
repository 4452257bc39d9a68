namespace engine.scene;

public sealed partial class Node
{
    /// <summary>Something that the layout depends on has changed here.</summary>
    internal void Rearrange() { }
}
