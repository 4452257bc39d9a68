namespace client.ui.kit;

/// <summary>
/// A field to type in with its caption above and, when something is wrong or fine, a line below that says so.
/// </summary>
public sealed class Field : Component
{
    private const float CaptionHeight = 19, RemarkHeight = 18;

    public Label Caption = null!;
    public TextInput Input = null!;
    public Node Remark = null!;
    public Label RemarkText = null!;
    public Image RemarkSign = null!;

    /// <summary>What is typed.</summary>
    public string Text
    {
        get => Input.Text;
        set => Input.Text = value;
    }

    /// <summary>Reddens the field and tells why; none takes that away.</summary>
    public void Complain(string? problem)
    {
        Input.HasError = problem != null;
        Say(problem, Look.Bad, "icons/info");
    }

    /// <summary>Says below the field that its text is fine, or what it is for.</summary>
    public void Explain(string? remark, bool fine = false)
    {
        Input.HasError = false;
        Say(remark, fine ? Look.Good : Look.Haze, fine ? "icons/check" : "icons/info");
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Vertical = true, Gap = 7, Stretch = true });
        Compose(
            Caption = Kit.Note().Bold().Size(0, CaptionHeight),
            Input = Input(),
            Remark = Row(6, RemarkSign = Picture("icons/info").Size(18, 18), RemarkText = Kit.Note()).Align(Edge.Left)
                .Size(0, RemarkHeight).Show(false));
    }

    private void Say(string? text, Color color, string sign)
    {
        Remark.Show(text != null);
        RemarkText.Text = text ?? "";
        RemarkText.Color = RemarkSign.Color = color;
        RemarkSign.SpriteName = sign;
    }
}
