namespace client.ui.kit;

/// <summary>
/// Lets a list that reaches down to the window's lower edge fade out there, while it has more rows. The last one stands free.
/// </summary>
public sealed class EndFade(ScrollView list) : Component, IMoves
{
    private const float Height = 46;

    public Image Shade = null!;

    void IMoves.Move() => Shade.Show(list is { IsLive: true, IsAtEnd: false });

    protected override void Build()
    {
        Compose(Shade = Picture("fade").Stretch());
        Shade.TakesClicks = false;
        this.Stretch().Node.Rect.SetInset(Edge.Bottom, 0, Height);
    }
}
