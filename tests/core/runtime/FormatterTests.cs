/*
 * Fixes the exact texts that players are shown for money, time spans and rows of game tables. The
 * money and time tests are tables of input and expected text, so each row stands for one rule. The
 * last test runs both forms of ListGamesFormatter, the single record and the list of keys and
 * values, and compares the resulting JSON, including the order of the added fields.
 */
using System.Globalization;
using core.runtime;

namespace tests.core.runtime;

public class FormatterTests
{
    /// <summary>
    /// Digits are cut, not rounded: 1234.5678 gives 1,234.56. The reduced form starts at 100,000
    /// and cuts to four digits, as in 12.34M for 12345678, but the whole part is never shortened.
    /// Zeros stay where something was cut off, so 1000500 is 1.000M while 100000 is 100K.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0", "0.00")]
    [InlineData(0.5, "0.5", "0.5", "0.50")]
    [InlineData(999, "999", "999", "999.00")]
    [InlineData(1234.5, "1,234.5", "1,234.5", "1,234.50")]
    [InlineData(1234.5678, "1,234.56", "1,234.56", "1,234.56")]
    [InlineData(1234.001, "1,234.00", "1,234.00", "1,234.00")]
    [InlineData(-123, "-123", "-123", "-123.00")]
    [InlineData(-123456, "-123,456", "-123,456", "-123,456.00")]
    [InlineData(99999, "99,999", "99,999", "99,999.00")]
    [InlineData(100000, "100,000", "100K", "100,000.00")]
    [InlineData(999999, "999,999", "999.9K", "999,999.00")]
    [InlineData(1000500, "1,000,500", "1.000M", "1,000,500.00")]
    [InlineData(1234567, "1,234,567", "1.234M", "1,234,567.00")]
    [InlineData(12345678, "12,345,678", "12.34M", "12,345,678.00")]
    [InlineData(1234567890, "1,234,567,890", "1,234.5M", "1,234,567,890.00")]
    [InlineData(1e15, "1,000,000,000,000,000", "1,000,000,000M", "1,000,000,000,000,000.00")]
    public void Money_is_grouped_cut_and_shortened(double amount, string plain, string reduced, string padded)
    {
        var before = CultureInfo.CurrentCulture;
        // Hungarian writes a decimal comma, so a formatter that followed the device's culture
        // would fail here.
        CultureInfo.CurrentCulture = new CultureInfo("hu-HU");
        Assert.Equal((plain, reduced, padded), (Money.format(amount), Money.format(amount, true), Money.format(amount, false, true)));
        CultureInfo.CurrentCulture = before;
    }

    /// <summary>
    /// Text behind the number is ignored, but a leading space already makes it NaN.
    /// </summary>
    [Theory]
    [InlineData("2500000", "2.5M")]
    [InlineData("12.5 chips", "12.5")]
    [InlineData(" 5", "NaN")]
    [InlineData("chips", "NaN")]
    [InlineData(null, "NaN")]
    public void Money_is_read_from_the_start_of_a_text(string? text, string money) => Assert.Equal(money, Money.formatStr(text, true));

    /// <summary>
    /// Both masks count days as 8, hours as 4, minutes as 2 and seconds as 1. The last argument
    /// keeps a unit even at zero; a unit that isn't zero appears anyway, so 3605 with mask 1 has
    /// its hour and seconds but no minutes: 01:05. Seconds are shown even with mask 0, and negative
    /// spans count as zero.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 15, "00d 00:00:00")]
    [InlineData(90061, 15, 15, "01d 01:01:01")]
    [InlineData(8640000, 15, 15, "100d 00:00:00")]
    [InlineData(86399, 15, 7, "23:59:59")]
    [InlineData(86400, 15, 7, "01d 00:00:00")]
    [InlineData(125, 15, 3, "02:05")]
    [InlineData(3605, 15, 1, "01:05")]
    [InlineData(0, 15, 0, "00")]
    [InlineData(3725, 0, 15, "0d 1:2:5")]
    [InlineData(5, 14, 3, "00:5")]
    [InlineData(-30, 15, 15, "00d 00:00:00")]
    [InlineData(-30, 15, 1, "00")]
    public void Seconds_become_units(int seconds, int pad, int include, string text) =>
        Assert.Equal(text, TimeFormatter.formatSecs(seconds, pad, include));

    /// <summary>
    /// Fractions are dropped towards zero, and the result is negative when the second date is the
    /// earlier one.
    /// </summary>
    [Theory]
    [InlineData(1.9, 1)]
    [InlineData(-1.9, -1)]
    [InlineData(0, 0)]
    public void Differences_are_whole_seconds(double seconds, int whole)
    {
        var start = new DateTime(2026, 3, 1);
        Assert.Equal(whole, TimeFormatter.dateDiffSecs(start, start.AddSeconds(seconds)));
    }

    [Fact]
    public void Rows_of_tables_are_made_ready_for_display()
    {
        // The shortened average pot keeps its raw number in stat_avgpot_n. A null or missing limit
        // becomes a dash.
        const string row = """{"plys_n":"3","max_plys_n":"9","stake_lo":100000,"stake_hi":200000,"normT":"8","sl_ef":null,"stat_avgpot":1234567}""";
        Assert.Equal(
            """{"plys_n":"3","max_plys_n":"9","stake_lo":100000,"stake_hi":200000,"normT":"8","sl_ef":"-","stat_avgpot":"1.234M","seats":"3/9","""
            + """
              "stakes":"100K/200,000","empty":false,"full":false,"fast":true,"statlimit":false,"sl_rn":"-","stat_avgpot_n":1234567}
              """,
            ListGamesFormatter.formatItem(Record.Parse(row)).ToJson());

        // Lists carry values by position, so the added ones go at the end of each row. Here both
        // stakes are shortened, whereas the single record above has its upper stake in full.
        var list = Record.Parse("""
            {"keys":["plys_n","max_plys_n","stake_lo","stake_hi","normT","sl_ef","sl_rn","stat_avgpot"],
             "values":[["9","9",100000,200000,"9",12,"x",5]]}
            """);
        Assert.Equal("""[["9","9",100000,200000,"9","12%","x","5","9/9","100K/200K",false,true,false,true,5,null,null]]""",
            Json.Write(ListGamesFormatter.format(list)["values"]));
    }
}
