namespace engine.layout;

/// <summary>What an object wants from the group that it stands in; -1 leaves a wish to the content.</summary>
public sealed class LayoutElement : Component
{
    private float minWidth = -1, minHeight = -1, width = -1, height = -1, grow;
    private bool ignored;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float Width { get => width; set => Set(ref width, value); }
    public float Height { get => height; set => Set(ref height, value); }

    /// <summary>Its share of the room that is left along a row or column.</summary>
    public float Grow { get => grow; set => Set(ref grow, value); }

    /// <summary>The group neither counts nor places it.</summary>
    public bool Ignored
    {
        get => ignored;
        set
        {
            ignored = value;
            Node.Rearrange();
        }
    }

    /// <summary>The element of an object, made when it has none.</summary>
    public static LayoutElement Of(Node node) => node.Element ?? node.Add(new LayoutElement());

    internal float Least(int axis) => axis == 0 ? minWidth : minHeight;
    internal float Wish(int axis) => axis == 0 ? width : height;

    private void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        Node.Rearrange();
    }
}
