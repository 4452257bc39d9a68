namespace client.ui.notices;

/// <summary>One notice in the list of all. An arrow tells that a click leads somewhere.</summary>
public sealed class NotificationRow : ListRow
{
    public const float Height = 100;

    private Action? click;

    public Portrait Image1 = null!;
    public Image Image2 = null!, Arrow = null!;
    public Label Text = null!;

    public void Setup(Notification notice)
    {
        var gift = notice as QueenNotification;
        var face = gift != null ? gift.ProfilePic : notice.Icon1;
        Image1.Show(face != null).Face.Sprite = face;
        Image2.Show(gift?.Icon1 != null).Sprite = gift?.Icon1;
        Text.Text = gift != null ? gift.Text + "\n" + gift.Text2 : notice.Text;
        Text.Stretch(face != null ? 106 : 24, 0, gift != null ? 130 : 56, 0);
        click = notice.OnClick;
        Arrow.Show(click != null);
        Node.Get<Button>()!.Enabled = click != null;
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            Image1 = Kit.Face(size: 72).At(Edge.Left, 16),
            Text = Kit.Strong().Align(Edge.Left),
            Image2 = Picture("").Size(60, 60).At(Edge.Right, 56),
            Arrow = Picture("icons/fwd").In(Look.Mist).Size(24, 24).At(Edge.Right, 18));
        Text.Wrap = true;
        Image2.KeepShape = true;
        this.OnClick(() => click?.Invoke());
    }
}
