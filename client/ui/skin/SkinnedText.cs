namespace client.ui.skin;

/// <summary>
/// A text that names its role in a skin. Brands have no colours for these roles, so
/// it looks like any other text.
/// </summary>
[Given]
public sealed class SkinnedText : Label
{
    public new SkinColor Color;
    public float Brightness;

    public enum SkinColor { Control, HeaderHighlight, Text }
}
