/*
 * Builds the terms of use as one HTML page. Of chooses the language, encodes the folder for HTML
 * and passes it to Hungarian or English, and WebPage.Of wraps the result in the common frame
 * together with Style. Both texts take in the same Licences table, so a change there shows in
 * both. Only the exact code hu_HU gives Hungarian; any other string gives English.
 */
using static System.Net.WebUtility;

namespace house.web;

/// <summary>What a player agrees to, on one page: what chips are worth, what is kept where, and whose work is in the game.</summary>
public static class TermsPage
{
    /// <summary>
    /// WebPage.Of puts these rules after its own, in the same style element. This is a plain raw
    /// string, so the braces stay as they are; written straight into the interpolated texts below,
    /// they would be read as holes. The folder stands in a code element, where overflow-wrap lets a
    /// long path break.
    /// </summary>
    private const string Style = """
        main { max-width: 34em; padding: 2em 2.4em; line-height: 1.55 }
        nav { float: right; font-size: .8em }
        a { color: #B4CACB }
        h1 { margin: 0; color: #EBCB85; font-weight: normal; font-size: 2em }
        h2 { margin: 1.4em 0 .3em; color: #EBCB85; font-weight: normal; font-size: 1.25em }
        h2 span { display: inline-block; width: 1.3em; color: #D9B160 }
        p { margin: .4em 0 }
        table { border-spacing: 0; font-size: .85em; color: #B4CACB }
        td { padding: .2em 1em .2em 0; vertical-align: top }
        td:first-child { white-space: nowrap; color: #F4ECD8 }
        code { color: #F6E3B4; font-size: .85em; overflow-wrap: anywhere }
        """;

    /// <summary>
    /// Cells and rows have no end tags, which HTML allows: the next one closes the one before. The
    /// table goes into the page unencoded, so a name with an ampersand would need an entity.
    /// </summary>
    private const string Licences = """
        <table>
          <tr><td>SIL OFL 1.1<td>Lato, Cardroom Display
          <tr><td>MIT<td>.NET, SkiaSharp, Svg.Skia, HarfBuzzSharp, ExCSS, SDL3-CS
          <tr><td>zlib<td>SDL, raylib, Raylib-cs
          <tr><td>BSD 3-Clause<td>Skia
          <tr><td>MS-PL<td>SVG.NET
        </table>
        """;

    /// <param name="folder">Where the house keeps its accounts; null if it keeps none.</param>
    public static string Of(string language, string? folder) => language == "hu_HU"
        ? WebPage.Of("Felhasználási feltételek", Style, Hungarian(HtmlEncode(folder)), "hu")
        : WebPage.Of("Terms of use", Style, English(HtmlEncode(folder)), "en");

    /// <summary>
    /// Expects the folder already encoded and puts it in as it stands. Null stays null through
    /// HtmlEncode, and chooses the sentence about forgetting. The link is relative: from
    /// terms/en_US, hu_HU leads to terms/hu_HU.
    /// </summary>
    private static string English(string? folder) => $"""
        <main>
          <nav><a href="hu_HU" lang="hu">Magyarul</a></nav>
          <h1>Terms of use</h1>
          <h2><span>♠</span>Chips are worth nothing</h2>
          <p>Chips, bonus points and VIP days are there to play with. They cost no money and can’t be turned into any. The prices in the shops are only for show, and prizes aren’t shipped.</p>
          <h2><span>♥</span>Everything stays in the house</h2>
          <p>The house runs on the computer of whoever opened it: on yours, if you play alone. It keeps your name, your chips, your friends, the hands you have played and whatever else you enter, and none of that goes anywhere else. Of your password it keeps only a fingerprint, which nobody can turn back into it.</p>
          <p>{(folder == null ? "When this house closes, it forgets all that." : $"All that lies there, in this folder. Without it, the house has forgotten you:<br><code>{folder}</code>")}</p>
          <p>The game itself remembers your settings, your login and a log of its work, on the computer that you play on.</p>
          <h2><span>♣</span>Whose work this is</h2>
          <p>Drawings, sounds and texts were made for this game. The fonts and the programs it is built on come under these licences:</p>
          {Licences}
        </main>
        """;

    /// <summary>
    /// Has the same sections and the same two cases for the folder as the English text, so a change
    /// of substance belongs in both.
    /// </summary>
    private static string Hungarian(string? folder) => $"""
        <main>
          <nav><a href="en_US" lang="en">In English</a></nav>
          <h1>Felhasználási feltételek</h1>
          <h2><span>♠</span>A zseton nem ér pénzt</h2>
          <p>A zseton, a bónuszpont és a VIP-nap játékra való. Pénzbe nem kerül, és pénzre nem váltható. A boltokban az ár csak dísz, a nyereményeket pedig nem postázzuk.</p>
          <h2><span>♥</span>Minden a házban marad</h2>
          <p>A ház annak a gépén fut, aki megnyitotta: ha egyedül játszol, a tieden. Megőrzi a nevedet, a zsetonjaidat, a barátaidat, a leosztásaidat és mindazt, amit még megadsz, és ebből semmi sem kerül máshová. A jelszavadból csak egy lenyomatot tart meg, amelyből senki sem olvashatja ki.</p>
          <p>{(folder == null ? "Amikor ez a ház bezár, mindezt elfelejti." : $"Mindez ott, ebben a mappában van. Nélküle a ház elfelejtett téged:<br><code>{folder}</code>")}</p>
          <p>A játék maga a beállításaidat, a belépésedet és a működése naplóját jegyzi meg, azon a gépen, amelyen játszol.</p>
          <h2><span>♣</span>Kinek a munkája</h2>
          <p>A rajzok, a hangok és a szövegek ehhez a játékhoz készültek. A betűtípusokra és a felhasznált programokra ezek a licencek vonatkoznak:</p>
          {Licences}
        </main>
        """;
}
