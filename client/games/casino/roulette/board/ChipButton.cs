/*
 * Shows one choice of the tray as a face over a ring of light. Choose sets IsChosen before it
 * fades the two, because FadeFace reads it. The pointer changes only the face, and a chosen face
 * keeps its full strength whatever the pointer does.
 */
namespace client.games.casino.roulette.board;

/// <summary>A round choice in the tray. The chosen one is bright and stands in a ring of light.</summary>
public sealed class ChipButton(Image face) : Component, IPointerEnter, IPointerLeave
{
    public const float Side = 74;

    private const float FadeSeconds = 0.1f, Reach = 16, Pointed = 0.8f;

    /// <summary>
    /// Shared by the buttons. With Side 74 and Reach 16 it is 106 wide, and its glow runs from
    /// radius 37 out to 53.
    /// </summary>
    private static readonly Sprite ring = new("roulette chosen chip", Side + 2 * Reach, Side + 2 * Reach, canvas =>
    {
        var pen = new table.Pen(canvas);
        using var centred = pen.At(Side / 2 + Reach, Side / 2 + Reach);
        pen.Shade(Side / 2, Side / 2 + Reach, Look.Brass.WithAlpha(0.6f), Look.Brass.WithAlpha(0.18f), Look.Brass.WithAlpha(0));
        pen.Band(Side / 2, Side / 2 + 3, Look.BrassLight);
    });

    private readonly Image light = new(ring) { TakesClicks = false };

    public bool IsChosen { get; private set; }

    public void Choose(bool chosen)
    {
        IsChosen = chosen;
        light.Fade(chosen ? 1 : 0, FadeSeconds);
        FadeFace(RouletteBet.Dimmed);
    }

    public void OnPointerEnter(PointerEvent e) => FadeFace(Pointed);

    public void OnPointerLeave(PointerEvent e) => FadeFace(RouletteBet.Dimmed);

    protected override void Build()
    {
        this.Size(Side, Side);
        Compose(light.Stretch(-Reach, -Reach, -Reach, -Reach), face.Stretch());
    }

    private void FadeFace(float unlessChosen)
    {
        // A chip's value is a child of its face and has to fade with it; parts without a Graphic
        // are passed over.
        foreach (var part in face.Node.Children.Append(face.Node))
            part.Get<Graphic>()?.Fade(IsChosen ? 1 : unlessChosen, FadeSeconds);
    }
}
