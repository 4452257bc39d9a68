namespace client.ui.skin;

/// <summary>
/// A picture that takes the brand's skin colour when it is first shown, and keeps its own transparency.
/// </summary>
public sealed class SkinnedImage : Image
{
    private bool skinned;

    /// <summary>Added to the brightness of the skin colour, which runs from 0 to 1.</summary>
    public float BrightnessModifier;

    /// <summary>The brand's colour, brighter or darker, with the same hue and saturation.</summary>
    public static Color Shade(float brightnessModifier)
    {
        var skin = (ClientConfig.clientData?.SkinColor ?? Look.Leather).WithAlpha(1);
        if (brightnessModifier == 0) return skin;
        var brightness = MathF.Max(skin.R, MathF.Max(skin.G, skin.B));
        return new Color(Shifted(skin.R), Shifted(skin.G), Shifted(skin.B));

        // Black has no hue, and turns grey.
        float Shifted(float channel) =>
            Math.Clamp((brightness > 0 ? channel / brightness : 1) * (brightness + brightnessModifier), 0, 1);
    }

    public static void ApplyToImage(SkinnedImage img, float brightnessModifier) =>
        img.Color = Shade(brightnessModifier).WithAlpha(img.Color.A);

    /// <summary>Tints all that are shown once more, as after a change of the brand's colour.</summary>
    [Given]
    public static void ApplyToAll()
    {
        foreach (var img in Scenes.All<SkinnedImage>().Where(img => img.Node.ActiveInScene))
            ApplyToImage(img, img.BrightnessModifier);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (skinned) return;
        skinned = true;
        ApplyToImage(this, BrightnessModifier);
    }
}
