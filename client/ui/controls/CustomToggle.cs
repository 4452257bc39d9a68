namespace client.ui.controls;

/// <summary>A switch that also says whether it is on, and shows graphics of its own for both.</summary>
public sealed class CustomToggle : Toggle
{
    private const float CROSSFADE_TIME = 0.1f;

    /// <summary>The words for on and off.</summary>
    public Label? EnableWhenOn, EnableWhenOff;

    public Graphic[] GFXOn = [], GFXOff = [];

    /// <summary>Writes both words in the current language.</summary>
    public void Localize()
    {
        if (EnableWhenOn != null) EnableWhenOn.Text = Localized.Get("generic", "ON");
        if (EnableWhenOff != null) EnableWhenOff.Text = Localized.Get("generic", "OFF");
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Localize();
    }

    protected override void ShowValue(bool on, bool atOnce)
    {
        base.ShowValue(on, atOnce);
        internalValueChanged(on, atOnce);
    }

    private void internalValueChanged(bool on, bool atOnce)
    {
        Put(EnableWhenOn, on, atOnce);
        Put(EnableWhenOff, !on, atOnce);
        foreach (var graphic in GFXOn) Put(graphic, on, atOnce);
        foreach (var graphic in GFXOff) Put(graphic, !on, atOnce);
    }

    private void Put(Graphic? graphic, bool seen, bool atOnce)
    {
        if (graphic == null) return;
        var fades = Way == ToggleWay.Fade;
        graphic.Show(fades || seen);
        graphic.Fade(seen || !fades ? 1 : 0, atOnce ? 0 : CROSSFADE_TIME);
    }
}
