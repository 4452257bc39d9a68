namespace client.ui.windows;

// How the sheets lie over each other.
public sealed partial class WindowManager
{
    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Windows });
        Node.Add(new UILocalizationDatabase());
        string[] names = ["BaseLayer", "OverlayLayer", "MenuLayer"];
        for (var i = 0; i < layers.Length; i++) Compose(layers[i] = Box().Named(names[i]));
        // The first window brings the header.
        Compose(Header.Show(false), MenuBar, BuildWaiting(), Popups);
    }
}
