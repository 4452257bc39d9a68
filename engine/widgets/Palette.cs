namespace engine.widgets;

/// <summary>The colours of the widgets. These are neutral: whoever uses the engine puts its own in their place.</summary>
public sealed record Palette
{
    private static readonly Color light = Color.Hex("#F0F0F0"), middle = Color.Hex("#A8A8A8"), faint = Color.Hex("#707070"), dark = Color.Hex("#202020");

    /// <summary>What is built from here on has these colours.</summary>
    public static Palette Current { get; set; } = new();

    public Color Text { get; init; } = light;
    public Color DisabledText { get; init; } = faint;

    /// <summary>What stands in an empty field.</summary>
    public Color Hint { get; init; } = middle;

    /// <summary>A tab that isn't chosen.</summary>
    public Color Tab { get; init; } = middle;

    public Color DisabledTab { get; init; } = faint;

    /// <summary>The chosen row of a list that has dropped down.</summary>
    public Color Chosen { get; init; } = Color.White;

    public Color Caret { get; init; } = Color.White;

    /// <summary>Behind selected letters.</summary>
    public Color Selection { get; init; } = faint;

    /// <summary>The part of a slider up to its knob.</summary>
    public Color Fill { get; init; } = middle;

    /// <summary>A list that has dropped down.</summary>
    public Color List { get; init; } = dark;

    public Color ListEdge { get; init; } = faint;
    public Color ScrollThumb { get; init; } = faint;
    public Color ScrollTrack { get; init; } = dark;
}
