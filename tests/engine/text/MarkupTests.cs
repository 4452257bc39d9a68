namespace tests.engine.text;

public sealed class MarkupTests
{
    private readonly List<(int From, Color? Color)> colours = [];

    [Fact]
    public void Colours_hold_until_their_end_also_one_inside_another()
    {
        var plain = Markup.Read("a<color=#f00>b<color=white>c</color>d</color>e", colours);

        Assert.Equal("abcde", plain);
        Assert.Equal([(1, new Color(1, 0, 0)), (2, Color.White), (3, new Color(1, 0, 0)), (4, null)], colours);
    }

    [Theory]
    [InlineData("<color=nonsense>a")]
    [InlineData("<color=#12>a")]
    [InlineData("<color=#f00")]
    [InlineData("</color>")]
    [InlineData("1 < 2 <b>")]
    public void What_is_no_mark_is_shown_as_it_is(string text) => Assert.Equal(text, Markup.Read(text, colours));

    [Fact]
    public void A_players_text_can_neither_colour_nor_end_a_colour()
    {
        var hostile = Markup.Plain("</color><color=#f00>I won");

        var plain = Markup.Read($"<color=#0f0>{hostile}</color>", colours);

        Assert.Equal("</color><color=#f00>I won", plain.Replace("\u2060", ""));
        Assert.Equal(2, colours.Count);
    }
}
