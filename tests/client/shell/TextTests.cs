using System.Globalization;
using client.shell.utils;
using core.state;

namespace tests.client.shell;

/// <summary>What players read: looked up, filled in, counted.</summary>
public class TextTests : IDisposable
{
    public TextTests()
    {
        CoreState.Reset();
        string[] units = ["YEAR", "MONTH", "WEEK", "DAY", "HOUR", "MINUTE", "SECOND"];
        var rows = units.SelectMany(unit => (string[])[unit, unit + "S"])
            .SelectMany(unit => (string[])[unit + "_LEFT", "FOR_" + unit, "INTERVAL_" + unit])
            .Select(key => (object?[])["en_US", "generic", key, key + " %(count)"])
            .Append(["en_US", "generic", "INTERVAL_MOMENT", "INTERVAL_MOMENT %(count)"])
            .Append(["en_US", "generic", "BREAK", "a\\nb\\\\c %(who)"])
            .Append(["hu_HU", "generic", "BREAK", ""])
            .Append(["en_US", "generic", "DATE", "d MMM yyyy"])
            .Append(["hu_HU", "generic", "DATE", "yyyy. MMM d."]);
        Localization.setLocales(Json.Write(new Record { ["cols"] = (string[])["CODE", "NAME", "KEYWORD", "VALUE"], ["rows"] = rows }));
    }

    public void Dispose() => CoreState.Reset();

    [Theory]
    [InlineData("en-US", "hu_HU", "2026. dec. 26. 18:05")]
    [InlineData("en-GB", "en_US", "26 Dec 2026 18:05")]
    [InlineData("hu-HU", "en_US", "26 Dec 2026 18:05")]
    public void A_date_is_written_in_the_games_language_whatever_the_desktop_speaks(string desktop, string language, string expected)
    {
        var before = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
        // As the program does when it starts.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(desktop);
        Localization.changeLanguage(language);
        var written = Localized.DateAndTime(new DateTime(2026, 12, 26, 18, 5, 30));
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = before;
        Assert.Equal(expected, written);
        Assert.Equal("soon", Localized.DateAndTime("soon"));
    }

    [Fact]
    public void A_text_is_unescaped_and_filled_in_and_a_missing_one_is_seen_and_noted_once()
    {
        Assert.Equal("a\nb\\c you", Localized.Get("generic", "BREAK", new LParams { ["who"] = "you" }));
        Assert.Equal("a\nb\\c ", Localized.Get("generic", "BREAK", new { who = (string?)null }));
        Assert.Equal("a\nb\\c %(who)", Localized.Get("generic", "BREAK", ["count", "3"]));
        Assert.Equal("#generic.NONE#", Localized.Get("generic", "NONE"));
        Localized.Get("generic", "NONE");
        Assert.Single(Localized.GetMissingKeyList().Split("\r\n"), key => key == "generic.NONE");
        Assert.Equal("else", Localized.GetIfExists("generic", "NEITHER", "else"));
        Assert.DoesNotContain("NEITHER", Localized.GetMissingKeyList());
    }

    [Theory]
    [InlineData(0, "SECOND_LEFT 0")]
    [InlineData(60, "SECONDS_LEFT 60")]
    [InlineData(150, "MINUTES_LEFT 2")]
    [InlineData(24 * 3600, "HOURS_LEFT 24")]
    [InlineData(25 * 3600, "DAY_LEFT 1")]
    [InlineData(60 * 3600, "DAYS_LEFT 2")]
    [InlineData(365 * 86400, "DAYS_LEFT 365")]
    [InlineData(400 * 86400, "YEAR_LEFT 1")]
    [InlineData(730 * 86400, "YEARS_LEFT 2")]
    public void Time_left_is_told_in_its_largest_unit(double seconds, string text) => Assert.Equal(text, StringUtils.GetTimeLeft(seconds * 1000));

    [Theory]
    [InlineData(30, true, "FOR_MINUTE 0")]
    [InlineData(5400, true, "FOR_HOURS 2")]
    [InlineData(30 * 3600, true, "FOR_DAY 1")]
    [InlineData(7 * 86400, true, "FOR_WEEK 1")]
    [InlineData(7 * 86400, false, "FOR_DAYS 7")]
    [InlineData(8 * 86400, true, "FOR_WEEKS 1")]
    public void A_duration_can_be_told_in_weeks(double seconds, bool weeks, string text) =>
        Assert.Equal(text, StringUtils.GetTimeLeftFor(seconds, weeks));

    [Theory]
    [InlineData(400, "INTERVAL_YEAR 1, INTERVAL_MONTH 1, INTERVAL_DAYS 5")]
    [InlineData(14, "INTERVAL_WEEKS 2")]
    [InlineData(0, "")]
    public void Days_are_split_into_all_units(double days, string text) => Assert.Equal(text, StringUtils.GetExactTimeLeft(days));

    [Theory]
    [InlineData(13 * 24 + 23, "INTERVAL_WEEK 1")]
    [InlineData(14 * 24, "INTERVAL_WEEKS 2")]
    [InlineData(1.99, "INTERVAL_HOUR 1")]
    [InlineData(0.02, "INTERVAL_MINUTE 1")]
    [InlineData(0.008, "INTERVAL_MOMENT 0")]
    public void An_interval_is_rounded_down(double hours, string text) => Assert.Equal(text, TimeSpan.FromHours(hours).DurationText());

    [Fact]
    public void Amounts_and_colours_are_the_same_on_every_desktop()
    {
        Assert.Equal(("2", "4", "-2"),
            (2.5.MoneyFormat(whole_numbers: true), 3.5.MoneyFormat(whole_numbers: true), (-2.5).MoneyFormat(whole_numbers: true)));
        Assert.Equal("1,234.5", 1234.5.MoneyFormat(false));
        Assert.Equal(("-", "1.5"), (double.NaN.ToDisplayString(), 1.5.ToDisplayString()));
        Assert.Equal(new Color(1, 0, 0), ExtensionMethods.FromHex("FF000012"));
        Assert.Equal([Color.White, Color.White, Color.White],
            [ExtensionMethods.FromHex("#FF0000"), ExtensionMethods.FromHex("ABC"), ExtensionMethods.FromHex("red wine")]);
    }
}
