using SkiaSharp;

namespace engine.text;

/// <summary>
/// The fonts of the machine, for letters that the game's own lack: emoji, Chinese, whatever players write.
/// </summary>
internal static class SystemFonts
{
    private const int FirstEmoji = 0x1F000;

    private static readonly Dictionary<string, Face> faces = [];

    /// <summary>A font that has the letter; null when the machine has none.</summary>
    public static Face? With(int letter)
    {
        if (SKFontManager.Default.MatchCharacter(letter >= FirstEmoji ? "emoji" : "sans-serif", letter) is not { } typeface)
            return null;
        if (!faces.TryGetValue(typeface.FamilyName, out var face))
            faces[typeface.FamilyName] = face = new Face(typeface, false);
        return face;
    }
}
