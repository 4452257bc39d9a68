namespace client.lobby.chooser;

// A video for free chips is offered by a button that slides over the beginning of the news.
public sealed partial class GameChooserWindow
{
    private const float ADBUTTON_OUT_POS = -600, ADBUTTON_IN_POS = 0, MARQUEE_OUT_SIZE = 89, AdButtonAnimDuration = 0.2f;

    private AdButtonAnimationState adButtonAnimState = AdButtonAnimationState.Invisible;
    private Routine? adButtonSlide;

    public void AnimateAdShowerIn()
    {
        if (IsCurrent && adButtonAnimState is (AdButtonAnimationState.Invisible or AdButtonAnimationState.AnimatingOut))
            Slide(true);
    }

    public void AnimateAdShowerOut()
    {
        if (IsCurrent && adButtonAnimState is (AdButtonAnimationState.Visible or AdButtonAnimationState.AnimatingIn))
            Slide(false);
    }

    /// <summary>
    /// Where the news begin beside the button: level with the second button below,
    /// seen from the middle of the screen.
    /// </summary>
    public float GetMarqueeTargetIn()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        TopButton2.Rect.Corners(corners);
        return corners[0].X - Screen.Units.X / 2;
    }

    /// <summary>Where they begin without it.</summary>
    public float GetMarqueeTargetOut() => MARQUEE_OUT_SIZE - Screen.Units.X / 2;

    private bool IsCurrent => WindowManager.Instance.CurrentWindow == this;

    private void Slide(bool isIn)
    {
        Stop(adButtonSlide);
        adButtonSlide = Run(Steps());

        Steps Steps()
        {
            PlaceAdButton();
            adButtonAnimState = isIn
                ? AdButtonAnimationState.AnimatingIn
                : AdButtonAnimationState.AnimatingOut;
            var start = Clock.Now;
            for (var part = 0f; part < 1; part = (float)(Clock.Now - start) / AdButtonAnimDuration)
            {
                Put(isIn ? part : 1 - part);
                yield return Wait.Frame;
            }
            adButtonAnimState = isIn ? AdButtonAnimationState.Visible : AdButtonAnimationState.Invisible;
            PlaceAdButton();
        }
    }

    // Cut short by leaving the lobby, it stands at the end of its way when the player is back.
    private void PlaceAdButton()
    {
        // It ends where the first button below it ends.
        AdShowerButton.Rect.SizeDelta = new Vector2(GetMarqueeTargetIn() + Screen.Units.X / 2 - Side - DeskGap, NewsHeight - 4);
        Put(adButtonAnimState is AdButtonAnimationState.Visible or AdButtonAnimationState.AnimatingIn ? 1 : 0);
    }

    private void Put(float shown)
    {
        AdShowerButton.Show(shown > 0);
        AdShowerButton.Rect.AnchoredPosition = new Vector2(Ease.SmoothStep(ADBUTTON_OUT_POS, ADBUTTON_IN_POS, shown), 0);
        var left = shown > 0
            ? Ease.SmoothStep(GetMarqueeTargetOut(), GetMarqueeTargetIn(), shown)
            : GetMarqueeTargetOut();
        if (Marquee.Rect.OffsetMin.X != left)
            Marquee.Rect.OffsetMin = Marquee.Rect.OffsetMin with { X = left };
    }
}
