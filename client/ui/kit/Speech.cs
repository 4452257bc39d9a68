namespace client.ui.kit;

/// <summary>What somebody says, in a paper bubble whose tail points down.</summary>
public sealed class Speech : Component
{
    private const float Widest = 230;
    private const int MostLines = 4;

    public Label Text = null!;
    public Image Tail = null!;

    /// <summary>Shows a text; long ones are broken into a few lines.</summary>
    public void Say(string text)
    {
        Text.Text = text;
        Text.MostLines = MostLines;
        Text.Wrap = false;
        LayoutElement.Of(Text).Width = MathF.Min(Widest, MathF.Ceiling(Text.Wish.X) + 1);
        Text.Wrap = true;
    }

    protected override void Build()
    {
        Node.Add(new Image("speech") { TakesClicks = false });
        Node.Add(new RowColumn { Padding = new Padding(14, 9, 14, 9) });
        Compose(
            Text = Ui.Text("", 15).Bold().In(Look.OnPaper),
            Tail = Picture("speech-tail").Size(18, 9).At(Edge.Bottom, 0, -9).Apart());
    }
}
