namespace engine.widgets;

/// <summary>Gives widgets the pictures of a look.</summary>
internal static class Looks
{
    public static void Put(Widget widget, string look)
    {
        switch (widget, look)
        {
            case (Button button, _): button.Look = look; break;
            case (Toggle toggle, "switch"): Switch(toggle); break;
            case (Toggle toggle, "tab"): Tab(toggle); break;
            case (Slider slider, "slider"): Slide(slider, "slider-track", null, 190, 8); break;
            case (Slider slider, "bar"): Slide(slider, "bar-well", "bar-fill", 300, 14); break;
            default: throw new ArgumentException($"A {widget.GetType().Name} has no look '{look}'.");
        }
    }

    private static void Switch(Toggle toggle)
    {
        toggle.OffMark = Ground(toggle, "switch-off");
        Clear(toggle.Mark);
        toggle.Mark = new Image("switch-on") { TakesClicks = false }.Named("On").Stretch();
        toggle.Compose(toggle.Mark);
        toggle.Size(56, 32);
    }

    private static void Tab(Toggle toggle)
    {
        Clear(toggle.Mark);
        toggle.Mark = new Image("tab-on") { TakesClicks = false }.Named("On").Stretch().Apart();
        toggle.Mark.Node.SetParent(toggle.Node);
        toggle.Mark.Node.Index = 0;
        (toggle.HoverName, toggle.RestName) = ("tab-hover", null);
    }

    private static void Slide(Slider slider, string track, string? fill, float width, float height)
    {
        Clear(slider.Fill);
        Clear(slider.Knob);
        var bar = fill != null
            ? new Image(fill)
            : new Image { Color = Palette.Current.Fill, Corners = height / 2 };
        bar.TakesClicks = false;
        slider.Fill = bar.Named("Fill").Stretch();
        if (fill != null)
        {
            slider.Knob = null;
            Ground(slider, track);
            slider.Compose(Ui.Box(slider.Fill).Named("Area").Stretch(2, 2, 2, 2));
            slider.Size(width, height);
            return;
        }

        // The whole height takes clicks, the track is thin.
        Ground(slider, null);
        slider.Knob = new Image("slider-knob") { TakesClicks = false }.Named("Knob").Size(28, 28);
        var line = new Image(track) { TakesClicks = false }.Named("Track").Stretch(0, 10, 0, 10);
        line.Compose(slider.Fill);
        slider.Compose(line, slider.Knob);
        slider.Size(width, 28);
    }

    private static Image Ground(Widget widget, string? picture)
    {
        var ground = widget.Node.Get<Image>() ?? widget.Node.Add(new Image());
        ground.SpriteName = picture;
        ground.Color = picture == null ? Color.Clear : Color.White;
        return ground;
    }

    private static void Clear(IHasNode? part)
    {
        if (part.Exists()) part.Node.Destroy();
    }
}
