/*
 * Checks how one row of the hold'em lobby turns raw column texts into typed values, flags and
 * display texts. Most tests build a row with the Row helper, which hands setData the values, their
 * keys and a map from key to position, and then read the derived members. Columns that a test
 * leaves out keep their defaults, which isn't the same as a column holding null.
 */
using core.models.lobby;

namespace tests.core.models;

public class GameListItemHoldemTests
{
    /// <summary>
    /// One positive limit in either column makes the row elite. Zero and negative numbers show as a
    /// dash but keep their value. A dash as input gives 0 for the whole number and NaN for the
    /// double, and null gives -1 for both.
    /// </summary>
    [Theory]
    [InlineData("15", "0", "15%", 15, "-", 0, true)]
    [InlineData("-", "-", "-", 0, "-", double.NaN, false)]
    [InlineData("-5", "200", "-", -5, "200", 200, true)]
    [InlineData(null, null, "-", -1, "-", -1, false)]
    public void Limits_on_players_are_read(string? ef, string? rn, string shownEf, int efN, string shownRn, double rnN, bool elite)
    {
        var row = Row(("sl_ef", ef), ("sl_rn", rn));
        Assert.Equal((shownEf, efN, shownRn, rnN, elite, elite), (row.sl_ef, row.sl_ef_n, row.sl_rn, row.sl_rn_n, row.elite, row.statlimit));
    }

    [Fact]
    public void Without_columns_for_limits_a_table_has_none_but_counts_as_elite()
    {
        // Both columns are missing here, not null, so the numbers are 0 instead of -1 and elite is
        // true although no limit is set.
        var row = Row(("iname", "x"));
        Assert.Equal((false, true, 0, 0), (row.statlimit, row.elite, row.sl_ef_n, row.sl_rn_n));
    }

    /// <summary>
    /// A table is playable only between the extremes: with 6 seats, 3 players will do, but 0 and 6
    /// won't.
    /// </summary>
    [Theory]
    [InlineData("0", true, false, false, "0/6")]
    [InlineData("3", false, false, true, "3/6")]
    [InlineData("6", false, true, false, "6/6")]
    public void Seats_say_whether_one_can_play(string players, bool empty, bool full, bool playable, string seats)
    {
        var row = Row(("plys_n", players), ("max_plys_n", "6"));
        Assert.Equal((empty, full, playable, seats), (row.empty, row.full, row.playable, row.seats));
    }

    /// <summary>
    /// The short form turns 100000 into 100K, while the long form only adds separators. Small
    /// stakes and fractions look the same in both.
    /// </summary>
    [Theory]
    [InlineData("50", "100", "50/100", "50/100")]
    [InlineData("100000", "200000", "100K/200K", "100,000/200,000")]
    [InlineData("2.5", "5", "2.5/5", "2.5/5")]
    public void Stakes_are_written_short_and_long(string lo, string hi, string brief, string full)
    {
        var row = Row(("stake_lo", lo), ("stake_hi", hi));
        Assert.Equal((brief, full), (row.stakes, row.stakes_long));
    }

    /// <summary>
    /// A stake outside the known ones, such as 7, has no colour and gives null.
    /// </summary>
    [Theory]
    [InlineData(5, false, "GREEN_TABLE")]
    [InlineData(2.5, false, "ORANGE_TABLE")]
    [InlineData(2, true, "YELLOW_TABLE")]
    [InlineData(20, true, "BLUE_TABLE")]
    [InlineData(7, false, null)]
    public void Stakes_have_a_colour(double small, bool fixedLimit, string? key) =>
        Assert.Equal(key, new GameListItemHoldem().getStakeLocale(small, fixedLimit));

    [Theory]
    [InlineData("1", HoldemListItemColor.RED, "ff0000")]
    [InlineData("3", HoldemListItemColor.GREEN, "00ff00")]
    [InlineData("7", HoldemListItemColor.DEFAULT, "ffffff")]
    public void Priority_marks_a_row(string priority, HoldemListItemColor color, string hex)
    {
        var row = Row(("priority", priority));
        Assert.Equal((color, hex), (row.getColor(), row.colorToHex(color)));
    }

    [Fact]
    public void The_manager_and_the_speed_come_with_the_row()
    {
        // The manager is the name up to the dash, and its fl ending marks a fixed limit. A normT
        // of 8 is still fast, 9 isn't. An unknown privacy level sorts as 100, behind the 2 of
        // subscribers_only.
        var row = Row(("iname", "tpoker_holdem_fl-3"), ("normT", "8"), ("privacy_level", "subscribers_only"));
        Assert.Equal(("tpoker_holdem_fl", true, true, 2), (row.mgr, row.fixedlimit, row.fast, row.privacy_level_sort));
        row = Row(("normT", "9"), ("privacy_level", "nobody"));
        Assert.Equal((false, 100), (row.fast, row.privacy_level_sort));
    }

    private static GameListItemHoldem Row(params (string Key, string? Value)[] columns)
    {
        var row = new GameListItemHoldem();
        string[] keys = [.. columns.Select(column => column.Key)];
        // The map is built from the same array as the keys, so positions can't drift apart. Naming
        // a column twice makes ToDictionary throw.
        row.setData([.. columns.Select(column => column.Value)], keys, keys.Index().ToDictionary(key => key.Item, key => key.Index), null);
        return row;
    }
}
