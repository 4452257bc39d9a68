using SkiaSharp;
using Svg.Skia.TypefaceProviders;

namespace engine.draw.pictures;

/// <summary>Gives texts inside of vector art the game's own fonts, so they look the same on every machine.</summary>
internal sealed class ShippedFonts : ITypefaceProvider
{
    public SKTypeface? FromFamilyName(string fontFamily, SKFontStyleWeight fontWeight,
        SKFontStyleWidth fontWidth, SKFontStyleSlant fontStyle)
    {
        var bold = fontWeight >= SKFontStyleWeight.SemiBold;
        var name = fontFamily.Contains("Display", StringComparison.OrdinalIgnoreCase)
            ? FontName.Title
            : FontName.Text;
        return Font.Get(name, bold, fontStyle != SKFontStyleSlant.Upright).Typeface;
    }
}
