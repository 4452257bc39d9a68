using core.models.players;

namespace client.games.poker;

// What surrounds the table: its menu and the room it stands in.
public sealed partial class PokerGameWindow
{
    private const string ChatIcon = "icons/chat", HistoryIcon = "icons/log", GiftIcon = "icons/gift", KickButtonSprite = "icons/kick";
    // How much further apart the seats of a table stand at 16:9 than at 4:3.
    private const float WideStretch = 1.224787f;

    /// <summary>Fills the menu with what this table offers.</summary>
    public void ShowMenu()
    {
        if (InGameMenu.instance is not { } menu) return;
        menu.Show(true, game, WindowID.PokerGame, true);
        menu.Refill = ShowMenu;
        if (game.self_sitting_here)
        {
            if (game.chat_enabled)
                menu.AddMenuItem(Localized.Get("game", "CHAT"), ChatIcon, () => TableChatWindow.ShowTableChat(game));
            menu.AddMenuItem(Localized.Get("game", "GAME_HISTORY"), HistoryIcon, () => TableHistoryWindow.ShowTableHistory(game));
            menu.AddRightMenuIcon(GiftIcon, () => shop.gifts.SendGiftWindow.Show(game)).Named(nameof(GiftIcon));
        }
        SetupSidebar();
        if (game.creator_id == Player.self.id || Player.self.is_moderator)
            menu.AddRightMenuIcon(KickButtonSprite, ShowKickPanel);
    }

    public void HideMenu() => InGameMenu.instance?.HideIn(ID);

    public void SetupSidebar() => Sidebar.Show(false);

    /// <summary>There is nothing to do: the sidebar is never shown.</summary>
    [Given] public static void HideSidebar() { }

    [Given] public void ApplyWebGLChatBar() { }

    /// <summary>Chooses the picture of the table, and pulls the table as wide as the screen is.</summary>
    public void ApplyBackground()
    {
        const float Square = 4f / 3, Wide = 16f / 9;
        ApplyBackgroundImage();
        drawnFor = Rect.Size;
        stretch = 1 + (WideStretch - 1) * (Screen.Units.X / Screen.UnitsHigh - Square) / (Wide - Square);
        // The seats keep their heights at any width, and so does the table below them.
        ScaleableBackground.Node.Scale = new Vector3(stretch, MathF.Max(stretch, WideStretch), 1);
        SpreadSeats();
    }

    /// <summary>
    /// Makes room for a chat bar at the right: the table and what lies over it
    /// become narrower, and the raise tray moves in.
    /// </summary>
    [Given]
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
}
