namespace engine.layout;

/// <summary>Gives its object the size of what it holds.</summary>
public sealed class FitContent : Component
{
    public bool Width { get; set; } = true;
    public bool Height { get; set; } = true;

    protected override void OnEnabled() => (Rect.FitWidth, Rect.FitHeight) = (Width, Height);

    protected override void OnDisabled() => Rect.FitWidth = Rect.FitHeight = false;
}
