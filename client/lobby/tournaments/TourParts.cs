namespace client.lobby.tournaments;

/// <summary>What the tournament windows are put together from.</summary>
public static class TourParts
{
    /// <summary>The scroll bar stands beside the rows.</summary>
    public const float BarRoom = 20;

    /// <summary>Between two rows; it counts into the height of a row.</summary>
    public const float RowGap = 6;

    /// <summary>The header of all these windows.</summary>
    public static WindowManager.WindowHeaderSettings Header() =>
        new() { Icon = "icons/trophy", IsMenuButtonVisible = true };

    /// <summary>The captions of a list's columns; an empty key leaves its column without one.</summary>
    public static Node Captions(this Columns columns, params string[] keys) =>
        Above(columns.Put(keys.Select(key => key == "" ? null : Kit.Note("", 15).Bold().Key("lobby", key))));

    /// <summary>Puts captions at the top of their parent, as wide as the rows below them.</summary>
    public static T Above<T>(T captions) where T : IHasNode
    {
        captions.Stretch(0, 0, BarRoom, 0).Node.Rect.SetInset(Edge.Top, 0, 40);
        return captions;
    }

    /// <summary>A list that fills its parent below the captions.</summary>
    public static RecyclingList Rows(IListSource source) => BesideBar(List(source, RowGap), 42);

    /// <summary>The same for a short list whose rows all exist.</summary>
    public static ScrollView Rows(Node content, float top = 42) =>
        BesideBar(Scroll(content.Fill().Align(Edge.Top)), top);

    /// <summary>Shows the rows anew. Those that only change stay where they are, also under a pressed button.</summary>
    public static void Follow(this RecyclingList list, int rows)
    {
        if (list.RowCount == rows) list.Refresh();
        else list.Reload(true);
    }

    /// <summary>The large plate below the tabs of a detail window.</summary>
    public static Image Page(params ReadOnlySpan<Node> children) =>
        Kit.Plate(children).Stretch(32, 156, 32, 24);

    /// <summary>The text below a banner; it breaks at whatever width it is given.</summary>
    public static Label Description()
    {
        var label = Kit.Note("", 17).Align(Edge.TopLeft);
        label.Wrap = true;
        label.LineSpacing = 25 / label.LineHeight;
        return label;
    }

    /// <summary>What a lobby shows in the place of an empty list.</summary>
    public static Node NoTournaments() =>
        Kit.EmptyPlate(Kit.Line("", 18).Wrap(460).Align(Edge.Centre).Key("lobby", "NO_TOURNAMENTS"));

    private static T BesideBar<T>(T view, float top) where T : ScrollView
    {
        view.Stretch(0, top, 0, 0).Viewport!.Stretch(0, 0, BarRoom, 0);
        return view;
    }
}
