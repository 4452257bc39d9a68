namespace engine.widgets;

/// <summary>The pictures and text colours of a kind of button; no picture means none is drawn.</summary>
public sealed record ButtonLook(string? Rest, string? Hover, string? Pressed, string? Disabled, Color Text,
    Color DisabledText)
{
    private static readonly Dictionary<string, ButtonLook> all = new()
    {
        ["slate"] = Framed("slate", Palette.Current.Text, Palette.Current.DisabledText),
        ["flat"] = Flat(Palette.Current.Tab, Palette.Current.DisabledTab),
    };

    /// <summary>Adds a look, or replaces one.</summary>
    public static void Add(string name, ButtonLook look) => all[name] = look;

    public static ButtonLook Get(string name) => all.TryGetValue(name, out var look) ? look
        : throw new ArgumentException($"There is no button look '{name}'; there are: {string.Join(", ", all.Keys)}");

    /// <summary>With a picture for each state, such as "button-slate-rest".</summary>
    public static ButtonLook Framed(string picture, Color text, Color disabledText) => new($"button-{picture}-rest", $"button-{picture}-hover",
        $"button-{picture}-pressed", $"button-{picture}-disabled", text, disabledText);

    /// <summary>Only a text, until the pointer comes.</summary>
    public static ButtonLook Flat(Color text, Color disabledText) => Framed("flat", text, disabledText) with { Rest = null, Disabled = null };

    public string? Picture(WidgetState state) => state switch
    {
        WidgetState.Hover => Hover,
        WidgetState.Pressed => Pressed,
        WidgetState.Disabled => Disabled,
        _ => Rest,
    };
}
