namespace client.ui.skin;

/// <summary>How texts look in a browser. The installed game never asks for it.</summary>
public sealed class PlatformSpecificText : Component
{
    public bool applyToChildren;

    /// <summary>
    /// Transparent black leaves the colour alone, as no font does the font, and 0 the size and the spacing.
    /// </summary>
    public Color webColor;

    public FontName? webFont;
    public int webFontSize;
    public FontStyle webFontStyle;
    public float webLineSpacing;

    public enum FontStyle { Normal, Bold, Italic, BoldAndItalic }

    [Given] public void ApplyWebPlatformSettings() => ApplyAt(Node);

    public void ApplyTo(Label textComponent)
    {
        textComponent.Bold = webFontStyle is FontStyle.Bold or FontStyle.BoldAndItalic;
        textComponent.Italic = webFontStyle is FontStyle.Italic or FontStyle.BoldAndItalic;
        if (webColor != Color.Clear) textComponent.Color = webColor;
        if (webFont is { } font) textComponent.Font = font;
        if (webFontSize > 0) textComponent.Size = webFontSize;
        if (webLineSpacing > 0) textComponent.LineSpacing = webLineSpacing;
    }

    private void ApplyAt(Node node)
    {
        if (node.Get<Label>() is { } text) ApplyTo(text);
        if (!applyToChildren) return;
        foreach (var child in node.Children.Where(child => child.Active)) ApplyAt(child);
    }
}
