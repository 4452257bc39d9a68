using client.games.poker.chat;
using core.models.players;
using core.state;

namespace client.games.poker;

// What surrounds the table: its menu and the room it stands in.
public sealed partial class PokerGameWindow
{
    private const string ChatIcon = "icons/chat", HistoryIcon = "icons/log", GiftIcon = "icons/gift", KickButtonSprite = "icons/kick";
    private const float FaceBelowTop = 31;

    // The picture that was asked for last: an older answer may still be on its way.
    private string wantedBackground = "";

    /// <summary>Fills the menu with what this table offers.</summary>
    public void ShowMenu()
    {
        if (InGameMenu.instance is not { } menu) return;
        menu.Show(true, game, WindowID.PokerGame, true);
        menu.Refill = ShowMenu;
        if (game.self_sitting_here)
        {
            if (game.chat_enabled) menu.AddMenuItem(Localized.Get("game", "CHAT"), ChatIcon, () => TableChatWindow.ShowTableChat(game));
            menu.AddMenuItem(Localized.Get("game", "GAME_HISTORY"), HistoryIcon, () => TableHistoryWindow.ShowTableHistory(game));
            menu.AddRightMenuIcon(GiftIcon, () => shop.gifts.SendGiftWindow.Show(game)).Named(nameof(GiftIcon));
        }
        SetupSidebar();
        if (game.creator_id == Player.self.id || Player.self.is_moderator) menu.AddRightMenuIcon(KickButtonSprite, ShowKickPanel);
    }

    public void HideMenu() => InGameMenu.instance?.HideIn(ID);

    public void SetupSidebar() => Sidebar.Show(false);

    /// <summary>There is nothing to do: the sidebar is never shown.</summary>
    public static void HideSidebar() { }

    /// <summary>Chooses the picture of the table, and pulls the table as wide as the screen is.</summary>
    public void ApplyBackground()
    {
        ApplyBackgroundImage();
        drawnFor = Rect.Size;
        stretch = 1 + (Screen.Units.X / Screen.UnitsHigh - 1.3333334f) / 0.44444442f * 0.224787f;
        ScaleableBackground.Node.Scale = new Vector3(stretch);
        SpreadSeats();
    }

    /// <summary>The room of a tournament or of the brand, when there is one; else the one chosen for this table.</summary>
    public void ApplyBackgroundImage()
    {
        var wanted = wantedBackground = BackgroundAddress() ?? "";
        if (wanted == "")
        {
            ScaleableBackground.Sprite = BackgroundChooserWindow.GetSprite(game.selected_background);
            return;
        }
        ScaleableBackground.Sprite ??= BackgroundChooserWindow.GetSprite(null);
        FileCache.Instance.DownloadCachedSprite(wanted, Put, problem =>
        {
            Log.Error($"Unable to download tournament background \"{wanted}\":\n{problem}");
            Put(BackgroundChooserWindow.GetSprite(game.selected_background));
        });

        void Put(Sprite? picture)
        {
            if (wanted == wantedBackground) ScaleableBackground.Sprite = picture;
        }
    }

    /// <summary>Makes room for a chat bar at the right: the table and what lies over it become narrower, and the raise tray moves in.</summary>
    public Steps WebGLChatbarResize(Rect container, Rect overlay, float width)
    {
        const float BelowTheMenu = -107;
        var tray = ControlPanel.RaiseChipsPanel.Node;
        var look = tray.Get<Group>() ?? tray.Add(new Group());
        container.SizeDelta = overlay.SizeDelta = new Vector2(-width, 0);
        // Only what is active is laid out, so the tray is there for a frame, unseen.
        look.Alpha = 0;
        tray.Active = true;
        yield return Wait.Frame;
        tray.Rect.AnchoredPosition = new Vector2(-width, tray.Rect.AnchoredPosition.Y);
        tray.Rect.SizeDelta = new Vector2(tray.Rect.SizeDelta.X, BelowTheMenu);
        tray.Active = false;
        look.Alpha = 1;
        container.AnchoredPosition = overlay.AnchoredPosition = new Vector2(-width / 2, 0);
    }

    private static void CoverFace(Rect button, Rect seat)
    {
        (button.AnchorMin, button.AnchorMax) = (seat.AnchorMin, seat.AnchorMax);
        button.AnchoredPosition = seat.AnchoredPosition + new Vector2(0, -FaceBelowTop);
    }

    private static string? BackgroundAddress() => !game.is_tournament ? ClientConfig.GameBackgroundURLs?.Text("tpoker_holdem_nl_jp")
        : game.table_bg_img_url_str is { Length: > 0 } address ? address : Localization.getLocaleObjectValue(game.table_bg_img_url_locale);
}
