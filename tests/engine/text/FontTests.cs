namespace tests.engine.text;

public sealed class FontTests
{
    [Theory]
    [InlineData(FontName.Text)]
    [InlineData(FontName.Title)]
    [InlineData(FontName.Amount)]
    public void Every_font_has_the_letters_of_both_languages_and_the_suits(FontName name)
    {
        var font = Font.Get(name);

        foreach (var letter in "őűŐŰáéíóöúü♥♦♠♣0123456789".EnumerateRunes())
            Assert.NotEqual(0, font.Find(letter.Value).Glyph);
    }

    [Fact]
    public void Figures_are_equally_wide_so_counting_amounts_stand_still()
    {
        foreach (var name in Enum.GetValues<FontName>())
        {
            var widths = "0123456789".Select(digit => Font.Get(name).Measure([digit], 100)).ToArray();
            Assert.All(widths, width => Assert.Equal(widths[0], width, 0.01f));
        }
    }

    [Fact]
    public void A_letter_in_no_font_is_an_empty_box()
    {
        var letter = Font.Get(FontName.Title).Find(0x10FFFD);

        Assert.Equal(0, letter.Glyph);
        Assert.True(letter.Width > 0.2f);
        Assert.False(letter.Face!.Sheet(32).Get(letter.Glyph, 0).Empty);
    }

    [DisplayFact]
    public void A_letter_that_the_game_lacks_comes_from_the_system()
    {
        // Every desktop has a font with Hebrew and one with this face.
        foreach (var lacking in "א😀".EnumerateRunes())
        {
            var letter = Font.Get(FontName.Text).Find(lacking.Value);

            Assert.NotEqual(0, letter.Glyph);
            Assert.InRange(letter.Width, 0.3f, 1.5f);
            Assert.InRange(letter.Face!.Sheet(32).Get(letter.Glyph, 0).Patch.Height, 16, 48);
        }
    }

    [Fact]
    public void Joiners_take_no_room()
    {
        var font = Font.Get(FontName.Text);

        Assert.Equal(font.Measure("ab", 20), font.Measure("a\u2060b", 20), 0.5f);
        Assert.Equal(0, font.Measure("\uFE0F", 20));
    }
}
