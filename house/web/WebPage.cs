using static System.Net.WebUtility;

namespace house.web;

/// <summary>What the house's pages for a browser have in common: the room's colours, and one framed sheet.</summary>
internal static class WebPage
{
    /// <summary>All that a browser may load for one: pictures of the house, and the style in the page.</summary>
    public const string Policy = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'";

    /// <param name="sheet">One element, written in HTML.</param>
    public static string Of(string title, string style, string sheet, string language = "") => $$"""
        <!doctype html>
        <html lang="{{language}}">
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width, initial-scale=1">
        <title>{{HtmlEncode(title)}}</title>
        <style>
          body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #0A1C23; color: #F4ECD8; font: 20px Georgia, serif }
          body > * { margin: 24px; border: 1px solid #D9B160; border-radius: 14px; background: linear-gradient(#17404C, #0F2C36) }
          {{style}}
        </style>
        {{sheet}}
        """;
}
