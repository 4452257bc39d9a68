using client.shop.ads;
using client.shop.chips;
using core.state;

namespace client.social;

/// <summary>
/// Lets the middle of the header take turns: the player, with free chips sliding over the balance while there
/// are few; a chip bonus; the house's offers. These two leave the balance in sight. It rests while the balance
/// counts. Switching it off stops it wherever it is.
/// </summary>
public sealed class HeaderAnimations : Component
{
    private const float RefillInset = 16, LongestRefillStay = 5, BonusSize = 16;

    // The ribbon's margins, the coin, and the gaps around the balance.
    private const float BesideBonus = 120;

    private Routine? anim;
    private Action? onRefillSlideOut;
    private float refillShown;

    /// <summary>The seconds between two turns: so many that the player is in sight nine tenths of the time.</summary>
    public float RefillDuration = 40;

    /// <summary>In seconds.</summary>
    public float BonusDuration = 2, TransitionDuration = 0.5f;

    public Group ProfilePanel = null!, ChipsBonusPanel = null!, AdButtonPanel = null!;
    public Label BonusText = null!, BalanceText = null!;
    public Image BonusImage = null!;
    public Node RefillButton = null!;

    // A countdown would only cover the balance.
    private bool HasRefill => RefillButton.Active && RefillButton.Get<Button>()!.IsUsable;

    private static bool MayShow => ProfileHeader.CanDisplayNotifications;

    private static WindowID? CurrentWindow => WindowManager.Instance.CurrentWindow?.ID;

    // Both are measured from the left edge of the screen.
    private float RefillInPos => (Screen.Units.X + Rect.Width) / 2 - RefillButton.Rect.Width - RefillInset;

    /// <summary>Where the button for free chips is parked: just beyond the right edge.</summary>
    public static float GetRefillOutPos() => Screen.Units.X + 10 / Screen.PixelsPerUnit;

    /// <summary>Runs the action once the button for free chips has slid out, which it does at once when it stands there.</summary>
    [Given] public void RefillSlideOut(Action action) => onRefillSlideOut = action;

    /// <summary>Stops the turns while a video plays, or starts them anew.</summary>
    public static void Hold(bool held)
    {
        if (WindowManager.instance?.Header.HeaderProfileContainer.Below<ProfileHeader>() is { } header)
            header.Rotation.Enabled = !held;
    }

    public static void AdButtonClicked()
    {
        // A second click leaves the promotion there that the first one has brought.
        if (AdWindow.Instance is not { IsLive: true }) AdWindow.ForceShow();
    }

    public void ShowNormal()
    {
        ChipsBonusPanel.Show(false);
        AdButtonPanel.Show(false);
        ProfilePanel.Show();
    }

    protected override void OnEnabled() => anim ??= Run(ShowHideThread());

    protected override void OnDisabled()
    {
        StopAll();
        anim = null;
    }

    // The parked button stays out of sight when the screen grows.
    protected override void OnFrame() => SlideRefill(refillShown);

    private Steps ShowHideThread()
    {
        ShowNormal();
        ProfilePanel.Alpha = 1;
        SlideRefill(0);
        while (true)
        {
            while (!LoginController.IsLoggedIn) yield return Wait.Frame;
            if (MayShow) yield return Wait.For(ShowRefill());
            if (MayShow) yield return Wait.For(ShowBonus());
            if (Global.ads_at_startup.Count > 0)
            {
                if (MayShow) yield return Wait.For(ShowRefill());
                if (MayShow) yield return Wait.For(ShowAdButton());
            }
            yield return Wait.Frame;
        }
    }

    private Steps ShowRefill()
    {
        // Who has run out of chips doesn't wait for the end of the pause.
        yield return Wait.For(During(RefillDuration, _ => { }, () => !HasRefill));
        if (!HasRefill) yield break;
        var stay = Math.Min(RefillDuration, LongestRefillStay);
        yield return Wait.For(During(TransitionDuration, SlideRefill, () => RefillButton.Active));
        yield return Wait.For(During(stay, _ => SlideRefill(1), () => HasRefill && onRefillSlideOut == null));
        yield return Wait.For(During(TransitionDuration, part => SlideRefill(1 - part), () => RefillButton.Active));
        var action = onRefillSlideOut;
        onRefillSlideOut = null;
        action?.Invoke();
        yield return Wait.Seconds(stay / 2);
    }

    private Steps ShowBonus()
    {
        if (BuyChipsWindow.GetBonusChipDisplay() is not { } display || CurrentWindow == WindowID.BuyChips)
            yield break;
        if (BonusDuration + 4 * TransitionDuration >= BuyChipsWindow.GetBestBonusSecsLeft) yield break;
        BonusImage.Color = display.GetColor();
        BonusText.Color = Look.On(BonusImage.Color);
        var seconds = -1;
        yield return Wait.For(TakeTurn(ChipsBonusPanel, () =>
        {
            if (seconds == BuyChipsWindow.GetBestBonusSecsLeft) return;
            seconds = BuyChipsWindow.GetBestBonusSecsLeft;
            BonusText.Text = display.GetText("HEADER");
            BonusText.FitInto(Rect.Width - BalanceText.Rect.Width - BesideBonus, BonusSize);
        }));
    }

    private Steps ShowAdButton()
    {
        if (ClientConfig.clientData is { InGameAds: true } && CurrentWindow != WindowID.Ad)
            yield return Wait.For(TakeTurn(AdButtonPanel));
    }

    // The player fades out, the panel comes and goes, and the player is back.
    private Steps TakeTurn(Group panel, Action? keepCurrent = null)
    {
        yield return Wait.For(During(TransitionDuration, part => ProfilePanel.Alpha = 1 - part));
        ProfilePanel.Show(false);
        panel.Show();
        yield return Wait.For(During(TransitionDuration, Put));
        yield return Wait.For(During(BonusDuration, _ => Put(1)));
        yield return Wait.For(During(TransitionDuration, part => Put(1 - part)));
        ShowNormal();
        yield return Wait.For(During(TransitionDuration, part => ProfilePanel.Alpha = part));

        void Put(float alpha)
        {
            panel.Alpha = alpha;
            keepCurrent?.Invoke();
        }
    }

    // At 0 the button is parked, at 1 it stands in the place of the balance.
    private void SlideRefill(float part)
    {
        refillShown = part;
        var left = Ease.SmoothStep(GetRefillOutPos(), RefillInPos, part);
        RefillButton.Rect.AnchoredPosition = new Vector2(left - (Screen.Units.X - Rect.Width) / 2, 0);
        BalanceText.Color = BalanceText.Color.WithAlpha(1 - part);
    }

    // Shows the share of the time that has passed in each frame, and the whole at
    // the end, also when it is cut short.
    private static Steps During(float seconds, Action<float> show, Func<bool>? goesOn = null)
    {
        var start = Clock.Now;
        while (Clock.Now - start < seconds && goesOn?.Invoke() != false)
        {
            show((float)(Clock.Now - start) / seconds);
            yield return Wait.Frame;
        }
        show(1);
    }
}
