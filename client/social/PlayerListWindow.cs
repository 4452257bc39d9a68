namespace client.social;

/// <summary>A long list of players under a heading, in the middle of the wall. Only the rows in sight exist.</summary>
public abstract class PlayerListWindow : Window, IListSource
{
    protected const float Width = 960, ListTop = 84;

    private const float RowPitch = 120, RowGap = 8, Top = 84, BarRoom = 18;

    public RecyclingList Scroller = null!;

    /// <summary>As people sort names: é beside e, whatever the letters' case.</summary>
    protected static StringComparer NameOrder => StringComparer.CurrentCultureIgnoreCase;

    public abstract int GetNumberOfCells(RecyclingList list);

    public float GetCellViewSize(RecyclingList list, int row) => RowPitch - RowGap;

    public abstract IHasNode GetCellView(RecyclingList list, int row);

    /// <summary>The list, with its bar beside the rows.</summary>
    protected RecyclingList BuildList(float top)
    {
        Scroller = List(this, RowGap).Stretch(0, top, -BarRoom, 8);
        Scroller.Viewport!.Stretch(0, 0, BarRoom, 0);
        return Scroller;
    }

    /// <param name="tools">What stands beside the heading, at the right.</param>
    protected void BuildPage(WindowID id, string icon, Label title, Node tools,
        params ReadOnlySpan<Node> parts)
    {
        ID = id;
        HeaderSettings.Icon = icon;
        HeaderSettings.IsMenuButtonVisible = true;
        var page = Box(title.At(Edge.TopLeft, 0, 3), tools.Size(0, 52).At(Edge.TopRight)).Holding(parts);
        Compose(page.Between(0.5f, 0.5f, -Width / 2, Top, -Width / 2), new EndFade(Scroller));
    }

    protected static Node Switch(Toggle toggle, string section, string key) =>
        Row(12, toggle, Kit.Line().Key(section, key).Switching(toggle)).Loose();

    protected static Node Note(string section, string key, Node? button = null) =>
        Kit.EmptyPlate(Kit.Line("", 18).Wrap(380).Align(Edge.Centre).Key(section, key), button).Show(false);
}
