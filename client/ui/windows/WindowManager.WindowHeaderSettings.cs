namespace client.ui.windows;

public sealed partial class WindowManager
{
    /// <summary>What the header shows for a window.</summary>
    public sealed class WindowHeaderSettings
    {
        public bool IsHeaderVisible = true;
        public string Title = "";

        /// <summary>A picture such as "icons/filter" beside the back button; none hides it.</summary>
        public string? Icon;

        public bool IsProfileVisible = true;
        public bool IsMenuButtonVisible;
        public bool HideBackButton;

        /// <summary>
        /// Makes a part that stands in the place of the player's summary while the window is current.
        /// </summary>
        public Func<Node>? CustomHeaderObject;

        public SmallButton[] SmallButtons = [];
        public Window? Window;

        /// <summary>A small button of the header.</summary>
        public sealed record SmallButton(string Icon, Action ButtonEvent);
    }
}
