using client.ui.kit;
using SkiaSharp;

namespace gallery;

/// <summary>The tabs at the top, and below them the page that is open.</summary>
public sealed class Hall : Component
{
    private readonly Dictionary<string, Component> pages = [];

    public Image Ground = null!;
    public Node Room = null!;
    public ToggleGroup Tabs = new();

    /// <summary>The page that is open.</summary>
    public Component Page = null!;

    protected override void Build()
    {
        Look.Wear();
        Assets.AddFolder(Path.Combine(AppContext.BaseDirectory, "brand"));
        Assets.Draw("ground", 8, 768, PaintGround);
        Node.Add(new Canvas());
        Compose(
            Ground = Picture("ground").Stretch(),
            Picture("header",
                Row(2, [.. Gallery.Pages.Select(page => (Node)Tab(page.Name, Tabs).Pad(11, 0, 11, 0).Named(page.Name))])
                    .Stretch(12, 0, 12, 0).Align(Edge.Left)).Stretch().Named("Tabs"),
            Room = Box().Stretch(0, 64, 0, 0));
        var bar = Node.Find("Tabs")!.Rect;
        (bar.AnchorMin, bar.SizeDelta, bar.Pivot, bar.AnchoredPosition) = (new Vector2(0, 1), new Vector2(0, 56), new Vector2(0.5f, 1), default);
        foreach (var tab in Node.Find("Tabs")!.Children[0].Children)
            tab.Get<Toggle>()!.Changed.Add(on => Show(tab.Name, on));
    }

    /// <summary>Opens a page by name; the first one for an unknown name.</summary>
    public void Open(string name)
    {
        var tabs = Node.Find("Tabs")!.Children[0];
        var tab = tabs.Children.FirstOrDefault(tab => tab.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) ?? tabs.Children[0];
        tab.Get<Toggle>()!.IsOn = true;
    }

    private void Show(string name, bool on)
    {
        if (!pages.TryGetValue(name, out var page))
        {
            if (!on) return;
            pages[name] = page = Gallery.Pages.First(entry => entry.Name == name).Make();
            page.Named(name).Stretch().Node.SetParent(Room);
        }
        page.Show(on);
        if (!on) return;
        Page = page;

        // The 3D space lies below all canvases.
        Ground.Show(name != "3D");
    }

    private static void PaintGround(SKCanvas canvas)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 768), [new SKColor(0xFF0F2D37), new SKColor(0xFF08191F)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }
}
