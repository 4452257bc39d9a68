namespace client.lobby.chooser;

// Few tiles stand in the middle, many are scrolled.
public sealed partial class GameChooserComponent
{
    private const float TileGap = 16, Margin = 20, Shade = 56, NearEnough = 0.01f, SmoothTime = 0.2f, MaxSpeed = 5;

    private bool autoScroll;
    private float scrollTarget, scrollSpeed;

    public ScrollView scroller = null!;
    public Node Tiles = null!, Space = null!;

    /// <summary>Centres the tiles and goes to the left end.</summary>
    public void ResetAlignment()
    {
        Centre();
        scroller.Position = default;
    }

    protected override void Build()
    {
        Node.Add(OpenSound);
        // Shadows reach below the tiles.
        Tiles = Row(TileGap, Space = Box().Named("Space")).Pad(Margin - TileGap, 0, Margin, Shade).Align(Edge.BottomLeft);
        Compose(scroller = Scroll(Tiles, true).Stretch());
        // A bar would only be in the way: the last tile is cut, and that tells that there is more.
        scroller.Thumb = null;
        SetSpace(0);
    }

    private float Overlap => Tiles.Rect.Width - scroller.Viewport!.Rect.Width;

    private void Centre()
    {
        var now = LayoutElement.Of(Space).MinWidth;
        SetSpace(MathF.Max(0, now - Overlap) * 0.5f);
    }

    private void Follow()
    {
        if (animating)
        {
            if (currentCategory < 0) (scrollTarget, autoScroll) = (0, true);
            else if (Overlap is > 0 and var more)
                (scrollTarget, autoScroll) = (Math.Clamp((LeftOf(games[currentCategory].Display) - Margin) / more, 0, 1), true);
        }
        if (!autoScroll) return;
        var position = scroller.Position.X;
        autoScroll = MathF.Abs(position - scrollTarget) >= NearEnough;
        scroller.Position = new Vector2(autoScroll
            ? Ease.Damp(position, scrollTarget, ref scrollSpeed, SmoothTime, MaxSpeed, Clock.Delta)
            : scrollTarget, 1);
    }

    private void SetSpace(float width)
    {
        var element = LayoutElement.Of(Space);
        if (MathF.Abs(element.MinWidth - width) >= 0.5f || width == 0)
            element.MinWidth = element.Width = width;
    }

    private static float LeftOf(IHasNode tile) => tile.Node.Rect.AnchoredPosition.X + tile.Node.Rect.Min.X;
}
