namespace client.ui.windows;

public sealed partial class WindowManager
{
    /// <summary>Entries of the side menu that can carry a number.</summary>
    public enum MenuItems { Friends, History, Chat, Leaderboards, Notifications, Search, Deliveries, Help, Settings }
}
