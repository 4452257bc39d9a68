using core.models.casino;

namespace client.games.casino.videopoker;

/// <summary>Each variant has one hue, which colours the light on the wall, the felt and the winning row.</summary>
internal static class VideoPokerSkin
{
    public static Color Hue(string manager) => ExtensionMethods.FromHex(VideoPoker.get_win_table_color(manager));

    /// <summary>The hue at the felt's middle: dark enough for cards and brass to stand out on each of them.</summary>
    public static Color Felt(string manager)
    {
        var hue = Hue(manager);
        var brightest = MathF.Max(hue.R, MathF.Max(hue.G, hue.B));
        return Color.Lerp(Look.Night900, hue, 0.4f / brightest);
    }
}
