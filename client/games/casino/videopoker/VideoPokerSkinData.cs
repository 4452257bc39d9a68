using core.models.casino;
using core.state;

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

    private static VideoPokerSkin SkinOf(string manager) => manager switch
    {
        GameManager.VIDEOPOKER_ALLAMERICAN => VideoPokerSkin.ALLAMERICAN,
        GameManager.VIDEOPOKER_DEUCESWILD => VideoPokerSkin.DEUCES_WILD,
        GameManager.VIDEOPOKER_DOUBLEBONUS => VideoPokerSkin.DOUBLEBONUS,
        GameManager.VIDEOPOKER_JACKSORBETTER => VideoPokerSkin.JACKSORBETTER,
        GameManager.VIDEOPOKER_JOKERWILD => VideoPokerSkin.JOKERWILD,
        GameManager.VIDEOPOKER_TENSORBETTER => VideoPokerSkin.TENSORBETTER,
        _ => VideoPokerSkin.NONE,
    };
}
