namespace engine.scene;

// The components that the engine itself asks for in every frame, kept so that it needs no search.
public sealed partial class Node
{
    internal LayoutGroup? Group { get; private set; }
    internal LayoutElement? Element { get; private set; }
    internal FitAspect? Aspect { get; private set; }
    internal Canvas? Canvas { get; private set; }
    internal Graphic? Graphic { get; private set; }
    internal Mask? Mask { get; private set; }

    /// <summary>Fades or locks the object and what is below it.</summary>
    internal Group? Veil { get; private set; }

    /// <summary>Already on the list of what must be laid out.</summary>
    internal bool InLayout;

    /// <summary>Something that the layout depends on has changed here: a text, a size, the children.</summary>
    internal void Rearrange()
    {
        if (ActiveInScene && rect != null) App.Running?.Part<LayoutPass>().Change(Wishes.TopOf(this));
    }

    private void Remember(Component component)
    {
        switch (component)
        {
            case Graphic it: Graphic ??= it; break;
            case LayoutGroup it: Group ??= it; break;
            case LayoutElement it: Element ??= it; break;
            case FitAspect it: Aspect ??= it; break;
            case Canvas it: Canvas ??= it; break;
            case Mask it: Mask ??= it; break;
            case Group it: Veil ??= it; break;
        }
    }
}
