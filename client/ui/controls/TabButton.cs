namespace client.ui.controls;

/// <summary>One tab of a <see cref="TabSimple"/>.</summary>
public sealed class TabButton : Component
{
    private const float Height = 44;

    private bool lit;

    public Image Ground = null!;
    public Label Text = null!;
    public Button Button = null!;

    /// <summary>Shows it as the selected one, or not.</summary>
    public void Light(bool on)
    {
        lit = on;
        Follow();
    }

    protected override void Build()
    {
        Ground = Node.Add(new Image { Color = Color.Clear });
        Node.Add(new RowColumn { Padding = new Padding(22, 0, 22, 0) });
        Button = Node.Add(new Button());
        LayoutElement.Of(Node).Height = Height;
        Compose(Text = Ui.Text("", 17).Bold().In(Look.Mist).Align(Edge.Centre));
        Button.Clicked.Add(Choose);
    }

    // The pointer over a tab that isn't selected lights it a little.
    protected override void OnFrame() => Follow();

    private void Choose() => Node.Parent?.Get<TabSimple>()?.SelectTab(Node);

    private void Follow()
    {
        var over = Button.State is WidgetState.Hover or WidgetState.Pressed;
        var picture = lit ? "tab-on" : over ? "tab-hover" : null;
        if (Ground.SpriteName == picture) return;
        Ground.SpriteName = picture;
        Ground.Color = picture == null ? Color.Clear : Color.White;
        Text.Color = picture == null ? Look.Mist : Look.Ivory;
    }
}
