namespace client.ui.popups;

/// <summary>A box in the middle of the screen over a dimmed game. Derived ones say what it holds.</summary>
public abstract class PopupPanel : Component
{
    private const float GrowTime = 0.14f, SmallAtFirst = 0.96f, Width = 540;

    public MessageText Message = null!;
    public Image Box = null!;

    /// <summary>Shows the box; it grows a little while it appears.</summary>
    public void Open()
    {
        this.Show();
        var look = Box.Node.Get<Group>()!;
        Tween.Run(Box, GrowTime, part =>
        {
            look.Alpha = part;
            var size = SmallAtFirst + (1 - SmallAtFirst) * part;
            Box.Node.Scale = new Vector3(size, size, 1);
        }, Ease.Out, realTime: true);
    }

    /// <summary>Hangs text, whatever else there is, and the buttons into the box.</summary>
    protected void Fill(params ReadOnlySpan<Node> parts)
    {
        var dimmer = Picture("").In(Look.Dimmer).Stretch().Named("Dimmer");
        Box = Kit.Plate(Message = new MessageText(), Column(16, parts).Loose()).Size(Width, 0).At(Edge.Centre, 0, 24);
        Box.Node.Add(new RowColumn { Vertical = true, Gap = 28, Padding = new Padding(40, 34, 40, 32) });
        Box.Node.Add(new Group());
        Compose(dimmer, Box);
        Node.Add(new FocusScope());
        this.Show(false);
    }

    /// <summary>Buttons side by side, all at least so wide.</summary>
    protected static Node Answers(params ReadOnlySpan<Button> buttons)
    {
        var row = Row(14).Loose();
        foreach (var button in buttons)
        {
            button.Text!.Size = 18;
            LayoutElement.Of(button).MinWidth = 176;
            LayoutElement.Of(button).Height = LayoutElement.Of(button).MinHeight = 56;
            button.Node.SetParent(row);
        }
        return row;
    }
}
