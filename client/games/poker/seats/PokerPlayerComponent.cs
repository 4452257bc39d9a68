using client.shop.gifts;
using core.models.players;

namespace client.games.poker.seats;

/// <summary>
/// One seat of the table: its player with chips, badge, time and speech, and the places from and to which the
/// table's cards fly. The table window writes it.
/// </summary>
public partial class PokerPlayerComponent : Component
{
    private const float SatOutAlpha = 0.5f, BrassTime = 0.2f;

    // Nobody has read a name and aimed at it earlier.
    private const double Glance = 0.8;

    private double satDown = double.NegativeInfinity;

    /// <summary>Who sits here: the window's own record of the table's model.</summary>
    public Player? PlayerObject;

    /// <summary>The id under which the seated player's profile is found.</summary>
    public string id = "";

    /// <summary>The own cards were turned up before the showdown.</summary>
    public bool EarlyShow;

    /// <summary>The card objects that lie here now, in the order of the cards.</summary>
    public readonly List<Node> CardObjects = [];

    /// <summary>The look of the whole seat.</summary>
    public PokerPlayerState state
    {
        get;
        set
        {
            if (field == PokerPlayerState.EMPTY && value != PokerPlayerState.EMPTY) satDown = Clock.RealNow;
            field = value;
            EmptySeatState.Active = value == PokerPlayerState.EMPTY;
            SeatedState.Active = value is PokerPlayerState.SEATED or PokerPlayerState.SITOUT;
            if (value != PokerPlayerState.NONE)
                Opacity.Alpha = value == PokerPlayerState.SITOUT ? SatOutAlpha : 1;
            if (KickedIcon != null)
                KickedIcon.Active = PlayerObject is { kicked: true, state: not PlayerState.NONE };
        }
    }

    /// <summary>The badge; a winner's plate turns to brass with it.</summary>
    public PokerActionState actionState
    {
        get;
        set
        {
            if (value == PokerActionState.WIN != (field == PokerActionState.WIN))
                ShowAsWinner(value == PokerActionState.WIN);
            field = value;
            ActionImage.Active = value != PokerActionState.NONE;
            if (value != PokerActionState.NONE)
                ActionPicture.Sprite = GetActionSpriteByName("action_" + value.ToString().ToLowerInvariant());
        }
    }

    /// <summary>Where a card of the hand stands at the seat.</summary>
    public Node GetCardDisplay(int idx, string iname) =>
        IsOmaha(iname) && idx < CardDisplays4.Length ? CardDisplays4[idx] : CardDisplays[idx];

    public Node GetTablePosition(int idx, string iname) =>
        (IsOmaha(iname) ? tablePositions4 : tablePositions2)[idx];

    /// <summary>The same places, counted from the other end.</summary>
    public Node GetTablePositionInverse(int idx, string iname) =>
        IsOmaha(iname) ? tablePositions4[3 - idx] : tablePositions2[1 - idx];

    public Node GetFoldPosition(int idx) => foldPositions[idx];

    public Node GetShownPosition(int idx, string iname) =>
        (IsOmaha(iname) ? shownPositions4 : shownPositions2)[idx];

    [Given] public Sprite GetCardSprite(int i) => CardImages.GetCardSpriteByInt(PlayerObject!.cards[i]);

    public Sprite? GetActionSpriteByName(string name) =>
        PlayerActionImages.FirstOrDefault(picture => picture.Name == name).Picture;

    /// <summary>Long names are written smaller, so that they stay on the plate.</summary>
    public void ShowName(string name)
    {
        NameText.Text = name;
        NameText.FitInto(NameWidth, NameSize);
    }

    /// <summary>
    /// Puts the seat, and what lies before it on the felt, to a place at the table;
    /// further out on a wide screen.
    /// </summary>
    public void StandAt(SeatPlace place, float stretch)
    {
        var top = TopAt(place);
        Rect.AnchoredPosition = new Vector2(place.Seat.X * stretch, -top);
        foreach (var (spot, at) in onTheFelt)
            spot.Rect.AnchoredPosition = new Vector2((at(place).X - place.Seat.X) * stretch, top - at(place).Y);
    }

    /// <summary>Shown cards lie over the face, hidden ones behind it.</summary>
    public void LiftCards(bool up)
    {
        if (lifted == up) return;
        lifted = up;
        CardsContainer.Index = up ? CardsShownParent.Index : 0;
    }

    /// <summary>
    /// Shows the player's gift to those who play here. One that is still in the air
    /// doesn't stand at its seat yet.
    /// </summary>
    public void StandGift()
    {
        var gift = PokerGameWindow.game.self_sitting_here && Clock.Now >= GiftLands
            ? PlayerObject?.gift
            : null;
        GiftImage.Node.Active = gift != null;
        if (gift != null) GiftImage.SpriteName = GiftTile.PictureOf(gift.name);
    }

    protected override void OnEnabled()
    {
        StopTimer();
        Write();
    }

    private static bool IsOmaha(string iname) => iname.Contains("omaha");

    private void ShowAsWinner(bool won)
    {
        Winner.Fade(won ? 1 : 0, BrassTime);
        // Dark letters can be read once there is some brass below them. A seat out of sight is written when it comes back.
        if (IsLive) After(BrassTime / 2, Write);
    }

    private void Write()
    {
        var won = actionState == PokerActionState.WIN;
        NameText.Color = won ? Look.OnBrass : Look.Ivory;
        ChipsText.Color = won ? Look.OnBrass : Look.Brass;
    }
}
