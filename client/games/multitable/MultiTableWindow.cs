namespace client.games.multitable;

/// <summary>All open games side by side. While it is shown, each tile follows its game and answers it in place of the game's window.</summary>
public sealed class MultiTableWindow : Window
{
    private const float Margin = 24, Above = 18, Gap = 16, TileHeight = 322, NarrowestTile = 480;

    // More than four tiles stand in threes and smaller, so that all stay in sight.
    private const int MostInPairs = 4;

    private readonly Grid grid = new() { Align = Edge.TopLeft };
    private bool isActive;
    private (int Tiles, float Width) arranged;

    /// <summary>Holds the tiles and nothing else.</summary>
    public Node Container = null!;

    /// <summary>Fills the gap that an odd number of tiles leaves.</summary>
    public Node Empty = null!;

    public ScrollView Scroller = null!;

    public override bool IsUrgent => MultiTable.Instance.GetGameEntries().Any(entry => entry.IsUrgent);

    public override void OnActivated()
    {
        base.OnActivated();
        isActive = true;
        var any = false;
        foreach (var tile in MultiTable.Instance.GetGameDisplays())
        {
            if (tile.Parent != Container) tile.SetParent(Container);
            tile.Scale = Vector3.One;
            tile.Index = int.MaxValue;
            any = true;
        }
        Arrange();
        if (any) MultiTable.Instance.ActivateWindow();
    }

    public override void OnOpened() => ScrollToWaiting();

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        if (isActive) MultiTable.Instance.DeactivateWindow();
        isActive = false;
    }

    /// <summary>Without a game there is nothing to see here.</summary>
    public void OnAfterWindowChange(Window? from, Window to)
    {
        if (to == this && MultiTable.Instance.EntryCount == 0) WindowManager.Instance.CloseWindow(ID);
    }

    protected override void Build()
    {
        ID = WindowID.MultiTable;
        HeaderSettings.Icon = "icons/tables";
        HeaderSettings.IsMenuButtonVisible = true;
        Container = grid.Node.Named("Container");
        var blossom = Picture("icons/blossom").In(Look.Ivory.WithAlpha(0.3f)).Size(72, 72);
        Empty = new Image { Color = Look.Night950.WithAlpha(0.4f), Corners = 14 }.Holding(blossom).Named("Empty");
        Compose(Scroller = Scroll(Box(Empty, Container)).Stretch(0, HeaderBar.Height + 4, 6, 0));
        Scroller.Content!.Rect.FitHeight = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        WindowManager.Instance.OnAfterWindowChange += OnAfterWindowChange;
    }

    protected override void OnFrame()
    {
        if (!isActive) return;
        MultiTable.Instance.UpdateEntries();
        Arrange();
    }

    private void Arrange()
    {
        var (tiles, width) = (Container.Children.Count, Screen.Units.X - 2 * Margin);
        if (arranged == (tiles, width)) return;
        arranged = (tiles, width);
        var columns = tiles > MostInPairs ? 3 : 2;
        var shown = (width - (columns - 1) * Gap) / columns;
        var scale = MathF.Min(1, shown / NarrowestTile);
        var step = new Vector2(shown + Gap, TileHeight * scale + Gap);
        var rows = (tiles + columns - 1) / columns;

        grid.Columns = columns;
        grid.Cell = new Vector2(shown / scale, TileHeight);
        grid.Gap = new Vector2(Gap / scale);
        Container.Size(width / scale, 0).At(Edge.TopLeft, Margin, Above).Scale = new Vector3(scale, scale, 1);
        Empty.Size(shown, TileHeight * scale).At(Edge.TopLeft, Margin + tiles % columns * step.X, Above + tiles / columns * step.Y);
        Empty.Active = tiles % 2 == 1 && tiles % columns != 0;
        Scroller.Content!.Rect.SizeDelta = new Vector2(0, Above + rows * step.Y);
    }

    // Of more tiles than the screen holds, the one that called the player must be in sight.
    private void ScrollToWaiting()
    {
        var calling = MultiTable.Instance.GetGameEntries().Where(entry => entry.IsActionRequired());
        if (calling.OrderByDescending(entry => entry.IsUrgent).FirstOrDefault() is not { } waiting) return;
        Layout.Now();
        var row = waiting.Display.Index / grid.Columns;
        Scroller.Offset = new Vector2(0, Math.Max(0, row - 1) * (TileHeight * Container.Scale.Y + Gap));
    }
}
