using static System.Net.WebUtility;

namespace house.web;

/// <summary>
/// The page on which a shared screenshot is shown. It has no words of its own, so it suits every language.
/// </summary>
public static class ScreenshotPage
{
    private const string Style = """
        figure { padding: 16px }
        img { display: block; margin: auto; max-width: 100%; max-height: 76vh; border-radius: 6px }
        figcaption { margin-top: 14px; text-align: center; overflow-wrap: anywhere }
        b { margin-right: .5em; color: #EBCB85 }
        """;

    public static string Of(Screenshot shot) => WebPage.Of(shot.Player, Style, $"""
        <figure>
          <img src="{shot.Id}.jpg" alt="">
          <figcaption><b>{HtmlEncode(shot.Player)}</b> {HtmlEncode(shot.Comment)}</figcaption>
        </figure>
        """);
}
