namespace client.ui.windows;

// The header, the side menu and the background around all windows.
public sealed partial class WindowManager
{
    private static readonly Color faintTiles = new(1, 1, 1, 10 / 255f);

    private Node? backgroundSprite, backgroundTileSprite;
    private bool multitableActive, multitableBlinking;

    public HeaderBar Header = new();

    /// <summary>The side menu of the lobby.</summary>
    public LobbyMenu MenuBar = new();

    /// <summary>Called each time a window becomes current.</summary>
    public void UpdateHeader(WindowHeaderSettings settings)
    {
        Header.Show(settings.IsHeaderVisible);
        SpareHeader(settings.IsHeaderVisible);
        if (settings.IsHeaderVisible)
            Header.Follow(settings, !settings.HideBackButton && (currentWindows.Count > 1 || CurrentWindow?.Layer == WindowLayer.Menu));
        UpdateMultiTableButton();
    }

    [Given] public bool IsBackButtonVisible() => Header.HeaderBackButton.Node.ActiveInScene;

    /// <summary>Hides the button to all tables where it makes no sense.</summary>
    public void UpdateMultiTableButton()
    {
        var window = (upcomingWindow ?? CurrentWindow)?.ID;
        Header.MultiTableButton.Show(window is not (WindowID.MultiTable or WindowID.BuyIn));
        SetMultitableButtons(multitableActive, multitableBlinking);
    }

    /// <summary>Told in each frame whether a game is open, and whether one waits for the player.</summary>
    public void SetMultitableButtons(bool active, bool blinking)
    {
        if (CurrentWindow?.ID == WindowID.MultiTable) active = false;
        (multitableActive, multitableBlinking) = (active, blinking);
        Header.MultiTableButton.Follow(active && CurrentWindow?.ID != WindowID.BuyIn, blinking);
    }

    /// <summary>Shows how much waits in all, and at one entry of the side menu.</summary>
    public void UpdateNotificationBadges(int total, int menuButtonIndex, int count)
    {
        Header.NotificationCounter.Count = total;
        MenuBar.Entries[menuButtonIndex].NotificationBadge.Count = count;
    }

    [Given] public void UpdateNotificationBadges() { }

    [Given] public void AddNotificationBadges(int count) => _ = Positive(count);

    [Given] public void RemoveNotificationBadges(int count) => _ = Positive(count);

    /// <summary>Opens or closes the side menu, with one entry marked.</summary>
    public void ShowMenuBar(bool show, int idx = 0)
    {
        if (!show)
        {
            MenuBar.Close();
            return;
        }
        ShowMenu();
        for (var i = 0; i < MenuBar.Entries.Length; i++) MenuBar.Entries[i].Light(i == idx);
    }

    public void ShowMenu()
    {
        MenuBar.Open();
        MenuBar.Entries[(int)MenuItems.Deliveries].Show(LobbyMenu.HasDeliveries);
    }

    [Given] public void ToggleMenuBar() => ShowMenuBar(!MenuBar.IsOpen);

    /// <summary>Takes over the picture that lies behind all windows; its child "Tiles" lies over it.</summary>
    public void SetBackground(IHasNode tr)
    {
        tr.Node.SetParent(Node);
        tr.Node.Index = 0;
        (backgroundSprite, backgroundTileSprite) = (tr.Node, tr.Node.Find("Tiles"));
    }

    /// <summary>Colours the background, and lays a picture from the game's folder "cache" over it.</summary>
    [Given]
    public void SetupBackground(Color backgroundColor, string? backgroundTextureURL = null,
        Color? textureColor = null)
    {
        if (backgroundSprite?.Below<Image>() is { } wall) wall.Color = backgroundColor;
        if (backgroundTileSprite?.Get<Image>() is not { } tiles) return;
        tiles.Show(false);
        if (!string.IsNullOrEmpty(backgroundTextureURL))
            Downloader.Instance.DownloadFile(backgroundTextureURL, null, request =>
            {
                if (request.Picture is not { } picture) return;
                tiles.Show().Sprite = picture.ToSprite();
                tiles.Color = textureColor ?? faintTiles;
            });
    }

    private void ShowBackground(bool on) => backgroundSprite?.Show(on);

    private static int Positive(int count) =>
        count >= 0 ? count : throw new ArgumentOutOfRangeException(nameof(count), "Number of notifications must be positive");
}
