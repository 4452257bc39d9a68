using client.games.casino.roulette.board;
using client.lobby.rewards;

namespace client.games.casino.roulette;

// Where the camera goes, and which wheel and cloth it finds there.
public sealed partial class CameraController
{
    private const float MoveSeconds = 1;

    private GameState _state;
    private Routine? cameraMove;
    private bool animateStateChange = true;

    /// <summary>The camera is on its way to another state.</summary>
    public bool inAnimation { get; private set; }

    /// <summary>Setting it moves the camera and ends all waits, also when it is the same as before.</summary>
    public GameState state
    {
        get => _state;
        set
        {
            _state = value;
            nextSpin.Active = value == GameState.Bet;
            WinPopup.Active = false;
            Developer.StateDropdown.SetSilently((int)value);
            StopAnimations();
            SetNavButtons(value == GameState.Bet);
            if (value != GameState.Intro) ChestPanel.instance?.DisableAutoShow();
            if (value == GameState.Bet) Board.Open();
            if (value == GameState.Spin) zoom = zoomTarget = 0;
            if (!IsLive) return;
            if (value == GameState.Bet) nextSpinAnim = Run(AnimateNextSpin());
            cameraMove = Run(value switch
            {
                GameState.Bet => AnimateTransformAndLocalPosition(BetCamera, MoveSeconds, Arrived),
                GameState.Spin => AnimateTransformAndLocalPosition(WheelCamera, MoveSeconds, PivotOnBowl),
                _ => AnimateTransformAndLocalPosition(RotatingCamera, MoveSeconds, Arrived),
            });
        }
    }

    /// <summary>Setting it stops the wheel and clears the board.</summary>
    public WheelState wheelState
    {
        get;
        set
        {
            field = value;
            HideWheels();
            Shown.Resting.Active = true;
            Developer.WinningNumberDropdown.Options = [.. Shown.Kind.Numbers.Select(number => new Option($"{number}"))];
            table.Material = Shown.Cloth.Material();
            Board.wheelState = value == WheelState.US ? RouletteBet.WheelState.US : RouletteBet.WheelState.EU;
        }
    }

    public Variant variant
    {
        get;
        set
        {
            field = value;
            nextSpinHeadlineText.Text = Localized.Get("roulette", value == Variant.MULTI ? "NEXT_SPIN" : "TIME_TO_BET");
            PlayerBanner.Active = value == Variant.MULTI;
        }
    } = Variant.MULTI;

    public static float CubicEaseInOut(float t) => t < 0.5f ? 4 * t * t * t : 1 + 4 * MathF.Pow(t - 1, 3);

    public static float QuintEaseInOut(float t) => MoneyIterator.QuintEaseInOut(t);

    public void SetStateDropdown(int idx)
    {
        if (Enum.IsDefined((GameState)idx)) state = (GameState)idx;
    }

    public void SetVariant(int idx)
    {
        var text = Developer.VariantDropdown.Options[idx].Text;
        if (text is "Singleplayer" or "Multiplayer") variant = text == "Singleplayer" ? Variant.SINGLE : Variant.MULTI;
    }

    public void SetWheelDropdown(int idx) => wheelState = idx == 0 ? WheelState.EU : WheelState.US;

    /// <summary>Moves the rig to a marker's pose, while the zoom and the swing about the bowl go back to nothing.</summary>
    private Steps AnimateTransformAndLocalPosition(Node end, float time, Action arrived)
    {
        var position = Node.WorldPosition;
        var rotation = Node.WorldRotation;
        var zoomed = cam.Node.Position;
        var swung = camParent.Position;
        var tray = ChipTray.Alpha;

        // The wheel needs the room of the chips.
        var trayAtEnd = end == WheelCamera ? 0 : 1;
        ChipTray.TakesClicks = trayAtEnd > 0;
        for (var part = 0f; animateStateChange && part < 1; part += Clock.Delta / time)
        {
            inAnimation = true;
            Put(CubicEaseInOut(part));
            yield return Wait.Frame;
        }
        Put(1);
        arrived();
        inAnimation = false;

        void Put(float way)
        {
            Node.WorldPosition = Vector3.Lerp(position, end.WorldPosition, way);
            Node.WorldRotation = Quaternion.Lerp(rotation, end.WorldRotation, way);
            cam.Node.Position = zoomed * (1 - way);
            camParent.Position = swung * (1 - way);
            ChipTray.Alpha = float.Lerp(tray, trayAtEnd, way);
        }
    }

    private void PlaceRig(Node marker)
    {
        Node.WorldPosition = marker.WorldPosition;
        Node.WorldRotation = marker.WorldRotation;
    }

    private void Arrived()
    {
        zoom = zoomTarget = 0;
        Log.Plain("game state is now: " + state);
    }

    // The picture stays as it is, but turning the rig now leads the camera around the wheel.
    private void PivotOnBowl()
    {
        Log.Plain("anim to wheel done");
        camParent.Position = camParent.Position with { Z = -Vector3.Distance(Node.WorldPosition, bowlCenter.WorldPosition) };
        Node.WorldPosition = bowlCenter.WorldPosition;
        rotOrigin = Node.Euler;
    }
}
