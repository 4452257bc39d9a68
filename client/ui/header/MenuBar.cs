namespace client.ui.header;

/// <summary>A menu that slides in from the left while the game behind it is dimmed.</summary>
public abstract class MenuBar : Component
{
    private const float SlideTime = 0.33f, Width = 336, Beyond = 50;

    // Below the menu's button may lie another one, which the bar covers.
    private static readonly Vector2 neighbour = new(50, 104);

    private Routine? openCloseRoutine;

    /// <summary>Dims the screen behind the bar; a click on it closes the menu.</summary>
    public Image Denier = null!;

    /// <summary>The panel that slides.</summary>
    public Image Bar = null!;

    /// <summary>Holds the entries, one below the other.</summary>
    public Node ButtonParent = null!;

    /// <summary>All entries.</summary>
    [Given] public IEnumerable<Button> MenuButtons => ButtonParent.AllBelow<Button>();

    /// <summary>It lies over the screen, if only a part of it yet.</summary>
    public bool IsOpen => Bar.Node.Active;

    private static float defaultX => -Width - Beyond;

    public void Open() => Slide(true);

    public void Close() => Slide(false);

    /// <summary>Closes without a motion, whatever it was doing.</summary>
    public void CloseImmediate()
    {
        Stop(openCloseRoutine);
        Denier.Show(false).Color = Color.Clear;
        Move(defaultX);
        Bar.Show(false);
    }

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.SideMenu });
        Compose(
            Denier = Kit.Beside(Close).Show(false),
            Bar = Picture("menu-cover", ButtonParent = Column(5).Align(Edge.Top).Stretch(12, 18, 14, 0)).Show(false));
        Denier.Node.Get<Button>()!.Enabled = true;
        Bar.Stretch();
        Bar.Rect.SetInset(Edge.Left, 0, Width);
        Move(defaultX);
    }

    // A slide that is still under way is left alone; one that died with its object is not.
    private void Slide(bool animateIn)
    {
        if (openCloseRoutine is { IsRunning: true } || (!animateIn && !IsOpen)) return;
        openCloseRoutine = Run(Steps(animateIn));
        if (animateIn) Pointer.Brings(Bar, neighbour);
        else if (WindowManager.instance?.CurrentWindow is { } window) Pointer.Brings(window, neighbour, seconds: 0);
    }

    private Steps Steps(bool animateIn)
    {
        var start = Clock.Now;
        var (from, to) = animateIn ? (defaultX, 0f) : (0f, defaultX);
        Bar.Show();
        if (animateIn) Denier.Show().Color = Color.Clear;
        for (var part = 0f; part < 1; part = (float)(Clock.Now - start) / SlideTime)
        {
            Move(Ease.SmoothStep(from, to, part));
            Denier.Color = Look.Dimmer.WithAlpha(Look.Dimmer.A * (animateIn ? part : 1 - part));
            yield return Wait.Frame;
        }
        Move(to);
        if (animateIn) Denier.Color = Look.Dimmer;
        else CloseImmediate();
    }

    private void Move(float x) =>
        Bar.Rect.AnchoredPosition = Bar.Rect.AnchoredPosition with { X = x + Width / 2 };
}
