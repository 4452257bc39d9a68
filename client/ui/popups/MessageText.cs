namespace client.ui.popups;

/// <summary>The words of a box: the first of several lines is the heading, a single line is plain text.</summary>
public sealed class MessageText : Component
{
    private const float Width = 460;

    public Label Heading = null!, Body = null!;

    public string Text
    {
        get => Heading.Text == "" ? Body.Text : Heading.Text + "\n" + Body.Text;
        set
        {
            var cut = value.IndexOf('\n');
            if (cut < 0) Put("", value);
            else Put(value[..cut], value[(cut + 1)..]);
        }
    }

    public void Put(string heading, string body)
    {
        Heading.Show(heading != "").Text = heading;
        Body.Show(body != "").Text = body;
        // A question alone is written as large as a heading.
        var alone = heading == "" && body.Length < 40;
        (Body.Font, Body.Size, Body.Color) = alone
            ? (FontName.Title, 34, Look.Ivory)
            : (FontName.Text, 18, heading == "" ? Look.Ivory : Look.Mist);
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Vertical = true, Gap = 14 });
        Compose(Heading = Kit.Title().Wrap(Width).Align(Edge.Centre), Body = Kit.Line("", 18).Wrap(Width).Align(Edge.Centre).Airy());
    }
}
