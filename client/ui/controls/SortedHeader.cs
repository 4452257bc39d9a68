namespace client.ui.controls;

/// <summary>The captions above a sortable list, each in its column. A click selects a column; another one turns its order round.</summary>
public sealed class SortedHeader : Component
{
    private int selected;
    private bool up;

    /// <summary>Told the number of a column and whether it goes upwards.</summary>
    public delegate void SortedHeaderChange(int index, bool up);

    /// <summary>The list sorts itself when this comes.</summary>
    public event SortedHeaderChange? OnSortedHeaderChange;

    public void OnTabClicked(Node tr) => SelectTab(GetSiblingIndex(tr));

    public void SelectTab(int idx)
    {
        if (idx == selected) up = !up;
        else
        {
            up = false;
            SetTabActive(selected, false, false);
            selected = idx;
        }
        SetTabActive(idx, true, up);
        OnSortedHeaderChange?.Invoke(selected, up);
    }

    /// <summary>Sets column and order at once, as they were remembered.</summary>
    public void SelectTabAndOrder(int idx, bool newUp)
    {
        up = newUp;
        if (idx != selected) SetTabActive(selected, false, false);
        selected = idx;
        SetTabActive(idx, true, newUp);
        OnSortedHeaderChange?.Invoke(selected, up);
    }

    /// <summary>Shows the first column as selected, without telling anybody.</summary>
    public void Reset()
    {
        selected = 0;
        up = false;
        for (var i = 0; i < ActiveChildCount(); i++) SetTabActive(i, i == 0, false);
    }

    public void SetTabActive(int idx, bool active, bool upwards) =>
        GetActiveChild(idx)?.Get<SortCaption>()?.Put(active, upwards);

    public int ActiveChildCount() => Node.Children.Count(child => child.Active);

    public Node? GetActiveChild(int idx) =>
        Node.Children.Where(child => child.Active).ElementAtOrDefault(idx);

    /// <summary>The number of a column; -1 for anything else.</summary>
    public int GetSiblingIndex(Node tr) => Node.Children.Where(child => child.Active).ToList().IndexOf(tr);

    protected override void OnCreated() => Reset();
}
