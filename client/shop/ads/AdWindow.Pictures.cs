/*
 * Lays out the promotion window and pages through its pictures. An arrow calls Page, which runs
 * Slide: the old picture moves out, Display loads the next one and waits for it, and the new one
 * moves in from the other side. Load fetches the picture for currentIdx, and ShowPicture puts it
 * up with its texts and makes it the one that clicks belong to. The index and the list are shared
 * with the rest of the class, and the list may change while a slide is under way.
 */
using core.api;
using core.models.account;

namespace client.shop.ads;

// How the promotions look, and the paging through them.
public sealed partial class AdWindow
{
    private const float HalfSlide = 0.15f, ThrobberAfterPaging = 1.2f, PictureWidth = 720, PictureHeight = 400;

    public Image targetImage = null!;
    public Node targetRt = null!, throbber = null!;
    public Button leftArrow = null!, rightArrow = null!;

    /// <summary>Below the picture: what the brand's texts say about a promotion of this name.</summary>
    public Label Headline = null!, Details = null!;

    /// <summary>
    /// Keeps a second click on an arrow from starting another slide over the same node and index.
    /// </summary>
    private bool animationInProgress;

    public void ButtonNext() => Page(1);

    public void ButtonPrev() => Page(-1);

    /// <summary>Shows the present promotion without the sign for waiting.</summary>
    [Given] public void ShowCurrent() => Load(() => { });

    protected override void Build()
    {
        ID = WindowID.Ad;
        Layer = WindowLayer.Overlay;
        targetImage = new Image { KeepShape = true, Corners = 8, Color = Color.Clear }.OnClick(ButtonClicked);
        targetRt = Box(
            targetImage.Size(PictureWidth, PictureHeight).At(Edge.Top),
            Headline = Kit.Title().At(Edge.Top, 0, PictureHeight + 16),
            Details = Kit.Note("", 17).Wrap(PictureWidth).Align(Edge.Top).At(Edge.Top, 0, PictureHeight + 62));
        var frame = Box(targetRt).Stretch(24, 24, 24, 16);
        frame.Add(new Mask());
        var close = IconButton("icons/close", ButtonClose).Named("CloseAd").At(Edge.TopRight, -60);
        close.Node.Add(new CancelButton());
        Compose(
            Picture("").In(Look.Dimmer).Stretch(),
            Kit.Plate(
                frame,
                throbber = new Throbber().Size(64, 64).At(Edge.Centre, 0, 50),
                leftArrow = IconButton("icons/back", ButtonPrev).At(Edge.Left, -60),
                rightArrow = IconButton("icons/fwd", ButtonNext).At(Edge.Right, -60),
                close).Size(PictureWidth + 48, 556).At(Edge.Centre, 0, -24));
    }

    protected override void OnEnabled()
    {
        throbber.Show(false);
        // A slide that was cut short would otherwise leave paging blocked and the picture off to
        // one side.
        animationInProgress = false;
        targetRt.Rect.AnchoredPosition = default;
    }

    private void Page(int step)
    {
        if (!animationInProgress && Ads.Count > 0) Run(Slide(step));
    }

    /// <summary>
    /// For a step of 1 the old picture leaves to the left and the new one enters from the right;
    /// for -1 it is the other way round. With three promotions, 2 goes on to (2 + 1 + 3) % 3 = 0,
    /// and 0 goes back to 2. An index of 4 in a list cut down to two counts as 1 first.
    /// </summary>
    private Steps Slide(int step)
    {
        animationInProgress = true;
        yield return Wait.For(Move(0, -step * Screen.Units.X));
        // The server may have sent another list meanwhile.
        if (Ads.Count > 0) currentIdx = (Math.Min(currentIdx, Ads.Count - 1) + step + Ads.Count) % Ads.Count;
        yield return Wait.For(Display(ThrobberAfterPaging));
        yield return Wait.For(Move(step * Screen.Units.X, 0));
        animationInProgress = false;
    }

    private Steps Move(float from, float to)
    {
        for (var start = Clock.Now; Clock.Now - start < HalfSlide;)
        {
            targetRt.Rect.AnchoredPosition = new Vector2(Ease.SmoothStep(from, to, (float)(Clock.Now - start) / HalfSlide), 0);
            yield return Wait.Frame;
        }
        // The last frame of the loop falls short of the goal, so the end position is set outright.
        targetRt.Rect.AnchoredPosition = new Vector2(to, 0);
    }

    private Steps Display(float throbberAfter)
    {
        var waiting = true;
        // Load may call back at once, as it does for a promotion without a picture; then the loop
        // below is never entered.
        Load(() => waiting = false);
        for (var start = Clock.Now; waiting;)
        {
            throbber.Show(Clock.Now - start >= throbberAfter);
            yield return Wait.Frame;
        }
        throbber.Show(false);
    }

    private void Load(Action ended)
    {
        // An index outside the list and a missing or empty address end here, and the former
        // picture stays.
        if (Ads.ElementAtOrDefault(currentIdx) is not { image_url.Length: > 0 } ad)
        {
            ended();
            return;
        }
        var wanted = currentIdx;
        FileCache.Instance.DownloadCachedSprite(ad.image_url, picture =>
        {
            // A picture that comes after the index has moved on is dropped, but the callback still
            // runs, or Display would wait for ever.
            if (IsLive && wanted == currentIdx) ShowPicture(ad, picture);
            ended();
        }, _ => ended());
    }

    private void ShowPicture(Ad ad, Sprite picture)
    {
        // Changed together with the picture, so that a click cannot follow a promotion still
        // loading.
        currentAd = ad;
        targetImage.Sprite = picture;
        targetImage.Color = Color.White;
        // A small picture is not blown up.
        var scale = MathF.Min(1, MathF.Min(picture.Size.X / PictureWidth, picture.Size.Y / PictureHeight));
        targetImage.Node.Scale = new Vector3(scale);
        var key = ad.name?.ToUpperInvariant() ?? "";
        Headline.Text = Localized.GetIfExists("promotions", key, "");
        Details.Text = Localized.GetIfExists("promotions", key + "_TEXT", "");
        // Reported only once the picture is up, so a failed download counts as no impression.
        Requests.Send(MethodName.AdImpression, [ad.hashed_id]);
    }
}
