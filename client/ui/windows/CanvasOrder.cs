namespace client.ui.windows;

/// <summary>What lies over what: the orders of the canvases.</summary>
public static class CanvasOrder
{
    public const int Windows = 0, SideMenu = 10, Rewards = 15, Toasts = 20, Loading = 25, Waiting = 28, Popups = 30;
}
