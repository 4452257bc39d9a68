using core.models.casino;

namespace client.games.casino.videopoker;

/// <summary>The look of a variant: its one hue colours the light on the wall, the felt and the winning row.</summary>
public sealed record VideoPokerSkinData(VideoPokerSkin Skin, Color Hue)
{
    /// <summary>The light on the wall behind the title.</summary>
    public Color Header => Hue.WithAlpha(0.3f);

    /// <summary>The hue at the felt's middle: dark enough for cards and brass to stand out on each of them.</summary>
    public Color Background =>
        Color.Lerp(Look.Night900, Hue, 0.4f / MathF.Max(Hue.R, MathF.Max(Hue.G, Hue.B)));

    public static VideoPokerSkinData Of(string manager) =>
        new(SkinOf(manager), ExtensionMethods.FromHex(VideoPoker.get_win_table_color(manager)));

    // A skin is called like its variant, but for the blanks.
    private static VideoPokerSkin SkinOf(string manager) =>
        Enum.GetValues<VideoPokerSkin>().FirstOrDefault(skin => skin.ToString().Replace("_", "").Equals(
            VideoPokerVariant.Find(manager)?.Name.Replace(" ", ""), StringComparison.OrdinalIgnoreCase), VideoPokerSkin.NONE);
}
