namespace client.games.casino.slots;

/// <summary>The colours of a skin, as its <c>skin.json</c> names them.</summary>
/// <param name="Frame">The top of the frame.</param>
/// <param name="FrameDeep">Its foot.</param>
/// <param name="Trim">The dark ground inside the frame.</param>
/// <param name="Reel">The middle of a reel.</param>
/// <param name="ReelShade">Its ends.</param>
/// <param name="Glow">The light of a win.</param>
public readonly record struct SlotPalette(Color Frame, Color FrameDeep, Color Trim, Color Reel,
    Color ReelShade, Color Glow)
{
    public static SlotPalette Parse(string json)
    {
        var colours = Record.Parse(json);
        Color Of(string name) => Color.Hex(colours.Text(name, ""));
        return new(Of("frame"), Of("frameDeep"), Of("trim"), Of("reel"), Of("reelShade"), Of("glow"));
    }
}
