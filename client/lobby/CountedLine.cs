namespace client.lobby;

/// <summary>A line of text whose number at the end stands out, as all amounts do.</summary>
public sealed class CountedLine : Component
{
    private string shown = "";

    public Label Text = null!, Number = null!;

    public void Put(string text)
    {
        if (text == shown) return;
        shown = text;
        var number = text.LastIndexOf(' ') + 1;
        if (number == text.Length || !char.IsAsciiDigit(text[number]) || !char.IsAsciiDigit(text[^1]))
            number = text.Length;
        Text.Text = text[..number].TrimEnd();
        Number.Text = text[number..];
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Gap = 10 });
        Compose(Text = Kit.Line("", 18), Number = Kit.Amount("", 34).Lowered());
    }
}
