namespace engine.widgets;

/// <summary>The pictures and text colours of a kind of button; no picture means none is drawn.</summary>
public sealed record ButtonLook(string? Rest, string? Hover, string? Pressed, string? Disabled, Color Text,
    Color DisabledText)
{
    private static readonly Dictionary<string, ButtonLook> all = new()
    {
        ["slate"] = Framed("slate", "#F4ECD8", "#6E8D92"),
        ["brass"] = Framed("brass", "#241A06", "#A09A80"),
        ["wine"] = Framed("wine", "#F4ECD8", "#93808A"),
        ["flat"] = Framed("flat", "#B4CACB", "#5B7A80") with { Rest = null, Disabled = null },
        ["row"] = new("row-rest", "row-hover", "row-hover", "row-rest", Color.Hex("#F4ECD8"), Color.Hex("#6E8D92")),
    };

    /// <summary>Adds a look, or replaces one.</summary>
    public static void Add(string name, ButtonLook look) => all[name] = look;

    public static ButtonLook Get(string name) => all.TryGetValue(name, out var look) ? look
        : throw new ArgumentException($"There is no button look '{name}'; there are: {string.Join(", ", all.Keys)}");

    public string? Picture(WidgetState state) => state switch
    {
        WidgetState.Hover => Hover,
        WidgetState.Pressed => Pressed,
        WidgetState.Disabled => Disabled,
        _ => Rest,
    };

    private static ButtonLook Framed(string name, string text, string disabled) => new($"button-{name}-rest", $"button-{name}-hover",
        $"button-{name}-pressed", $"button-{name}-disabled", Color.Hex(text), Color.Hex(disabled));
}
