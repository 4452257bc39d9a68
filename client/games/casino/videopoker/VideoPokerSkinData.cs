using core.models.casino;
using core.state;

namespace client.games.casino.videopoker;

/// <summary>Each variant has one hue, which colours the light on the wall, the felt and the winning row.</summary>
public sealed record VideoPokerSkinData(VideoPokerSkin Skin, string Manager)
{
    public static readonly VideoPokerSkinData[] Skins =
    [
        new(VideoPokerSkin.ALLAMERICAN, GameManager.VIDEOPOKER_ALLAMERICAN),
        new(VideoPokerSkin.DEUCES_WILD, GameManager.VIDEOPOKER_DEUCESWILD),
        new(VideoPokerSkin.DOUBLEBONUS, GameManager.VIDEOPOKER_DOUBLEBONUS),
        new(VideoPokerSkin.JACKSORBETTER, GameManager.VIDEOPOKER_JACKSORBETTER),
        new(VideoPokerSkin.JOKERWILD, GameManager.VIDEOPOKER_JOKERWILD),
        new(VideoPokerSkin.TENSORBETTER, GameManager.VIDEOPOKER_TENSORBETTER),
    ];

    public Color Hue { get; } = ExtensionMethods.FromHex(VideoPoker.get_win_table_color(Manager));

    /// <summary>The light on the wall behind the title.</summary>
    public Color Header => Hue.WithAlpha(0.3f);

    /// <summary>The hue at the felt's middle: dark enough for cards and brass to stand out on each of them.</summary>
    public Color Background => Color.Lerp(Look.Night900, Hue, 0.4f / MathF.Max(Hue.R, MathF.Max(Hue.G, Hue.B)));

    public static VideoPokerSkinData Of(string manager) => Array.Find(Skins, data => data.Manager == manager) ?? new(VideoPokerSkin.NONE, manager);
}
