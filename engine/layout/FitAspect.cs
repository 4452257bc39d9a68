namespace engine.layout;

/// <summary>Keeps width and height of its object in one ratio.</summary>
public sealed class FitAspect : Component
{
    private float ratio = 1;
    private AspectWay mode = AspectWay.Inside;

    /// <summary>Width divided by height.</summary>
    public float Ratio
    {
        get => ratio;
        set
        {
            ratio = value;
            Node.Rearrange();
        }
    }

    /// <summary>Inside and Cover take the size from the parent, the others one side from the other.</summary>
    public AspectWay Mode
    {
        get => mode;
        set
        {
            mode = value;
            Node.Rearrange();
        }
    }

    internal void Apply()
    {
        if (ratio <= 0) return;
        var size = Rect.Size;
        var room = Node.Parent is { HasRect: true } above ? above.Rect.Size : Screen.Units;
        size = mode switch
        {
            AspectWay.WidthFromHeight => size with { X = size.Y * ratio },
            AspectWay.HeightFromWidth => size with { Y = size.X / ratio },
            _ => room.X / room.Y > ratio == (mode == AspectWay.Inside) ? new Vector2(room.Y * ratio, room.Y) : new Vector2(room.X, room.X / ratio),
        };
        Rect.FitTo(0, Rect.SizeDelta.X + size.X - Rect.Size.X);
        Rect.FitTo(1, Rect.SizeDelta.Y + size.Y - Rect.Size.Y);
    }
}
