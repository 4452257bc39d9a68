using static System.Net.WebUtility;

namespace house.web;

/// <summary>
/// The page on which a shared screenshot is shown. It has no words of its own, so it suits every language.
/// </summary>
public static class ScreenshotPage
{
    /// <summary>All that a browser may load for it: the picture, and the style in the page.</summary>
    public const string Policy = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'";

    public static string Of(Screenshot shot) => $$"""
        <!doctype html>
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width, initial-scale=1">
        <title>{{HtmlEncode(shot.Player)}}</title>
        <style>
          body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #0A1C23; color: #F4ECD8; font: 20px Georgia, serif }
          figure { margin: 24px; padding: 16px; border: 1px solid #D9B160; border-radius: 14px; background: linear-gradient(#17404C, #0F2C36) }
          img { display: block; margin: auto; max-width: 100%; max-height: 76vh; border-radius: 6px }
          figcaption { margin-top: 14px; text-align: center; overflow-wrap: anywhere }
          b { margin-right: .5em; color: #EBCB85 }
        </style>
        <figure>
          <img src="{{shot.Id}}.jpg" alt="">
          <figcaption><b>{{HtmlEncode(shot.Player)}}</b> {{HtmlEncode(shot.Comment)}}</figcaption>
        </figure>
        """;
}
