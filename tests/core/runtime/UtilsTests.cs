/*
 * Tests the small helpers for numbers, texts, cards, bits and dates. The date tests depend on
 * static state that UseBudapest fills in: a driven clock with a time zone, and the offsets of
 * client and server from UTC. The state is therefore reset both before and after each case. The
 * other tests mostly call a function and compare its result.
 */
using System.IO.Compression;
using core.runtime;
using core.runtime.utils;
using core.state;

namespace tests.core.runtime;

public sealed class UtilsTests : IDisposable
{
    public UtilsTests() => CoreState.Reset();

    public void Dispose() => CoreState.Reset();

    /// <summary>
    /// Halves go up, towards the greater number, so 2.5 gives 3 but -2.5 gives -2. The double
    /// nearest to 1.005 lies just below it and falls to 1. Trailing zeros are dropped.
    /// </summary>
    [Theory]
    [InlineData(1234.5678, 2, "1234.57")]
    [InlineData(0.125, 2, "0.13")]
    [InlineData(-0.125, 2, "-0.12")]
    [InlineData(1.005, 2, "1")]
    [InlineData(3.999, 2, "4")]
    [InlineData(2.5, 0, "3")]
    [InlineData(-2.5, 0, "-2")]
    [InlineData(5, 2, "5")]
    [InlineData(0.1 + 0.2, 4, "0.3")]
    [InlineData(1.23456e15, 2, "1234560000000000")]
    public void Numbers_keep_a_few_decimals_and_never_an_exponent(double number, int decimals, string text) =>
        Assert.Equal(text, FloatUtils.toFixed(number, decimals));

    /// <summary>
    /// White space and wrong padding are accepted. A single character left over holds just 6 bits,
    /// less than a byte, and is dropped. Any other foreign character spoils the whole text: null
    /// from decodeBytes, an empty text from decode.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("YQ==", "a")]
    [InlineData("YW Jj\n==", "abc")]
    [InlineData("YWJjZ", "abc")]
    [InlineData("YW*j", null)]
    [InlineData("YWJjő", null)]
    public void Base64_is_read_leniently(string text, string? plain)
    {
        Assert.Equal(plain, Base64.decodeBytes(text) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null);
        Assert.Equal(plain ?? "", Base64.decode(text));
    }

    [Fact]
    public void Cards_and_hands_have_names()
    {
        // A card is its suit times 16 plus its rank: 46 is 2 * 16 + 14, the ace of spades, and 61
        // is 3 * 16 + 13, the king of clubs.
        Assert.Equal("♠A, ♥10, ♣K, ♥2", StringUtils.cardsToStr([46, 10, 61, 2]));
        Assert.Equal(("2e", "02", "0000FF"), (StringUtils.cardToHex(46), StringUtils.cardToHex(2), StringUtils.hexColor(255)));
        // The kind of hand lies from bit 20 upwards, so the 77 below it changes nothing. Unknown
        // kinds and values give null.
        Assert.Equal(("FLUSH", null, null), (HandRank.getHandRank((5 << 20) + 77), HandRank.getHandRank(10 << 20), HandRank.getValue(15)));
    }

    [Fact]
    public void Texts_are_filled_in_and_cleaned()
    {
        // Values are put in one after another, so a placeholder brought in by the first is filled
        // by the second. One without a value stays as it is.
        Assert.Equal("axb", StringUtils.substitute("a{0}b", ["{1}", "x"]));
        Assert.Equal("aab{2}", StringUtils.substitute("{0}{0}{1}{2}", ["a", "b"]));
        Assert.Equal("Hi Bob!", StringUtils.keyw_subst("Hi %(name)!", ["name"], ["Bob"]));
        Assert.Equal(("ab  c", "wow!"), (StringUtils.chatMessage("a  b  c"), StringUtils.chatMessage("wooooow!")));
        Assert.Equal(("01020304 05", "010203... cut at 2 bytes"), (HexDump.dump([1, 2, 3, 4, 5]), HexDump.dump([1, 2, 3, 4, 5], 2)));
        // Bit positions wrap at 32, so 33 sets bit 1, which is the value 2.
        Assert.Equal((2, true, false), (BitUtils.set(0, 33), BitUtils.check(6, 1), BitUtils.check(6, 0)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Compressed_texts_are_opened_whole_or_not_at_all(bool skip)
    {
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true)) zlib.Write("előre, előre"u8);
        byte[] bytes = [.. "skip"u8[..(skip ? 4 : 0)], .. packed.ToArray()];
        Assert.Equal("előre, előre", StringUtils.zlibBase64DecodeStr(Base64.encodeBytes(bytes), skip));
        // Cutting 1 byte damages the closing checksum, cutting 6 reaches the data, and with skip
        // on, 4 leaves the prefix alone. Each must raise an error, not return part of the text.
        foreach (var length in new[] { bytes.Length - 1, bytes.Length - 6, 4, 0 })
            Assert.Throws<InvalidDataException>(() => StringUtils.zlibBase64DecodeStr(Base64.encodeBytes(bytes[..length]), skip));
    }

    /// <summary>
    /// A server at 3600 moves its clocks along with the device, so the gap is an hour in summer and
    /// winter alike. For one at 0 the gap is two hours in May and one in January. A bare time takes
    /// the present gap of 7200 seconds, though its date is in January.
    /// </summary>
    [Theory]
    [InlineData("2016-05-01 12:00:00", "2016-05-01 13:00:00")]
    [InlineData("2016-01-01", "2016-01-01 01:00:00")]
    [InlineData("12:00:00", "1970-01-01 13:00:00")]
    // One in UTC doesn't change its clocks when the device does.
    [InlineData("2016-05-01 12:00:00", "2016-05-01 14:00:00", 0)]
    [InlineData("2016-01-01 12:00:00", "2016-01-01 13:00:00", 0)]
    [InlineData("12:00:00", "1970-01-01 14:00:00", 0)]
    public void A_servers_wall_clock_becomes_the_devices(string server, string device, int serverOffset = 3600)
    {
        UseBudapest(serverOffset);
        Assert.Equal(device, DateUtils.fromStringLocal(server).ToString("yyyy-MM-dd HH:mm:ss"));
        Assert.Throws<FormatException>(() => DateUtils.fromStringLocal("yesterday"));
    }

    [Fact]
    public void A_time_that_the_devices_clock_leaves_out_is_no_error()
    {
        // With equal offsets the time would stay 02:30, but that night Budapest's clocks jump from
        // 2 to 3, so it becomes 03:30.
        UseBudapest(serverOffset: 7200);
        Assert.Equal(new DateTime(2026, 3, 29, 3, 30, 0), DateUtils.fromStringLocal("2026-03-29 02:30:00"));
    }

    private static void UseBudapest(double serverOffset)
    {
        CoreClock.Provider = new DrivenClock { Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Budapest") };
        Global.client_utc_diff_s = 7200;
        Global.server_utc_diff_s = serverOffset;
    }
}
