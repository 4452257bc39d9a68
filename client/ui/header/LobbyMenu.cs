using core.state;
using static client.ui.windows.WindowManager;

namespace client.ui.header;

/// <summary>The side menu of the lobby.</summary>
public sealed class LobbyMenu : MenuBar
{
    /// <summary>The entries that can carry a number, by <see cref="MenuItems"/>.</summary>
    public MenuEntry[] Entries = [];

    /// <summary>Prizes are sent to players here.</summary>
    public static bool HasDeliveries => Global.shipping_prizes_enabled && ClientConfig.Current.PrizeDeliveryEnabled;

    protected override void Build()
    {
        base.Build();
        Entries = new MenuEntry[Enum.GetValues<MenuItems>().Length];
        Add(MenuItems.Friends, WindowID.MenuFriends, "icons/friends", "FRIENDS");
        Add(MenuItems.Chat, WindowID.MenuChat, "icons/mail", "PRIVATE_CHAT");
        Add(MenuItems.Notifications, WindowID.MenuNotifications, "icons/bell", "NOTIFICATIONS");
        Add(MenuItems.Search, WindowID.SearchPlayer, "icons/search", "SEARCH");
        Add(MenuItems.Leaderboards, WindowID.Leaderboards, "icons/trophy", "LEADERBOARDS");
        Add(MenuItems.History, WindowID.History, "icons/clock", "HISTORY");
        Add(MenuItems.Deliveries, WindowID.DeliveryItems, "icons/parcel", "DELIVERIES");
        Add(MenuItems.Help, WindowID.Help, "icons/help", "HELP");
        Add(MenuItems.Settings, WindowID.Settings, "icons/gear", "SETTINGS");
    }

    protected override void OnFrame()
    {
        if (IsOpen && Keys.WentDown(Key.Escape) && !FocusScope.IsDrawn) Close();
    }

    private void Add(MenuItems item, WindowID window, string icon, string key) =>
        ButtonParent.Holding(Entries[(int)item] = MenuEntry.To(window, icon, Close).Key("menu", key));
}
