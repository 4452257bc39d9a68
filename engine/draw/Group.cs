namespace engine.draw;

/// <summary>Fades, locks or opens to the pointer everything below its object together.</summary>
public sealed class Group : Component
{
    private float alpha = 1;

    /// <summary>Common opacity; at 0 nothing below can be clicked either.</summary>
    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value) return;
            alpha = value;
            Renderer.Looks++;
        }
    }

    /// <summary>Whether the player can operate the widgets below.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer hits anything below.</summary>
    public bool TakesClicks { get; set; } = true;

    internal Group? Outer;

    /// <summary>Its opacity together with that of the groups around it.</summary>
    internal float Total { get; private set; } = 1;

    internal void Refresh() => Total = Math.Clamp(Alpha, 0, 1) * (Outer?.Total ?? 1);
}
