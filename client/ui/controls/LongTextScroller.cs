namespace client.ui.controls;

/// <summary>
/// Shows a text that may be longer than its frame: then it scrolls to the end,
/// rests, and comes back, for ever.
/// </summary>
[Given]
public sealed class LongTextScroller : Component
{
    private double sceneStart;

    public LongTextScrollerDirection ScrollDirection;

    /// <summary>Where a text stands that fits.</summary>
    public DefaultAlignment DefaultPosition = DefaultAlignment.Center;

    /// <summary>In seconds; the offset lets several scrollers run out of step.</summary>
    public float ScrollDuration = 1, WaitDuration = 3, ScrollTimeOffset;

    /// <summary>What moves.</summary>
    public Node Child = null!;

    public Label TextComponent = null!;

    public enum LongTextScrollerDirection { Horizontal, Vertical }

    public enum DefaultAlignment { Begin, Center, End }

    public enum Action { Wait, ScrollRight, ScrollLeft }

    public string Text
    {
        get => TextComponent.Text;
        set => TextComponent.Text = value;
    }

    /// <summary>One around a text, in a frame of this size.</summary>
    public static LongTextScroller Of(Label text, float width, float height)
    {
        var scroller = new LongTextScroller { TextComponent = text, Child = text }.Size(width, height);
        scroller.Compose(text);
        return scroller;
    }

    /// <summary>What the scroller does now, and how far it is: 0 shows the start of the text, 1 its end.</summary>
    public Action GetCurrentAction(out float t)
    {
        float scroll = ScrollDuration, wait = WaitDuration, cycle = 2 * (scroll + wait);
        var r = (float)((Clock.Now - sceneStart + ScrollTimeOffset) % cycle);
        if (r < 0) r += cycle;
        (t, var action) = r <= scroll ? (r / scroll, Action.ScrollRight)
            : r <= scroll + wait ? (1, Action.Wait)
            : r <= 2 * scroll + wait ? (1 - (r - scroll - wait) / scroll, Action.ScrollLeft)
            : (0, Action.Wait);
        return action;
    }

    protected override void OnCreated() => sceneStart = Clock.Now;

    protected override void Build() => Node.Add(new Mask());

    protected override void OnStarted()
    {
        var anchor = ScrollDirection == LongTextScrollerDirection.Horizontal
            ? new Vector2(0, 0.5f)
            : new Vector2(0.5f, 1);
        var rect = Child.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchor, anchor, anchor);
    }

    protected override void OnFrame()
    {
        var axis = ScrollDirection == LongTextScrollerDirection.Horizontal ? 0 : 1;
        var spare = Rect.Size[axis] - Child.Rect.Size[axis];
        GetCurrentAction(out var t);
        var at = spare < 0 ? t * spare : DefaultPosition switch
        {
            DefaultAlignment.End => spare,
            DefaultAlignment.Center => spare / 2,
            _ => 0,
        };
        Child.Rect.AnchoredPosition = axis == 0 ? new Vector2(at, 0) : new Vector2(0, -at);
    }
}
