namespace client.ui.controls;

/// <summary>Pages with a tab each, as scenes of other builds describe them. Windows of this game have a <see cref="TabSimple"/>.</summary>
[Given]
public sealed class Tab : Component
{
    public TabPage[] Tabs = [];
    public TabSettings Settings = new();
    public Node?[] CurrentButtons = [];

    /// <summary>Clears the way for the buttons of the present pages.</summary>
    public void Setup()
    {
        foreach (var button in CurrentButtons) button?.Destroy();
        CurrentButtons = new Node?[Tabs.Length];
    }

    public sealed class TabPage
    {
        /// <summary>Where the tab's text is found.</summary>
        public string TextCategory = "", TextKey = "";
        public Node? DisplayPage;

        public Signal OnPageShown { get; } = new();
        public Signal OnPageHidden { get; } = new();
    }

    public sealed class TabSettings
    {
        public Node? ButtonPrefab;
        public Sprite? LeftOn, MidOn, RightOn, LeftOff, MidOff, RightOff;
    }
}
