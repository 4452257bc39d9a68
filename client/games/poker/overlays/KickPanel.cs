using client.games.poker.seats;
using core.api;
using core.models.players;
using core.models.poker;

namespace client.games.poker.overlays;

/// <summary>Whoever opened a table may send others away from it: a click on a face does it, for the chosen time.</summary>
public sealed class KickPanel(PokerGameWindow window) : Component
{
    // The names below the faces stay to be read.
    private const float FaceBelowTop = 24;

    private static readonly int[] kickTimes = [5, 15, 30, 60, 0];

    private int kickTime;

    public Label KickTimeLabel = null!;

    /// <summary>One on each seat, in the order of the window's.</summary>
    public Button[] KickButtons = [];

    private static TexasHoldem Table => PokerGameWindow.game;

    /// <summary>Offers everybody who can be sent away, on their seats.</summary>
    public void Open()
    {
        for (var chair = 0; chair < KickButtons.Length; chair++)
        {
            var button = KickButtons[window.Seats.PlaceOf(chair)];
            button.Clicked.RemoveAll();
            button.Show(CanBeKicked(chair));
            if (!button.Node.Active) continue;
            button.Image!.Sprite = window.Seats.Of(chair).Avatar.AvatarImage.Sprite;
            var (there, guest) = (chair, Table.getPlayerByChair(chair).id);
            button.Clicked.Add(() =>
            {
                // Somebody else may have taken the chair since the face was put there.
                if (Table.isChairTaken(there) && Table.getPlayerByChair(there).id == guest) Kick(there);
                window.HideKickPanel();
            });
        }
        ChooseTime(0);
        Node.Active = true;
    }

    public void Kick(int chair) =>
        Table.Ask(MethodName.OwnerKickPlayer, [chair, kickTimes[kickTime] * 60]);

    /// <summary>Goes on to the next time, or back to the one before, round and round.</summary>
    public void ChangeTime(int steps) => ChooseTime((kickTime + steps + kickTimes.Length) % kickTimes.Length);

    /// <summary>Puts each button over the face of its seat.</summary>
    public void StandOn(SeatRing seats)
    {
        for (var i = 0; i < KickButtons.Length; i++)
        {
            var (button, seat) = (KickButtons[i].Rect, seats.Places[i].Rect);
            (button.AnchorMin, button.AnchorMax) = (seat.AnchorMin, seat.AnchorMax);
            button.AnchoredPosition = seat.AnchoredPosition + new Vector2(0, -FaceBelowTop);
        }
    }

    protected override void Build()
    {
        KickButtons = [.. Enumerable.Range(0, PokerGameWindow.SeatCount).Select(KickButton)];
        var cancel = Button("…", window.HideKickPanel).Key("generic", "CANCEL");
        cancel.Node.Add(new GameCancelButton());
        this.Stretch().Show(false);
        Compose(
            Picture("").In(Look.Dimmer).Stretch(),
            Kit.Plate(Column(16,
                Kit.Title("", 34).Key("game", "KICK_TITLE"),
                Row(10,
                    IconButton("icons/minus", window.KickTimeDecrease),
                    KickTimeLabel = Kit.Strong().Size(200, 48).Align(Edge.Centre),
                    IconButton("icons/plus", window.KickTimeIncrease)),
                cancel).Align(Edge.Centre)).Size(520, 220).At(Edge.Centre, 0, 54),
            Box([.. KickButtons.Select(button => button.Node)]).OnStage());
    }

    private static bool CanBeKicked(int chair) =>
        Table.isChairTaken(chair) && Table.getPlayerByChair(chair) is { kicked: false, id: { Length: > 0 } id } player
        && player.state is not (PlayerState.NONE or PlayerState.SPECTATING) && id != Player.self.id;

    private static Button KickButton(int seat)
    {
        var ring = Picture("").In(Look.Bad).Size(60, 60);
        var face = Picture("faces/00").Size(54, 54);
        (ring.Corners, face.Corners) = (30, 27);
        var button = new Button { Image = face };
        ring.Node.Add(button);
        ring.Compose(face, Picture("badges/kick").Size(30, 30).At(Edge.TopRight, -10, -6));
        return button.Named("Kick" + seat);
    }

    private void ChooseTime(int index)
    {
        kickTime = index;
        KickTimeLabel.Text = kickTimes[index] == 0
            ? Localized.Get("game", "KICK_TIME_INFINITE")
            : Localized.Get("game", "KICK_TIME_MINUTES", new LParams { ["time"] = kickTimes[index] });
    }
}
