namespace tests.engine.text;

public sealed class LabelTests : SceneTest
{
    private readonly Label label;

    public LabelTests() => label = Put(new Label { Size = 20 }.Size(200, 100));

    [Fact]
    public void It_wishes_for_the_width_of_its_text_and_the_height_of_its_lines()
    {
        label.Text = "Three\nshort\nlines";

        Assert.Equal(Font.Get(FontName.Text).Measure("Three", 20), label.Wish.X, 0.5f);
        Assert.Equal(3 * label.LineHeight, label.Wish.Y, 0.01f);
    }

    [Fact]
    public void What_has_no_room_is_cut_off_and_the_text_stays_whole()
    {
        var text = string.Join(' ', Enumerable.Repeat("larkspur", 40));
        label.Text = text;
        label.MostWidth = 150;
        Assert.InRange(label.Wish.X, 125, 150.1f);

        label.MostWidth = float.PositiveInfinity;
        label.Wrap = true;
        label.MostLines = 3;
        Assert.Equal((3, text), (label.LineCount, label.Text));
    }

    [Fact]
    public void A_text_breaks_between_words_and_a_long_word_inside()
    {
        label.Wrap = true;
        label.Text = "one two three four five six seven eight nine ten";
        var lines = label.LineCount;
        Assert.True(lines > 1);
        Assert.True(label.Wish.X > 200);
        Assert.Equal(lines * label.LineHeight, label.Wish.Y, 0.01f);

        label.Text = new string('m', 40);
        Assert.True(label.LineCount > 2);

        // A width measured from the text itself holds it.
        label.Text = "one two three";
        label.Size(label.Wish.X, 100);
        Assert.Equal(1, label.LineCount);
    }

    [Theory]
    [InlineData(Edge.Left)]
    [InlineData(Edge.Centre)]
    [InlineData(Edge.Right)]
    public void A_caret_is_found_again_where_it_was_set(Edge align)
    {
        label.Align = align;
        label.Text = "Tűző őrült 🂡 x";
        foreach (var index in new[] { 0, 1, 5, 11, 13, label.Text.Length })
            Assert.Equal(index, IndexAt(label.CaretX(index)));

        Assert.Equal(0, IndexAt(-1000));
        Assert.Equal(label.Text.Length, IndexAt(1000));

        int IndexAt(float x) => label.IndexAt(new Vector2(x, label.LineTop(0)));
    }

    [Fact]
    public void In_several_lines_a_point_finds_the_letter_of_its_line()
    {
        label.Align = Edge.TopLeft;
        label.Text = "ab\n\ncd";

        Assert.Equal((0, 1, 2), (label.LineOf(2), label.LineOf(3), label.LineOf(4)));
        foreach (var index in new[] { 0, 2, 3, 4, 6 })
            Assert.Equal(index, label.IndexAt(new Vector2(label.CaretX(index), label.LineTop(label.LineOf(index)) - 5)));
    }

    [Fact]
    public void A_space_at_the_end_moves_the_caret_on()
    {
        label.Text = "a ";
        Assert.True(label.CaretX(2) > label.CaretX(1) + 2);
    }
}
