using client.lobby.rewards;

namespace client.games.casino.roulette;

// Where the camera goes, and which wheel and cloth it finds there.
public sealed partial class CameraController
{
    private const float MoveSeconds = 1;

    // The places in anims.
    private const int CameraMove = 0, WinningsWait = 2;

    private readonly Routine?[] anims = new Routine?[3];
    private GameState _state;
    private Variant _variant = Variant.MULTI;
    private bool animateStateChange = true;

    /// <summary>Called when a move has come to its end.</summary>
    public delegate void AnimCallback();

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

            // The wheel needs the room of the chips.
            Board.ShowTray(value != GameState.Spin, animateStateChange ? MoveSeconds / 2 : 0);
            if (value == GameState.Bet) nextSpinAnim = Run(AnimateNextSpin());
            anims[CameraMove] = Run(value switch
            {
                GameState.Bet => MoveRig(BetCamera, Arrived),
                GameState.Spin => MoveRig(WheelCamera, PivotOnBowl),
                _ => MoveRig(RotatingCamera, Arrived),
            });
        }
    }

    public Variant variant
    {
        get => _variant;
        set
        {
            _variant = value;
            nextSpinHeadlineText.Text = Localized.Get("roulette", value == Variant.MULTI ? "NEXT_SPIN" : "TIME_TO_BET");
            PlayerBanner.Active = value == Variant.MULTI;
        }
    }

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

    public Steps AnimateTransform(Node[] target, Node[] start, Node[] end, float time, AnimCallback? cb) =>
        AnimateTransformAndLocalPosition(target, start, end, [], [], [], time, cb);

    public Steps AnimateLocalPosition(Node[] target, Vector3[] start, Vector3[] end, float time, AnimCallback? cb) =>
        AnimateTransformAndLocalPosition([], [], [], target, start, end, time, cb);

    /// <summary>Moves some objects from pose to pose in the world, and others from place to place within their parents.</summary>
    public Steps AnimateTransformAndLocalPosition(
        Node[] target, Node[] start, Node[] end, Node[] localTarget, Vector3[] localStart, Vector3[] localEnd, float time, AnimCallback? cb)
    {
        var from = Array.ConvertAll(start, pose => (pose.WorldPosition, pose.WorldRotation));
        var to = Array.ConvertAll(end, pose => (pose.WorldPosition, pose.WorldRotation));
        for (var part = 0f; animateStateChange && part < 1; part += Clock.Delta / time)
        {
            inAnimation = true;
            Put(CubicEaseInOut(part));
            yield return Wait.Frame;
        }
        Put(1);
        cb?.Invoke();
        inAnimation = false;

        void Put(float way)
        {
            for (var i = 0; i < target.Length; i++)
            {
                target[i].WorldPosition = Vector3.Lerp(from[i].WorldPosition, to[i].WorldPosition, way);
                target[i].WorldRotation = Quaternion.Lerp(from[i].WorldRotation, to[i].WorldRotation, way);
            }
            for (var i = 0; i < localTarget.Length; i++) localTarget[i].Position = Vector3.Lerp(localStart[i], localEnd[i], way);
        }
    }

    // On the way the zoom and the swing about the bowl go back to nothing.
    private Steps MoveRig(Node marker, AnimCallback arrived) => AnimateTransformAndLocalPosition(
        [Node], [Node], [marker], [cam.Node, camParent], [cam.Node.Position, camParent.Position], [default, default], MoveSeconds, arrived);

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
