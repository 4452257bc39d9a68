using client.games.casino.roulette.wheel;
using static client.games.casino.roulette.CameraController;

namespace client.games.casino.roulette.camera;

/// <summary>
/// Carries the camera from the whole table to the cloth and to the wheel. Its own
/// object is the point that the camera turns about.
/// </summary>
public sealed class CameraRig : Component
{
    public const float FlightSeconds = 1;

    // The table stands so far back that a camera within the bounds of the pan sees the cloth at a slant.
    internal const float TableBack = 1.773f;

    // The picture is this wide, unless the window is so flat that the wheel would be cut off.
    private const float DegreesAcross = 60, LeastDegreesUp = 36, FlattestShape = 16f / 9;

    private Routine? flight;

    public Camera cam = new() { Near = 0.3f, Far = 60, KeepsWidth = true };
    public Node camParent = new("CameraParent");

    /// <summary>The point that the camera circles during a spin.</summary>
    public Node bowlCenter = new("BowlCenter") { Position = WheelShape.Centre + new Vector3(0, -0.06f, TableBack) };

    /// <summary>The poses of the three states.</summary>
    public Node RotatingCamera = Marker("RotatingCamera", new Vector3(1.4f, 0, TableBack - 2.75f), 5, 42, -14),
        BetCamera = Marker("BetCamera", new Vector3(1.92f, 0, TableBack - 2.8f), 3.62f, 63, 0),
        WheelCamera = Marker("WheelCamera", WheelShape.Centre + new Vector3(0, -0.06f, TableBack), 2.66f, 58, SpinPath.FarSide);

    /// <param name="isTableUnderPointer">No button and no other window lies between
    /// the pointer and the table.</param>
    public CameraRig(Func<bool> isTableUnderPointer) => Grip = new CameraGrip(this, isTableUnderPointer);

    /// <summary>What the player does to the camera.</summary>
    public CameraGrip Grip { get; }

    /// <summary>Where the camera is, or is flying to.</summary>
    public GameState State { get; private set; }

    public bool IsFlying { get; private set; }

    /// <summary>Above the whole table, at once.</summary>
    public void Reset()
    {
        Halt();
        State = GameState.Intro;
        Node.WorldPosition = RotatingCamera.WorldPosition;
        Node.WorldRotation = RotatingCamera.WorldRotation;
        camParent.Position = Vector3.Zero;
        Grip.PutZoom(0);
    }

    /// <summary>
    /// Flies there also when it is there already, which undoes what the player has panned and zoomed.
    /// </summary>
    public void FlyTo(GameState state, float seconds)
    {
        Halt();
        State = state;
        if (state == GameState.Spin) Grip.ForgetZoom();
        if (!IsLive) return;
        flight = Run(state switch
        {
            GameState.Bet => MoveTo(BetCamera, seconds, Arrived),
            GameState.Spin => MoveTo(WheelCamera, seconds, PivotOnBowl),
            _ => MoveTo(RotatingCamera, seconds, Arrived),
        });
    }

    /// <summary>Ends the flight and the drag where they are.</summary>
    public void Halt()
    {
        Stop(flight);
        IsFlying = false;
        Grip.LetGo();
    }

    /// <summary>
    /// Moves some objects from pose to pose in the world, and others from place to place within their
    /// parents.
    /// </summary>
    public Steps Move(
        Node[] target, Node[] start, Node[] end, Node[] localTarget, Vector3[] localStart, Vector3[] localEnd, float time,
        AnimCallback? cb)
    {
        var from = Array.ConvertAll(start, pose => (pose.WorldPosition, pose.WorldRotation));
        var to = Array.ConvertAll(end, pose => (pose.WorldPosition, pose.WorldRotation));
        for (var part = 0f; time > 0 && part < 1; part += Clock.Delta / time)
        {
            IsFlying = true;
            Put(CubicEaseInOut(part));
            yield return Wait.Frame;
        }
        Put(1);
        cb?.Invoke();
        IsFlying = false;

        void Put(float way)
        {
            for (var i = 0; i < target.Length; i++)
            {
                target[i].WorldPosition = Vector3.Lerp(from[i].WorldPosition, to[i].WorldPosition, way);
                target[i].WorldRotation = Quaternion.Lerp(from[i].WorldRotation, to[i].WorldRotation, way);
            }
            for (var i = 0; i < localTarget.Length; i++)
                localTarget[i].Position = Vector3.Lerp(localStart[i], localEnd[i], way);
        }
    }

    protected override void Build()
    {
        Compose(camParent.Holding(cam));
        Node.Add(Grip);
    }

    /// <summary>Called once, when the poses stand in the scene.</summary>
    internal void Settle()
    {
        WheelCamera.LookAt(bowlCenter.WorldPosition);
        BetCamera.WorldPosition = PanBounds.Clamped(BetCamera.WorldPosition, 0);
        Reset();
    }

    protected override void OnFrame()
    {
        cam.KeepsWidth = Screen.Width <= Screen.Height * FlattestShape;
        cam.FieldOfView = cam.KeepsWidth ? DegreesAcross : LeastDegreesUp;
    }

    private static Node Marker(string name, Vector3 target, float distance, float down, float heading)
    {
        var marker = new Node(name) { Euler = new Vector3(down, heading, 0) };
        marker.Position = target - marker.Forward * distance;
        return marker;
    }

    // On the way the zoom and the swing about the bowl go back to nothing.
    private Steps MoveTo(Node marker, float seconds, AnimCallback arrived)
    {
        Vector3[] from = [cam.Node.Position, camParent.Position];
        return Move([Node], [Node], [marker], [cam.Node, camParent], from, [default, default], seconds, arrived);
    }

    private void Arrived()
    {
        Grip.ForgetZoom();
        Log.Plain("game state is now: " + State);
    }

    // The picture stays as it is, but turning the rig now leads the camera around the wheel.
    private void PivotOnBowl()
    {
        Log.Plain("anim to wheel done");
        camParent.Position = camParent.Position with { Z = -Vector3.Distance(Node.WorldPosition, bowlCenter.WorldPosition) };
        Node.WorldPosition = bowlCenter.WorldPosition;
    }
}
