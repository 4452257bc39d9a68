namespace engine.scene;

// What the layout keeps at an object, so that it needs no look-up.
public sealed partial class Node
{
    internal LayoutGroup? Group { get; private set; }
    internal LayoutElement? Element { get; private set; }
    internal FitAspect? Aspect { get; private set; }

    /// <summary>Already on the list of what must be laid out.</summary>
    internal bool InLayout;

    /// <summary>Something that the layout depends on has changed here: a text, a size, the children.</summary>
    internal void Rearrange()
    {
        if (ActiveInScene && rect != null) App.Running?.Part<LayoutPass>().Change(Wishes.TopOf(this));
    }

    private void Remember(Component component)
    {
        Group ??= component as LayoutGroup;
        Element ??= component as LayoutElement;
        Aspect ??= component as FitAspect;
    }
}
