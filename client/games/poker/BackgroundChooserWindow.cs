using core.models.poker;

namespace client.games.poker;

/// <summary>
/// Offers the cloths that a poker table can have. The choice is kept by the table's model, and goes with it.
/// </summary>
public sealed class BackgroundChooserWindow : Window
{
    private const float CellHeight = 196, Gap = 16, Frame = 7;

    private readonly List<(ListRow Cell, string Name)> cells = [];

    public Node ButtonContainer = null!;
    public Func<Image, ListRow> BackgroundPrefab = static picture => new ListRow().Built().Holding(picture.Named("Picture").Stretch(Frame, Frame, Frame, Frame));

    /// <summary>A filler after the last button.</summary>
    public Node Empty = null!;

    /// <summary>The table whose background is being chosen.</summary>
    public static TexasHoldem? Game { get; set; }

    public static void Choose(TexasHoldem game)
    {
        Game = game;
        WindowManager.Instance.ShowWindow(WindowID.BackgroundChooser);
    }

    /// <inheritdoc cref="TableBackgrounds.GetSprite"/>
    public static Sprite? GetSprite(string? name) => TableBackgrounds.GetSprite(name);

    public static void SelectBackground(string name)
    {
        if (Game != null) Game.selected_background = name;
        WindowManager.Instance.CloseWindow(WindowID.BackgroundChooser);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        // The drawings are large, so they are read only when somebody wants to see them.
        if (cells.Count == 0) AddButtons();
        var current = GetSprite(Game?.selected_background)?.Name;
        foreach (var (cell, name) in cells) cell.Chosen = name == current;
    }

    protected override void Build()
    {
        ID = WindowID.BackgroundChooser;
        ButtonContainer = Box(Empty = Kit.Well(Picture("icons/blossom").In(Look.Ivory.WithAlpha(0.3f)).Size(72, 72)));
        ButtonContainer.Add(new ScalableGridLayoutGroup
        {
            constraint = ScalableGridLayoutGroup.Constraint.FixedColumnCount,
            constraintCount = 3,
            cellSize = new Vector2(CellHeight),
            spacing = new Vector2(Gap),
        });
        var scroll = Scroll(ButtonContainer);
        scroll.Viewport!.Stretch(0, 0, Gap, 0);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("game", "BACKGROUND_TITLE"), Box(scroll.Stretch(0, 12, -Gap, 0)), 960));
    }

    private void AddButtons()
    {
        foreach (var background in TableBackgrounds.All)
        {
            var picture = new Image(background) { Covers = true, Corners = 6 }.OnClick(() => SelectBackground(background.Name));
            var cell = BackgroundPrefab(picture).Named(background.Name);
            ButtonContainer.Holding(cell);
            cells.Add((cell, background.Name));
        }
        Empty.Index = cells.Count;
        Empty.Active = cells.Count % 2 == 0;
    }
}
