namespace client.ui.start;

/// <summary>A text with its buttons, for the time before there is a window manager.</summary>
public sealed class NoticePlate : Component
{
    public Label Text = null!;
    public Button ButtonOk = null!, ButtonCancel = null!;

    /// <summary>Shows it. Without a second button there is only one answer.</summary>
    public void Put(string text, string ok, Action onOk, string cancel = "", Action? onCancel = null)
    {
        Text.Text = text;
        Answer(ButtonOk, ok, onOk);
        Answer(ButtonCancel, cancel, onCancel ?? (() => { }));
        ButtonCancel.Show(cancel != "");
        this.Show();
    }

    protected override void Build()
    {
        Node.Add(new Image("plate"));
        Node.Add(new RowColumn { Vertical = true, Gap = 28, Padding = new Padding(40, 34, 40, 32) });
        Compose(
            Text = Kit.Line("", 18).Wrap(460).Align(Edge.Centre).Airy(),
            Row(14, ButtonCancel = Button("…").Size(0, 56), ButtonOk = Kit.MainButton("…")).Loose());
        ButtonCancel.Node.Add(new CancelButton());
        ButtonOk.Node.Add(new EnterButton());
        Node.Add(new FocusScope());
        this.Size(540, 0).At(Edge.Centre, 0, -90).Show(false);
    }

    private static void Answer(Button button, string text, Action act)
    {
        button.Text!.Text = text;
        button.Clicked.RemoveAll();
        button.Clicked.Add(act);
    }
}
