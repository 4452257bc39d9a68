namespace client.ui.kit;

/// <summary>The colours of the game, by the names a designer uses.</summary>
public static class Look
{
    /// <summary>Night, from the darkest (wells) to the lightest (borders): walls, panels, lines.</summary>
    public static readonly Color Night950 = Color.Hex("#061318"), Night900 = Color.Hex("#0A1C23"),
        Night800 = Color.Hex("#12323C"), Night700 = Color.Hex("#194350"), Night600 = Color.Hex("#235765"), Night500 = Color.Hex("#34707F");

    /// <summary>A hollow in a panel: fields, strips, the grounds of numbers.</summary>
    public static readonly Color Well = Color.Hex("#081920");

    /// <summary>Text on night: main, second, captions. Straight on the wall, captions take the second one.</summary>
    public static readonly Color Ivory = Color.Hex("#F4ECD8"), Mist = Color.Hex("#B4CACB"), Haze = Color.Hex("#8FAEB2");

    /// <summary>The one accent: light, text, line, deep, edge, and the ink that is written on it.</summary>
    public static readonly Color BrassLight = Color.Hex("#F6E3B4"), Brass = Color.Hex("#EBCB85"), BrassLine = Color.Hex("#D9B160"),
        BrassDeep = Color.Hex("#BD8C3C"), BrassEdge = Color.Hex("#7A5820"), OnBrass = Color.Hex("#241A06");

    public static readonly Color FeltLight = Color.Hex("#1F7A74"), Felt = Color.Hex("#15605E"), FeltDark = Color.Hex("#0A3A3D");

    /// <summary>Entries of the side menu, at rest and chosen.</summary>
    public static readonly Color Leather = Color.Hex("#4F0006"), LeatherChosen = Color.Hex("#870007");

    public static readonly Color Wine = Color.Hex("#8E2333");
    public static readonly Color Good = Color.Hex("#8FD0A4"), Bad = Color.Hex("#FF9C8C"), Online = Color.Hex("#00C700"),
        Larkspur = Color.Hex("#6B74C0");

    /// <summary>Cards, speech and toasts, and what is written on them.</summary>
    public static readonly Color Paper = Color.Hex("#FBF5E6"), OnPaper = Color.Hex("#15242C");

    /// <summary>What shines through a card that counts no more: it is ivory in the shade, and not green like the felt.</summary>
    public static readonly Color CardShade = Color.Hex("#6B5A40");

    /// <summary>Ribbons of offers: in the chip shop, and for a bonus token.</summary>
    public static readonly Color Offer = Color.Hex("#23B5DC"), Token = Color.Hex("#73A900");

    /// <summary>Laid over everything behind a menu or a question.</summary>
    public static readonly Color Dimmer = new(0, 0, 0, 100 / 255f);

    // Texts that can't be pressed: in general, and those that are quiet anyway.
    private static readonly Color disabled = Color.Hex("#6E8D92"), disabledMist = Color.Hex("#5B7A80");

    // Lines that can be seen on every night.
    private static readonly Color edge = Color.Hex("#41808F");

    /// <summary>What a window itself writes on a main button, which may be another colour in a brand.</summary>
    public static Color OnMainButton => ButtonLook.Get("brass").Text;

    private static readonly Color panel = Color.Hex("#143944"), ink = Color.Hex("#04202A");

    /// <summary>Gives the engine's widgets these colours.</summary>
    public static void Wear()
    {
        Palette.Current = new Palette
        {
            Text = Ivory,
            DisabledText = disabled,
            Hint = Haze,
            Tab = Mist,
            DisabledTab = disabledMist,
            Chosen = Brass,
            Caret = BrassLight,
            Selection = Night500,
            Fill = BrassLine,
            List = Color.Hex("#0D2A34"),
            ListEdge = edge,
            ScrollThumb = edge,
            ScrollTrack = Well,
        };
        ButtonLook.Add("slate", ButtonLook.Framed("slate", Ivory, disabled));
        ButtonLook.Add("brass", ButtonLook.Framed("brass", OnBrass, Color.Hex("#A09A80")));
        ButtonLook.Add("wine", ButtonLook.Framed("wine", Ivory, Color.Hex("#93808A")));
        ButtonLook.Add("flat", ButtonLook.Flat(Mist, disabledMist));
    }

    /// <summary>
    /// A colour that arrives as data (a state, a table's name) keeps its hue, and
    /// becomes light enough to be read on a panel.
    /// </summary>
    public static Color Legible(Color color, Color? ground = null)
    {
        const float readable = 4.5f, step = 0.03f;
        var (hue, saturation, lightness) = Parts(color);
        saturation = MathF.Min(saturation, 0.75f);
        lightness = MathF.Max(lightness, 0.62f);
        var behind = Luminance(ground ?? panel);
        while (lightness < 1 && (Luminance(Mix(hue, saturation, lightness)) + 0.05f) / (behind + 0.05f) < readable)
            lightness += step;
        return Mix(hue, saturation, MathF.Min(lightness, 1)) with { A = color.A };
    }

    /// <summary>White or ink, whichever reads better on a bright fill.</summary>
    public static Color On(Color fill)
    {
        var light = Luminance(fill) + 0.05f;
        return 1.05f / light >= light / (Luminance(ink) + 0.05f) ? Color.White : ink;
    }

    private static (float Hue, float Saturation, float Lightness) Parts(Color c)
    {
        float most = MathF.Max(c.R, MathF.Max(c.G, c.B)), least = MathF.Min(c.R, MathF.Min(c.G, c.B)), range = most - least;
        var lightness = (most + least) / 2;
        if (range <= 0) return (0, 0, lightness);
        var hue = most == c.R ? ((c.G - c.B) / range + 6) % 6
            : most == c.G ? (c.B - c.R) / range + 2 : (c.R - c.G) / range + 4;
        return (hue, range / (1 - MathF.Abs(2 * lightness - 1)), lightness);
    }

    private static Color Mix(float hue, float saturation, float lightness)
    {
        var strong = (1 - MathF.Abs(2 * lightness - 1)) * saturation;
        var middle = strong * (1 - MathF.Abs(hue % 2 - 1));
        var rest = lightness - strong / 2;
        var (r, g, b) = ((int)hue % 6) switch
        {
            0 => (strong, middle, 0f),
            1 => (middle, strong, 0f),
            2 => (0f, strong, middle),
            3 => (0f, middle, strong),
            4 => (middle, 0f, strong),
            _ => (strong, 0f, middle),
        };
        return new Color(r + rest, g + rest, b + rest);
    }

    private static float Luminance(Color c) =>
        0.2126f * Linear(c.R) + 0.7152f * Linear(c.G) + 0.0722f * Linear(c.B);

    private static float Linear(float v) =>
        v <= 0.03928f ? v / 12.92f : MathF.Pow((v + 0.055f) / 1.055f, 2.4f);
}
