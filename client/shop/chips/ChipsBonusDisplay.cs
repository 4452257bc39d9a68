namespace client.shop.chips;

/// <summary>How a bonus on the next purchase of chips is advertised.</summary>
public abstract class ChipsBonusDisplay
{
    /// <summary>The text for a place: "BUY", "GAMECHOOSER" or "HEADER".</summary>
    public abstract string GetText(string localeSuffix);

    public abstract Color GetColor();

    protected static string Write(string kind, string localeSuffix, int percent, string time) =>
        Localized.Get("payment", $"BONUS_CHIPS_{kind}_{localeSuffix.ToUpperInvariant()}", new LParams { ["count"] = percent, ["time"] = time });
}
