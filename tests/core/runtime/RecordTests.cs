/*
 * Covers Record, an ordered set of named values, with its JSON form and its lenient conversions.
 * The later tests turn to Values.Text, which writes numbers, and to CoreObject, whose fields are
 * reached by name through the Seat model below.
 */
using System.Text;
using core.runtime;

namespace tests.core.runtime;

public class RecordTests
{
    [Fact]
    public void A_record_keeps_its_order_while_fields_come_go_and_change()
    {
        var record = new Record();
        for (var i = 0; i < 40; i++) record["f" + i] = i;
        // Overwriting keeps a field's place, whereas removing f0 and adding it again moves it to
        // the end.
        record["f3"] = "new";
        Assert.True(record.Remove("f0"));
        record["f0"] = "back";

        Assert.Equal(40, record.Count);
        Assert.Equal(["f1", "f2", "f3"], record.Keys.Take(3));
        Assert.Equal("f0", record.Keys.Last());
        Assert.Equal("new", record["f3"]);
        Assert.Equal(39, record["f39"]);
        Assert.Null(record["f40"]);
        Assert.Equal(record.ToJson(), record.Copy().ToJson());
    }

    [Fact]
    public void Json_comes_back_as_it_went()
    {
        // The number 3000000000 doesn't fit an int and has to come back as a long; the smaller
        // whole numbers stay ints.
        const string json = """{"a":"ő|\"x","b":[1,2.5,-7,3000000000,true,null],"c":{"d":[]},"a2":0.1}""";
        Assert.Equal(json, Record.Parse(json).ToJson());
        Assert.Equal([1, 2.5, -7, 3000000000L, true, null], Record.Parse(json).List("b"));
        Assert.Equal(json, Record.Parse(Encoding.UTF8.GetBytes(json)).ToJson());
    }

    /// <summary>
    /// The cases are an empty text, an unfinished object, an array at the top, text after the end,
    /// and an escape that is half of a surrogate pair.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[1]")]
    [InlineData("{\"a\":1} x")]
    [InlineData("{\"a\":\"\\ud800\"}")]
    public void What_is_no_json_object_is_a_format_error(string json) => Assert.Throws<FormatException>(() => Record.Parse(json));

    /// <summary>
    /// An exception can be caught, but a stack overflow from unlimited recursion would end the
    /// process.
    /// </summary>
    [Fact]
    public void Deep_json_is_a_format_error() => Assert.Throws<FormatException>(() => Json.Read(new string('[', 100_000)));

    /// <summary>
    /// The two readings differ: Integer takes hexadecimal and stops at a point or an exponent, so
    /// "1e3" is 1, while Number makes it 1000 and reads "0x1f" as 0. With nothing to read, Integer
    /// gives null and Number gives NaN.
    /// </summary>
    [Theory]
    [InlineData("12.7", 12, 12.7)]
    [InlineData(" -5x", -5, -5d)]
    [InlineData("0x1f", 31, 0d)]
    [InlineData("2,5", 2, 2d)]
    [InlineData("1e3", 1, 1000d)]
    [InlineData(".5", null, 0.5)]
    [InlineData("", null, double.NaN)]
    [InlineData("none", null, double.NaN)]
    [InlineData(7.9, 7, 7.9)]
    public void Numbers_are_read_from_the_start_of_a_text(object value, int? integer, double number)
    {
        var record = new Record { ["v"] = value };
        Assert.Equal(integer, record.Integer("v"));
        Assert.Equal(number, record.Number("v"));
    }

    /// <summary>
    /// The sum is really 0.30000000000000004; the text must hide that error and avoid exponents.
    /// </summary>
    [Theory]
    [InlineData(0.1 + 0.2, "0.3")]
    [InlineData(1.23456e15, "1234560000000000")]
    [InlineData(-2.5, "-2.5")]
    [InlineData(1e-7, "0.0000001")]
    public void Numbers_are_written_in_plain_digits(double number, string text) => Assert.Equal(text, Values.Text(number));

    [Fact]
    public void Only_the_text_1_is_a_set_flag()
    {
        var record = Record.Parse("""{"a":"1","b":1,"c":"true","d":"0","e":true}""");
        Assert.Equal("a", string.Concat(record.Keys.Where(record.Flag)));
    }

    private sealed class Seat : CoreObject
    {
        public string name = "";
        public double chips;
        public int? chair;
        public bool Folded { get; set; }
    }

    [Fact]
    public void A_models_fields_are_read_and_written_by_name()
    {
        var seat = new Seat();
        // Each value arrives in another type than its member has and is converted on the way.
        Assert.True(seat.Set("chips", "12.5") && seat.Set("chair", "3") && seat.Set("Folded", "1") && seat.Set("name", 7));
        Assert.Equal((12.5, 3, true, "7"), (seat.chips, seat.chair, seat.Folded, seat.name));
        Assert.True(seat.Set("chair", null));
        Assert.Null(seat.Get("chair"));
        // Set returns false for an unknown name instead of throwing, and only then is Has
        // evaluated.
        Assert.False(seat.Set("nothing", 1) || seat.Has("nothing"));
    }
}
