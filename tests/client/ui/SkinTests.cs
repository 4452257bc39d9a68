using client.ui.kit;
using client.ui.skin;

namespace tests.client.ui;

/// <summary>What takes its look from the brand, the platform or a template.</summary>
public sealed class SkinTests : UiTest
{
    [Theory]
    [InlineData("#C82828", 0, 200, 40)]
    [InlineData("#C82828", -0.2f, 149, 29.8)]
    [InlineData("#C82828", 0.5f, 255, 65.5)]
    [InlineData("#C82828", -1, 0, 0)]
    [InlineData("#000000", 0.2f, 51, 51)]
    public void An_image_is_tinted_once_and_keeps_its_transparency(string skin, float modifier, double red, double rest)
    {
        ClientConfig.Current.SkinColor = Color.Hex(skin);
        var image = new SkinnedImage { BrightnessModifier = modifier, Color = Color.White.WithAlpha(0.5f) };
        Scenes.Add(Canvas(image));
        var tinted = image.Color;
        Assert.Equal(red, tinted.R * 255, 0.1);
        Assert.Equal(rest, tinted.G * 255, 0.1);
        Assert.Equal((tinted.G, 0.5f), (tinted.B, tinted.A));

        image.In(Look.Good.WithAlpha(0.5f)).Show(false).Show();
        Assert.Equal(Look.Good.WithAlpha(0.5f), image.Color);
        SkinnedImage.ApplyToAll();
        Assert.Equal(tinted, image.Color);
    }

    [Theory]
    [InlineData(null, "#4F0006", "#870007")]
    [InlineData("#000050", "#000050", "#000088")]
    public void The_side_menu_wears_the_skin(string? skin, string resting, string chosen)
    {
        if (skin != null) ClientConfig.Current.SkinColor = Color.Hex(skin);
        Windows.ShowMenuBar(true, 1);
        Assert.Equal(Color.Hex(resting), Windows.MenuBar.Entries[0].Ground.Color);
        var (wanted, shown) = (Color.Hex(chosen), Windows.MenuBar.Entries[1].Ground.Color);
        Assert.Equal(0, Vector3.Distance(new(wanted.R, wanted.G, wanted.B), new(shown.R, shown.G, shown.B)), 0.001);
    }

    [Fact]
    public void A_placeholder_gives_way_to_its_template_and_one_without_just_goes()
    {
        var icon = Assets.Picture("icons/gift");
        var placeholder = new UIPrefab
        {
            Prefab = () => Picture("plate", Text("old").Named("Caption"), Picture("").Named("Icon")).Size(10, 10),
            Replacements = [new("Missing", "generic", "OK"), new("Caption", "generic", "CANCEL"), new("Icon", Image: icon)],
        }.Named("Offer").Size(120, 60).At(Edge.TopLeft, 30, 40);
        placeholder.Node.Add(new FitAspect { Ratio = 2, Mode = AspectWay.HeightFromWidth });
        var canvas = Canvas(Box().Named("First"), placeholder, new UIPrefab(), Box().Named("Last"));
        Scenes.Add(canvas);
        Robot.Step();

        Assert.Equal(["First", "Offer", "Last"], canvas.Node.Children.Select(child => child.Name));
        var copy = canvas.Node.Children[1];
        Assert.Equal((30, 768 - 100, 120, 60), copy.Rect.Pixels);
        Assert.Equal((120, 2), (LayoutElement.Of(copy).Width, copy.Get<FitAspect>()!.Ratio));
        Assert.Equal(("Cancel", icon), (copy.Child<Label>("Caption").Text, copy.Child<Image>("Icon").Sprite));
    }

    [Fact]
    public void Settings_for_the_web_change_only_what_they_name_and_pass_over_hidden_texts()
    {
        var shown = Text("a", 16).Bold().In(Look.Good);
        var hidden = Text("b", 16).Show(false);
        Box(shown, hidden).Add(new PlatformSpecificText { applyToChildren = true, webFontSize = 20 }).ApplyWebPlatformSettings();
        Assert.Equal((20, false, Look.Good, 1), (shown.Size, shown.Bold, shown.Color, shown.LineSpacing));
        Assert.Equal(16, hidden.Size);
    }

    [Fact]
    public void Every_canvas_is_met_once()
    {
        var scale = new PlatformSpecificCanvasScale();
        var canvas = Canvas();
        Scenes.Add(scale);
        Scenes.Define("one", () => canvas);
        Scenes.Define("two", () => Box());
        foreach (var load in (SceneLoad[])[Scenes.Load("one"), Scenes.Load("two")])
            Robot.Until(() => load.IsDone);
        Assert.Single(scale.handledScalers, canvas);
    }
}
