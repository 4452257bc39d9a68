namespace client.ui.controls;

/// <summary>A caption of a <see cref="SortedHeader"/>, with the arrow of its order.</summary>
public sealed class SortCaption : Component
{
    private const float Height = 40;

    private bool active;

    public Label Text = null!;
    public Image Arrow = null!;
    public Button Button = null!;

    /// <summary>One with a text from the table.</summary>
    public static SortCaption Of(string section, string key) => new SortCaption().Built().Key(section, key).Size(0, Height);

    /// <summary>Shows it as the selected one with its order, or as one of the others.</summary>
    public void Put(bool on, bool upwards)
    {
        active = on;
        Arrow.Show(on).SpriteName = upwards ? "icons/up" : "icons/down";
    }

    protected override void Build()
    {
        Node.Add(new Image { Color = Color.Clear });
        Node.Add(new RowColumn { Gap = 5, Align = Edge.Left });
        Compose(Text = Ui.Text("", 15).Bold().In(Look.Mist), Arrow = Picture("icons/down").In(Look.Brass).Size(18, 18).Show(false));
        Button = Node.Add(new Button());
        Button.Clicked.Add(Choose);
    }

    protected override void OnFrame() =>
        Text.Color = active ? Look.Brass : Button.State == WidgetState.Rest ? Look.Mist : Look.Ivory;

    private void Choose() => Node.Parent?.Get<SortedHeader>()?.OnTabClicked(Node);
}
