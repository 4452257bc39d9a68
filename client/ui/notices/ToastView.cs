namespace client.ui.notices;

/// <summary>The paper strip that a notice is shown on. It stands where the current window has room for it.</summary>
public sealed class ToastView : Component
{
    private const float Height = 62, LineGap = 3, AroundText = 10, GiftPicture = 54, LeastBesideGift = 220;

    public Group fader = new();
    public Image notificationPanel = null!;
    public Portrait notificationImage = null!;
    public Image queenImage = null!;
    public Label notificationText = null!, queenText2 = null!;
    public Button notificationButton = null!;

    private readonly RowColumn row = new() { Gap = 14 };
    private Action? click;
    private bool inGame;
    private NoticePlace place;

    private static NoticePlace Wanted => WindowManager.instance?.CurrentWindow?.NoticePlace ?? NoticePlace.BelowHeader;

    /// <summary>Shows another notice.</summary>
    public void Put(Notification notice)
    {
        var gift = notice as QueenNotification;
        queenText2.Show(gift != null);
        notificationImage.Face.Sprite = gift != null ? gift.ProfilePic : notice.Icon1;
        queenImage.Sprite = gift?.Icon1;
        SetText(notice);
        click = notice.OnClick;
        notificationButton.Interactable = click != null;
        notificationButton.Purpose = notice;
    }

    public void SetText(Notification notice)
    {
        notificationText.Text = notice.Text;
        queenText2.Text = (notice as QueenNotification)?.Text2 ?? "";
        Fit();
    }

    /// <summary>
    /// Moves it to where it belongs: over the lobby or over a game. A notice that is on the screen can't be clicked any more
    /// then: what it led to belonged to the other place.
    /// </summary>
    public void Place(bool game)
    {
        if (inGame == game && place == Wanted) return;
        if (inGame != game) (click, notificationButton.Interactable) = (null, false);
        inGame = game;
        Fit();
    }

    protected override void Build()
    {
        Node.Add(fader);
        Compose(notificationPanel = Picture("toast", notificationImage = Kit.Face(size: 46),
            Column(LineGap, notificationText = Kit.Line("", 17).Bold().Wrap(0).In(Look.OnPaper), queenText2 = Kit.Note().In(Look.OnPaper)).Align(Edge.Left).Loose(),
            queenImage = Picture("").Size(40, 40).Show(false)));
        // An achievement's emblem is as light as the paper.
        notificationImage.Ring.In(Look.Night800);
        notificationPanel.Node.Add(row);
        // On a clear sheet of its own: a notice that leads nowhere must not look like a dead button.
        notificationButton = Picture("").In(Color.Clear).Stretch().Apart().Node.Add(new Button());
        notificationPanel.Compose(notificationButton);
        notificationButton.Clicked.Add(Follow);
        Fit();
    }

    protected override void OnResized() => Fit();

    // A long text takes a second line, then up to two more in smaller letters, for which the strip grows; at last it ends in an ellipsis.
    private void Fit()
    {
        place = Wanted;
        var isGift = queenText2.Node.Active;
        var hasFace = place.HasPictures && notificationImage.Face.Sprite != null;
        notificationImage.Show(hasFace);
        var hasGift = place.Room >= LeastBesideGift && queenImage.Sprite != null;
        queenImage.Show(hasGift);
        row.Padding = hasFace ? new(8, 0, 26, 0) : new(NoticePlace.PlainMargins / 2, 0, NoticePlace.PlainMargins / 2, 0);
        var (room, lines) = (hasGift ? place.Room - GiftPicture : place.Room, isGift ? 1 : 2);
        (notificationText.Size, notificationText.MostLines) = (isGift ? 16 : 17, int.MaxValue);
        notificationText.Rect.Size = notificationText.Rect.Size with { X = room };
        if (notificationText.LineCount > lines) (notificationText.Size, lines) = (14, lines + 2);
        notificationText.MostLines = lines;
        LayoutElement.Of(notificationText).Width = MathF.Min(MathF.Ceiling(notificationText.Wish.X) + 1, room);
        queenText2.FitInto(room, 14);
        var written = notificationText.Wish.Y + (isGift ? LineGap + queenText2.LineHeight : 0);
        notificationPanel.Size(0, MathF.Max(Height, written + AroundText)).At(place.Edge, place.X, place.Y);
    }

    // A notice can outlast the login, and must not lead past the login window then.
    private void Follow()
    {
        if (!LoginController.IsLoginNeeded) click?.Invoke();
    }
}
