namespace client.ui.kit;

/// <summary>
/// The ground of a row in a list: it lightens under the pointer if a click on it does something, and a
/// chosen one has a brass line. Derive rows from it.
/// </summary>
public class ListRow : Component, IPointerEnter, IPointerLeave
{
    private bool chosen;
    private bool over;

    public Image Ground = null!;

    /// <summary>The row that the player picked.</summary>
    public bool Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Show();
        }
    }

    public void OnPointerEnter(PointerEvent e) => Lighten(Node.Get<Button>() is { IsLive: true });
    public void OnPointerLeave(PointerEvent e) => Lighten(false);

    protected override void Build() => Ground = Node.Add(new Image("row-rest"));

    protected override void OnDisabled() => Lighten(false);

    private void Lighten(bool on)
    {
        over = on;
        Show();
    }

    private void Show() => Ground.SpriteName = chosen ? "row-selected" : over ? "row-hover" : "row-rest";
}
