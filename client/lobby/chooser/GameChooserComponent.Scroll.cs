namespace client.lobby.chooser;

// Few tiles stand in the middle, many are scrolled. While the row folds and unfolds, the tile that was clicked
// leads: it stays under the pointer, and from there goes to its place.
public sealed partial class GameChooserComponent
{
    private const float TileGap = 16, Slip = 50, Margin = 20, Shade = 56, NearEnough = 0.5f, TileStep = CategoryTile.Width + TileGap, SmoothTime = 0.2f, MaxSpeed = 1500;

    private CategoryTile? leader;

    // Where the leader stands in the window, and how fast it moves there.
    private float leaderLeft, scrollSpeed;

    public ScrollView scroller = null!;
    public Node Tiles = null!, Space = null!;

    /// <summary>The row is moving by itself.</summary>
    [Given] public bool autoScroll => leader != null;

    /// <summary>Where it will stand: 0 is its left end, 1 the right one.</summary>
    [Given] public float scrollTarget => leader == null ? scroller.Position.X : FinalSpare < 0 ? FinalShift / FinalSpare : 0;

    /// <summary>Centres the tiles and goes to the left end.</summary>
    public void ResetAlignment()
    {
        leader = null;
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
        scroller.RowNotch = 2 * TileStep;
        SetSpace(0);
        Tiles.Add(new Refit(Arrange));
    }

    // What the tiles leave free of the window: less than nothing when they must be scrolled.
    private float Spare => scroller.Viewport!.Rect.Width - (Tiles.Rect.Width - Space.Rect.Width);

    private void Lead(CategoryTile tile)
    {
        (leader, scrollSpeed) = (tile, 0);
        Pointer.Brings(tile, new Vector2(Slip));
        // One that is far away comes in from the edge.
        leaderLeft = Math.Clamp(LeftOf(tile) - scroller.Offset.X, -CategoryTile.Width, scroller.Viewport!.Rect.Width);
    }

    private void TellWhoStays()
    {
        var away = leader == null ? 0 : leaderLeft - LeaderInFinalRow - FinalShift;
        for (var i = 0; i < games.Count; i++)
        {
            var place = CategoryTile.Width;
            foreach (var sub in games[i].SubGames)
            {
                sub.Display.IsInPlace = leader == null
                    || i == currentCategory && sub.Display.Openness == 1 && MathF.Abs(away + LeftOf(sub.Display) - place) <= sub.Display.Gap;
                place += sub.Display.FullWidth;
            }
        }
    }

    private void Follow()
    {
        if (leader != null)
        {
            var home = LeaderInFinalRow + FinalShift;
            leaderLeft = Ease.Damp(leaderLeft, home, ref scrollSpeed, SmoothTime, MaxSpeed, Clock.Delta);
            if (!animating && MathF.Abs(leaderLeft - home) < NearEnough) leader = null;
        }
        Arrange();
        TellWhoStays();
    }

    // Room before the first tile moves the row to the right, scrolling to the left.
    private void Arrange()
    {
        if (leader == null)
        {
            SetSpace(MathF.Max(0, Spare / 2));
            return;
        }
        var rowLeft = leaderLeft - LeftInRow(leader);
        SetSpace(MathF.Max(0, rowLeft));
        scroller.Offset = new Vector2(MathF.Max(0, -rowLeft), 0);
        // The row's right end holds it back.
        if (rowLeft < 0) leaderLeft = LeftInRow(leader) - scroller.Offset.X;
    }

    // What is free of the window when all has folded and unfolded.
    private float FinalSpare
    {
        get
        {
            var unfolded = currentCategory >= 0 ? games[currentCategory].SubGames.Sum(sub => sub.Display.FullWidth) : 0;
            return scroller.Viewport!.Rect.Width - (2 * Margin + games.Count * TileStep - TileGap + unfolded);
        }
    }

    // How far from the window's left edge the row stands then. An open category goes to the left end, to show as many of its games as possible.
    private float FinalShift
    {
        get
        {
            var spare = FinalSpare;
            return spare >= 0 ? spare / 2 : Math.Clamp((currentCategory >= 0 ? Margin : leaderLeft) - LeaderInFinalRow, spare, 0);
        }
    }

    private float LeaderInFinalRow => Margin + games.FindIndex(game => game.Display == leader) * TileStep;

    private void SetSpace(float width)
    {
        var element = LayoutElement.Of(Space);
        if (MathF.Abs(element.MinWidth - width) >= 0.5f || width == 0)
            element.MinWidth = element.Width = width;
    }

    private float LeftInRow(CategoryTile tile) => LeftOf(tile) - Space.Rect.Width;

    private static float LeftOf(IHasNode tile) => tile.Node.Rect.AnchoredPosition.X + tile.Node.Rect.Min.X;

    // The tiles change their widths after the frame's calls, and the row must fit them in the same picture.
    private sealed class Refit(Action arrange) : Component
    {
        protected override void OnResized() => arrange();
    }
}
