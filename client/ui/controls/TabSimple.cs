namespace client.ui.controls;

/// <summary>
/// A bar of tabs, of which one is selected. Its shown children are the tabs and
/// carry its numbers; hidden ones have none.
/// </summary>
public sealed class TabSimple : Component
{
    private int currentIdx;

    /// <summary>A tab was left, and another one selected; with their numbers.</summary>
    public Signal<int> OnTabSelect { get; } = new();

    /// <inheritdoc cref="OnTabSelect"/>
    public Signal<int> OnTabDeselect { get; } = new();

    public int SelectedTabIndex => currentIdx;

    /// <summary>A bar with a tab for each text of a section.</summary>
    public static TabSimple Of(string section, params ReadOnlySpan<string> keys)
    {
        var tabs = new TabSimple().Built();
        foreach (var key in keys) tabs.Compose(new TabButton().Built().Key(section, key));
        tabs.Reset();
        return tabs.Loose();
    }

    public void SelectTab(int idx)
    {
        if (idx < 0 || idx >= Node.Children.Count) throw new ArgumentOutOfRangeException(nameof(idx));
        if (idx < ActiveChildCount()) Select(idx);
    }

    public void SelectTab(Node caller) => Select(GetSiblingIndex(caller));

    /// <summary>Shows the first tab as selected, without telling anybody.</summary>
    public void Reset() => ResetAndSelect(0);

    public void ResetAndSelect(int idx)
    {
        for (var i = 0; GetActiveChild(i) is { } tab; i++)
            if (i == idx) SetSpriteOn(tab);
            else SetSpriteOff(tab);
        currentIdx = idx;
    }

    public Node? GetActiveChild(int idx) =>
        Node.Children.Where(child => child.Active).ElementAtOrDefault(idx);

    public int ActiveChildCount() => Node.Children.Count(child => child.Active);

    /// <summary>The number of a tab; -1 for anything else.</summary>
    public int GetSiblingIndex(Node tr)
    {
        var idx = 0;
        foreach (var child in Node.Children)
        {
            if (!child.Active) continue;
            if (child == tr) return idx;
            idx++;
        }
        return -1;
    }

    protected override void Build()
    {
        Node.Add(new Image("tabs-well"));
        Node.Add(new RowColumn { Gap = 4, Padding = new Padding(4, 4, 4, 4), Stretch = true });
    }

    private void Select(int idx)
    {
        if (idx == currentIdx || idx < 0) return;
        OnTabDeselect.Invoke(currentIdx);
        if (GetActiveChild(currentIdx) is { } old) SetSpriteOff(old);
        if (GetActiveChild(idx) is { } tab) SetSpriteOn(tab);
        currentIdx = idx;
        OnTabSelect.Invoke(idx);
    }

    private static void SetSpriteOn(Node tr) => tr.Get<TabButton>()?.Light(true);

    private static void SetSpriteOff(Node tr) => tr.Get<TabButton>()?.Light(false);
}
