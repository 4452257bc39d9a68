namespace client.ui.header;

/// <summary>The rail along the top: menu, the way back, the player, and all open tables.</summary>
public sealed class HeaderBar : Component, IMoves
{
    public const float Height = 64;

    private const float Margin = 16, Step = 56, IconInset = 7, ProfileHeight = 52, WidestProfile = 520, BesideProfile = 292;

    private Node? customHeaderObject;

    public Button HeaderMenuButton = null!, HeaderBackButton = null!;
    public Badge NotificationCounter = new();
    public Image HeaderWindowIcon = null!;

    /// <summary>In a narrow window the player's summary leaves room beside it for a notice.</summary>
    public static float ProfileWidth => MathF.Min(WidestProfile, Screen.Units.X - 2 * BesideProfile);

    /// <summary>Holds the player's summary, which hangs itself in here.</summary>
    public Node HeaderProfileContainer = null!;

    public TablesButton MultiTableButton = new();

    /// <summary>Shows what the current window asks for.</summary>
    public void Follow(WindowManager.WindowHeaderSettings settings, bool canGoBack)
    {
        HeaderWindowIcon.Show(settings.Icon != null).SpriteName = settings.Icon;
        var withProfile = settings.IsProfileVisible && settings.CustomHeaderObject == null;
        HeaderProfileContainer.Show(withProfile);
        customHeaderObject?.Destroy();
        customHeaderObject = settings.CustomHeaderObject?.Invoke();
        if (customHeaderObject != null) Compose(customHeaderObject);
        HeaderMenuButton.Show(settings.IsMenuButtonVisible);
        HeaderBackButton.Show(canGoBack);

        // They close up from the left.
        var x = Margin;
        foreach (var part in new Node[] { HeaderMenuButton, HeaderBackButton, HeaderWindowIcon })
        {
            if (!part.Active) continue;
            part.At(Edge.Left, part == HeaderWindowIcon.Node ? x + IconInset : x);
            x += Step;
        }
    }

    // Escape belongs to whatever covers the button or the window, and to a field that is typed in. They may be through with the
    // key before the button hears it, so what counts is how the last frame ended.
    void IMoves.Move() => HeaderBackButton.Node.Get<CancelButton>()!.Enabled =
        Focus.Current?.Get<TextInput>() is not { IsEditing: true } && HitTest.Reaches(HeaderBackButton)
        && !WindowManager.Instance.HasOverlay;

    protected override void Build()
    {
        var rail = Picture("header").Named("Rail");
        this.Stretch();
        Rect.SetInset(Edge.Top, 0, Height);
        Compose(
            rail.Stretch(),
            HeaderMenuButton = Kit.FlatIcon("icons/menu", () => WindowManager.Instance.ShowMenu()).At(Edge.Left, Margin),
            HeaderBackButton = Kit.FlatIcon("icons/back", () => WindowManager.Instance.Back()),
            HeaderWindowIcon = Picture("icons/filter").In(Look.Brass).Size(30, 30),
            HeaderProfileContainer = Box().Size(ProfileWidth, ProfileHeight).At(Edge.Centre),
            MultiTableButton.At(Edge.Right, Margin));
        HeaderBackButton.Node.Add(new CancelButton());
        HeaderMenuButton.Compose(NotificationCounter.At(Edge.TopRight, -3).Apart());
        NotificationCounter.Show(false);
    }

    protected override void OnResized() => HeaderProfileContainer.Size(ProfileWidth, ProfileHeight);
}
