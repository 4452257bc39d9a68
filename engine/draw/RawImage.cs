namespace engine.draw;

/// <summary>Shows a texture just as it is, or a part of it.</summary>
public sealed class RawImage : Graphic
{
    private Texture? texture;
    private Vector2 uvPosition, uvSize = Vector2.One;

    public RawImage() => TakesClicks = true;

    public Texture? Texture
    {
        get => texture;
        set => Change(ref texture, value, true);
    }

    /// <summary>Lower left corner of the shown part, as a share of the texture.</summary>
    public Vector2 UvPosition
    {
        get => uvPosition;
        set => Change(ref uvPosition, value);
    }

    /// <summary>Size of the shown part, as a share of the texture; beyond 1 it repeats.</summary>
    public Vector2 UvSize
    {
        get => uvSize;
        set => Change(ref uvSize, value);
    }

    public override Vector2 Wish => texture == null ? default : new Vector2(texture.Width, texture.Height);

    public override void Draw(Painter painter)
    {
        if (texture is { Freed: true }) return;
        if (texture == null) painter.Fill(Rect.Min, Rect.Max, Color);
        else
        {
            var from = new Vector2(uvPosition.X, 1 - uvPosition.Y - uvSize.Y);
            painter.Quad(texture, Rect.Min, Rect.Max, from, from + uvSize, Color.Packed(painter.Alpha));
        }
    }
}
