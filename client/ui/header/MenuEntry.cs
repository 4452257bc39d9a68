namespace client.ui.header;

/// <summary>A line of a side menu: leather with a brass icon, and a number when something waits there.</summary>
public sealed class MenuEntry : Component
{
    private const float Width = 310, Height = 60;

    public Image Ground = null!;
    public Image Icon = null!;
    public Label Text = null!;
    public Badge NotificationBadge = new();
    public Button Button = null!;

    /// <summary>One that shows this picture and does this.</summary>
    public static MenuEntry Of(string icon, Action click)
    {
        var entry = new MenuEntry().Built();
        entry.Icon.SpriteName = icon;
        entry.Button.Clicked.Add(click);
        return entry;
    }

    /// <summary>One that leads to a window.</summary>
    public static MenuEntry To(WindowID window, string icon, Action close) => Of(icon, () =>
    {
        close();
        WindowManager.Instance.ShowWindow(window);
    });

    /// <summary>
    /// Shows it as the chosen one, or not. Our own leather has a lighter one to
    /// match; another brand's is brightened as much.
    /// </summary>
    public void Light(bool chosen)
    {
        var skin = SkinnedImage.Shade(0);
        Ground.Color = !chosen ? skin : skin == Look.Leather ? Look.LeatherChosen : SkinnedImage.Shade(Look.LeatherChosen.R - Look.Leather.R);
    }

    protected override void Build()
    {
        this.Size(Width, Height);
        var content = Row(14,
            Icon = Picture("icons/menu").In(Look.Brass).Size(26, 26),
            Text = Kit.Strong().Grow(),
            NotificationBadge).Pad(16, 0, 16, 0).Stretch();
        content.Add(new ButtonContent());
        var sheen = Picture("menu-sheen").Stretch();
        sheen.TakesClicks = false;
        sheen.Node.Add(new ButtonContent());
        Compose(Ground = new SkinnedImage { SpriteName = "menu-entry-white" }.Holding(sheen, content).Stretch());
        Icon.TakesClicks = false;
        Button = Ground.Node.Add(new Button());
        NotificationBadge.Show(false);
    }
}
