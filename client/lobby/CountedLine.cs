namespace client.lobby;

/// <summary>A line of text whose number at the end stands out, as all amounts do.</summary>
public sealed class CountedLine : Component
{
    private (string, int) shown;

    public Label Text = null!, Number = null!;

    /// <param name="typed">So many letters of it are there by now.</param>
    public void Put(string text, int typed = int.MaxValue)
    {
        typed = Math.Min(typed, text.Length);
        if ((text, typed) == shown) return;
        shown = (text, typed);
        var number = text.LastIndexOf(' ') + 1;
        if (number == text.Length || !char.IsAsciiDigit(text[number]) || !char.IsAsciiDigit(text[^1]))
            number = text.Length;
        Text.Text = text[..Math.Min(number, typed)].TrimEnd();
        Number.Text = typed > number ? text[number..typed] : "";
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Gap = 10 });
        Compose(Text = Kit.Line("", 18), Number = Kit.Amount("", 34).Lowered());
    }
}
