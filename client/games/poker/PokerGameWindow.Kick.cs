/*
 * Lets the host send players away for a chosen time, and shows it when somebody goes.
 * ShowKickPanel puts a button on each seat whose player passes CanBeKicked, and a click sends the
 * chair and the time to the server. The seat changes only when the server's message reaches
 * OnPlayerKicked, which also plays the animation. kickTime is an index into kickTimes, shared by
 * the label and the request.
 */
using core.api;
using core.models.players;

namespace client.games.poker;

// Whoever opened the table may send others away from it.
public sealed partial class PokerGameWindow
{
    private const float KickAnimationTime = 0.5f;

    /// <summary>
    /// In minutes; 0 stands for no end and has a label of its own.
    /// </summary>
    private readonly int[] kickTimes = [5, 15, 30, 60, 0];
    private int kickTime;

    public Node KickPanel = null!;
    public Label KickTimeLabel = null!;

    /// <summary>One on each seat, in the order of <see cref="Players"/>.</summary>
    public Button[] KickButtons = [];
    public Sprite[] KickAnimationFrames = [];
    public Image KickAnimationImage = null!;

    public void OnPlayerKicked(Message message)
    {
        var kicked = QuorraObj.From<KickMessage>(message.data);
        Log.Plain($"Kicked {kicked.kicked_name} {kicked.chair}");
        UpdatePlayer(kicked.chair, false);
        Run(KickAnimation(kicked.chair));
    }

    /// <summary>Offers everybody who can be sent away, on their seats.</summary>
    public void ShowKickPanel()
    {
        HideMenu();
        for (var chair = 0; chair < SeatCount; chair++)
        {
            var button = KickButtons[ApplyPlayerOffset(chair)];
            // The buttons are kept between openings. Without this, the second opening would add a
            // second handler and one click would send two requests.
            button.Clicked.RemoveAll();
            button.Show(CanBeKicked(chair));
            if (!button.Node.Active) continue;
            button.Image!.Sprite = GetPlayerObject(chair).Avatar.AvatarImage.Sprite;
            // A for loop has one variable for all its rounds. Without this copy, every button
            // would ask for chair SeatCount, the value after the last round.
            var there = chair;
            button.Clicked.Add(() =>
            {
                KickPlayer(there);
                HideKickPanel();
            });
        }
        // Each opening starts again at the first choice, 5 minutes.
        ShowKickTime(0);
        KickPanel.Active = true;
    }

    public void HideKickPanel()
    {
        KickPanel.Active = false;
        ShowMenu();
    }

    public void KickTimeIncrease() => ShowKickTime(kickTime + 1);

    public void KickTimeDecrease() => ShowKickTime(kickTime - 1);

    /// <summary>
    /// The server is sent seconds: 15 minutes go out as 900, and no end stays 0.
    /// </summary>
    public void KickPlayer(int chair) => Ask(game, MethodName.OwnerKickPlayer, chair, kickTimes[kickTime] * 60);

    /// <summary>
    /// The chair must be taken before its player is asked for. Left out are players already kicked,
    /// those without an id, those with state NONE or SPECTATING, and the player.
    /// </summary>
    private static bool CanBeKicked(int chair) =>
        game.isChairTaken(chair) && game.getPlayerByChair(chair) is { kicked: false, id: { Length: > 0 } id } player
        && player.state is not (PlayerState.NONE or PlayerState.SPECTATING) && id != Player.self.id;

    private void ShowKickTime(int to)
    {
        // Wraps round at both ends: from the first choice, -1 + 5 = 4 leads to the last, and from
        // there 5 + 5 = 10 leads back to 0. This holds for steps down to -5; the callers go one at
        // a time.
        kickTime = (to + kickTimes.Length) % kickTimes.Length;
        KickTimeLabel.Text = kickTimes[kickTime] == 0
            ? Localized.Get("game", "KICK_TIME_INFINITE")
            : Localized.Get("game", "KICK_TIME_MINUTES", new LParams { ["time"] = kickTimes[kickTime] });
    }

    /// <summary>
    /// The whole run takes half a second however many frames there are: five get 0.1 seconds each.
    /// Without frames the loop never divides, and the picture is hidden again at once.
    /// </summary>
    private Steps KickAnimation(int chair)
    {
        KickAnimationImage.Node.WorldPosition = GetPlayerObject(chair).Avatar.Node.WorldPosition;
        KickAnimationImage.Show();
        foreach (var frame in KickAnimationFrames)
        {
            KickAnimationImage.Sprite = frame;
            yield return Wait.Seconds(KickAnimationTime / KickAnimationFrames.Length);
        }
        KickAnimationImage.Show(false);
    }

    private Node BuildKickPanel()
    {
        // Made before the panel, which takes their nodes below. The index is the seat on the
        // screen, not the chair, so it has to be looked up through ApplyPlayerOffset.
        KickButtons = [.. Enumerable.Range(0, SeatCount).Select(KickButton)];
        var cancel = Button("…", HideKickPanel).Key("generic", "CANCEL");
        cancel.Node.Add(new GameCancelButton());
        return KickPanel = Box(
            Picture("").In(Look.Dimmer).Stretch(),
            Kit.Plate(Column(16,
                Kit.Title("", 34).Key("game", "KICK_TITLE"),
                Row(10, IconButton("icons/minus", KickTimeDecrease), KickTimeLabel = Kit.Strong().Size(200, 48).Align(Edge.Centre),
                    IconButton("icons/plus", KickTimeIncrease)),
                cancel).Align(Edge.Centre)).Size(520, 220).At(Edge.Centre, 0, 54),
            Box([.. KickButtons.Select(button => button.Node)]).OnStage()).Named("KickPanel").Show(false);
    }

    private static Button KickButton(int seat)
    {
        var ring = Picture("").In(Look.Bad).Size(76, 76);
        var face = Picture("faces/00").Size(68, 68);
        (ring.Corners, face.Corners) = (38, 34);
        // The button sits on the ring but has the face as its image, so ShowKickPanel can put in
        // the player's avatar and leave the ring as it is.
        var button = new Button { Image = face };
        ring.Node.Add(button);
        ring.Compose(face, Picture("badges/kick").Size(34, 34).At(Edge.BottomRight, -8, -4));
        return button.Named("Kick" + seat);
    }
}
