using System.Globalization;
using System.Text;
using SkiaSharp;

namespace engine.text;

/// <summary>
/// A font as texts use it: a letter that its file lacks comes from the other ones, or else from the system's.
/// </summary>
public sealed class Font
{
    private static readonly Dictionary<(FontName, bool, bool), Font> fonts = [];
    private static readonly Dictionary<(string, bool), Face?> faces = [];

    private readonly Face[] files;
    private readonly Letter[] common = new Letter[0x250];
    private readonly Dictionary<int, Letter> others = [];

    private Font(Face[] files) => this.files = files;

    /// <summary>From the base line up to the top of its letters, for a size of 1.</summary>
    public float Ascent => files[0].Ascent;

    /// <summary>From the base line down, for a size of 1.</summary>
    public float Descent => files[0].Descent;

    /// <summary>From line to line, for a size of 1.</summary>
    public float LineHeight => files[0].Ascent + files[0].Descent + files[0].Leading;

    /// <summary>For pictures that write by themselves.</summary>
    public SKTypeface Typeface => files[0].Typeface;

    public static Font Get(FontName name, bool bold = false, bool italic = false)
    {
        if (fonts.TryGetValue((name, bold, italic), out var font)) return font;

        var files = FileNames(name, bold, italic).Select(file => Load(file.Name, file.Slant)).OfType<Face>().ToArray();
        if (files.Length == 0)
            throw new FileNotFoundException("No font could be read. Looked for "
                + string.Join(", ", FileNames(name, bold, italic).Select(file => file.Name + ".ttf"))
                + " below " + string.Join(", ", Assets.Folders) + ".");
        return fonts[(name, bold, italic)] = new Font(files);
    }

    /// <summary>The width of a text in one line.</summary>
    public float Measure(ReadOnlySpan<char> text, float size)
    {
        var width = 0f;
        var before = default(Letter);
        foreach (var rune in text.EnumerateRunes())
        {
            var letter = Find(rune.Value);
            width += letter.Width + letter.After(before);
            before = letter;
        }
        return width * size;
    }

    internal Letter Find(int rune)
    {
        if ((uint)rune < (uint)common.Length)
        {
            ref var letter = ref common[rune];
            return letter.Known ? letter : letter = Search(rune);
        }
        if (!others.TryGetValue(rune, out var other)) others[rune] = other = Search(rune);
        return other;
    }

    /// <summary>Forgets all files, so that another brand's fonts can be found.</summary>
    internal static void Reset()
    {
        fonts.Clear();
        faces.Clear();
    }

    private Letter Search(int rune)
    {
        if (IsInvisible(rune)) return new Letter(null, 0, 0);
        foreach (var file in files)
            if (file.Glyph(rune) is var glyph and not 0) return new Letter(file, glyph, file.Width(glyph));
        if (SystemFonts.With(rune) is { } other && other.Glyph(rune) is var found and not 0)
            return new Letter(other, found, other.Width(found));

        // Glyph 0 stands for what no font has: an empty box.
        return new Letter(files[0], 0, GlyphSheet.BoxWidth);
    }

    /// <summary>Line ends, joiners, an emoji's skin tone and the like take part in a text, but are not seen.</summary>
    private static bool IsInvisible(int rune) => Rune.GetUnicodeCategory(new Rune(rune))
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator
        || rune is >= 0xFE00 and <= 0xFE0F or >= 0x1F3FB and <= 0x1F3FF;

    /// <summary>The best file first; the others stand in for it, or for letters it lacks.</summary>
    private static IEnumerable<(string Name, bool Slant)> FileNames(FontName name, bool bold, bool italic)
    {
        var text = (bold ? "Lato-Bold" : "Lato-Regular", italic);
        if (name == FontName.Text)
        {
            if (italic) yield return (bold ? "Lato-BoldItalic" : "Lato-Italic", false);
            yield return text;
        }
        yield return (name, bold) switch
        {
            (FontName.Title, false) => ("CardroomDisplay-Regular", italic),
            (FontName.Title, true) => ("CardroomDisplay-Medium", italic),
            (FontName.Amount, true) => ("CardroomDisplay-Bold", italic),
            _ => (bold ? "CardroomDisplay-Bold" : "CardroomDisplay-SemiBold", italic),
        };
        if (name != FontName.Text) yield return text;
    }

    private static Face? Load(string name, bool slant)
    {
        if (faces.TryGetValue((name, slant), out var face)) return face;
        if (Assets.File("fonts/" + name, ".ttf", ".otf") is { } path)
        {
            if (SKTypeface.FromFile(path) is { GlyphCount: > 0 } typeface) face = new Face(typeface, slant);
            else Log.Error($"The font file '{path}' can't be read; another font takes its place.");
        }
        return faces[(name, slant)] = face;
    }
}
