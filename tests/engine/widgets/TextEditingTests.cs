namespace tests.engine.widgets;

public sealed class TextEditingTests
{
    // The text with | at the caret and [ at the other end of the selection; then
    // what is done, then how it looks.
    [Theory]
    [InlineData("|", "abc", "abc|")]
    [InlineData("ab|cd", "<-", "a|cd")]
    [InlineData("ab|cd", "del", "ab|d")]
    [InlineData("a[bc|d", "x", "ax|d")]
    [InlineData("a|bc[d", "<-", "a|d")]
    [InlineData("one two|", "word <-", "one |")]
    [InlineData("one, two| three", "word left", "one, |two three")]
    [InlineData("one| two three", "word right", "one two| three")]
    [InlineData("one two| three", "select word left", "one |two[ three")]
    [InlineData("a[bc|d", "left", "a|bcd")]
    [InlineData("a[bc|d", "right", "abc|d")]
    [InlineData("ab|cd", "select home", "|ab[cd")]
    [InlineData("ab\ncd|ef", "home", "ab\n|cdef")]
    [InlineData("|ab\ncd", "end", "ab|\ncd")]
    [InlineData("a😀|b", "<-", "a|b")]
    [InlineData("áé|", "left", "á|é")]
    [InlineData("one tw|o", "double", "one [two|")]
    public void Keys_change_text_caret_and_selection(string from, string act, string to)
    {
        var editing = Read(from);
        switch (act)
        {
            case "<-": editing.Backspace(false); break;
            case "word <-": editing.Backspace(true); break;
            case "del": editing.DeleteForward(false); break;
            case "left": editing.Left(false, false); break;
            case "right": editing.Right(false, false); break;
            case "word left": editing.Left(true, false); break;
            case "word right": editing.Right(true, false); break;
            case "select word left": editing.Left(true, true); break;
            case "home": editing.Home(false); break;
            case "select home": editing.Home(true); break;
            case "end": editing.ToEnd(false); break;
            case "double": editing.SelectWord(editing.Caret); break;
            default: editing.Insert(act); break;
        }
        Assert.Equal(to, Write(editing));
    }

    [Theory]
    [InlineData(TextKind.Standard, "|", "a\tb\nc", "abc|")]
    [InlineData(TextKind.Email, "a@b|", "@ c.hu", "a@bc.hu|")]
    [InlineData(TextKind.Decimal, "|", "-1,5x.2", "-1.52|")]
    [InlineData(TextKind.Decimal, "1|2", "-", "1|2")]
    [InlineData(TextKind.Decimal, "|-1", "5", "|-1")]
    public void Each_kind_takes_only_its_letters(TextKind kind, string from, string typed, string to)
    {
        var editing = Read(from);
        editing.Kind = kind;
        editing.Insert(typed);
        Assert.Equal(to, Write(editing));
    }

    [Theory]
    [InlineData("|", "abc", "abc|")]
    [InlineData("ab|", "", "|")]
    [InlineData("a|b", "wxyz", "w|xyz")]
    [InlineData("abc|d", "x", "x|")]
    public void Another_text_leaves_the_caret_where_typing_goes_on(string from, string text, string to)
    {
        var editing = Read(from);
        editing.Text = text;
        Assert.Equal(to, Write(editing));
    }

    [Fact]
    public void What_is_too_long_is_cut_after_the_selection_made_room()
    {
        var editing = Read("ab[cd|");
        editing.MaxLength = 5;
        editing.Insert("12345");
        Assert.Equal("ab123|", Write(editing));
        editing.Insert("6");
        Assert.Equal("ab123|", Write(editing));
        editing.Text = "much too long";
        Assert.Equal("much ", editing.Text);
        editing.Text = "four😀";
        Assert.Equal("four", editing.Text);
    }

    [Fact]
    public void A_whole_book_can_be_pasted()
    {
        var book = new string('a', 1_000_000);
        var editing = new TextEditing();
        editing.Insert(book);
        Assert.Equal(book, editing.Text);
    }

    private static TextEditing Read(string marked)
    {
        var plain = marked.Replace("|", "").Replace("[", "");
        int caret = marked.Replace("[", "").IndexOf('|'), anchor = marked.Replace("|", "").IndexOf('[');
        var editing = new TextEditing { SeveralLines = marked.Contains('\n'), Text = plain };
        editing.MoveTo(anchor < 0 ? caret : anchor, false);
        editing.MoveTo(caret, true);
        return editing;
    }

    private static string Write(TextEditing editing)
    {
        var text = editing.Text;
        if (editing.Anchor == editing.Caret) return text.Insert(editing.Caret, "|");
        return editing.Anchor < editing.Caret
            ? text.Insert(editing.Caret, "|").Insert(editing.Anchor, "[")
            : text.Insert(editing.Anchor, "[").Insert(editing.Caret, "|");
    }
}
