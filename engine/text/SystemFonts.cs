using SkiaSharp;

namespace engine.text;

/// <summary>The fonts of the machine, for letters that the game's own lack: emoji, Chinese, whatever players write.</summary>
internal static class SystemFonts
{
    private const int FirstEmoji = 0x1F000;

    private static readonly Dictionary<string, Face> faces = [];
    private static SKTypeface[]? installed;

    /// <summary>A font that has the letter; null when the machine has none.</summary>
    public static Face? With(int letter)
    {
        if ((SKFontManager.Default.MatchCharacter(letter) ?? Search(letter)) is not { } typeface) return null;
        if (!faces.TryGetValue(typeface.FamilyName, out var face)) faces[typeface.FamilyName] = face = new Face(typeface, false);
        return face;
    }

    // On Linux the library knows the font files, but does not look for a letter in them.
    private static SKTypeface? Search(int letter)
    {
        installed ??= [.. SKFontManager.Default.FontFamilies.Order().Select(SKFontManager.Default.MatchFamily).OfType<SKTypeface>()];
        var liked = letter >= FirstEmoji ? "Emoji" : "Sans";
        return installed.OrderByDescending(typeface => typeface.FamilyName.Contains(liked)).FirstOrDefault(typeface => Has(typeface, letter));
    }

    private static bool Has(SKTypeface typeface, int letter)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(letter);
    }
}
