namespace client.ui.notices;

/// <summary>The paper strip that a notice is shown on. It keeps clear of a window's title, and of what a game is played with.</summary>
public sealed class ToastView : Component
{
    private const float Height = 62, Margins = 100, WideText = 620;
    private const float GameLeft = 206, GameRight = 516, Corner = 190, ProfileWidth = 524;

    public Group Fader = new();
    public Image Strip = null!;
    public Portrait Face = null!;
    public Image Present = null!;
    public Label Text1 = null!, Text2 = null!;
    public Button Button = null!;

    private Action? click;
    private bool inGame;
    private WindowID? over;

    /// <summary>Shows another notice.</summary>
    public void Put(Notification notice)
    {
        var gift = notice as QueenNotification;
        SetText(notice.Text);
        Text2.Show(gift != null).Text = gift?.Text2 ?? "";
        Text1.Size = gift != null ? 16 : 17;
        ShowFace(gift != null ? gift.ProfilePic : notice.Icon1);
        Present.Show(gift?.Icon1 != null).Sprite = gift?.Icon1;
        click = notice.OnClick;
        Button.Interactable = click != null;
    }

    public void SetText(string text)
    {
        Text1.Text = text;
        Fit();
    }

    /// <summary>
    /// Moves it to where it belongs: over the lobby or over a game. A notice that is on the screen can't be clicked any more
    /// then: what it led to belonged to the other place.
    /// </summary>
    public void Place(bool game)
    {
        var window = WindowManager.Instance.CurrentWindow?.ID;
        if (inGame == game && over == window) return;
        if (inGame != game) (click, Button.Interactable) = (null, false);
        inGame = game;
        over = window;
        Fit();
    }

    protected override void Build()
    {
        Node.Add(Fader);
        Compose(Strip = Picture("toast", Face = Kit.Face(size: 46),
            Column(3, Text1 = Kit.Line("", 17).Bold().In(Look.OnPaper), Text2 = Kit.Note().In(Look.OnPaper)).Align(Edge.Left).Loose(),
            Present = Picture("").Size(40, 40).Show(false)));
        Strip.Node.Add(new RowColumn { Gap = 14, Padding = new Padding(8, 0, 26, 0) });
        Strip.Size(0, Height);
        // On a clear sheet of its own: a notice that leads nowhere must not look like a dead button.
        Button = Picture("").In(Color.Clear).Stretch().Apart().Node.Add(new Button());
        Strip.Compose(Button);
        Button.Clicked.Bind(Follow);
        Fit();
    }

    protected override void OnResized() => Fit();

    private void ShowFace(Sprite? picture)
    {
        Face.Show(picture != null);
        if (picture != null) Face.Face.Sprite = picture;
    }

    // Long texts take a second line where the room is narrow.
    private void Fit()
    {
        var betweenCorners = MathF.Min(WideText, Screen.Units.X - 2 * Corner - Margins);
        // In the header it hides the player's summary as a whole.
        var inHeader = !inGame && over is not (null or WindowID.GameChooser or WindowID.Login);
        LayoutElement.Of(Strip).MinWidth = inHeader ? ProfileWidth : 0;
        var (edge, x, y, room) = over switch
        {
            _ when inHeader => (Edge.Top, 0, 2, betweenCorners),
            WindowID.SlotGame or WindowID.VideoPokerGame => (Edge.Top, 0, 18, betweenCorners),
            WindowID.RouletteGame => (Edge.Bottom, 0, 108, WideText),
            _ when inGame => (Edge.Top, (GameLeft - GameRight) / 2, 688, Screen.Units.X - GameLeft - GameRight - Margins),
            _ => (Edge.Top, 0f, 84, WideText),
        };
        Text1.Wrap = false;
        LayoutElement.Of(Text1).Width = MathF.Min(MathF.Ceiling(Text1.Wish.X) + 1, room);
        Text1.Wrap = true;
        Strip.At(edge, x, y);
    }

    // A notice can outlast the login, and must not lead past the login window then.
    private void Follow()
    {
        if (!LoginController.IsLoginNeeded) click?.Invoke();
    }
}
