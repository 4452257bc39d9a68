/*
 * Turns the formulas of a SpinPath into a moving picture, and reports when the ball has come to
 * rest. Build makes a state machine with a clip for each spin; setting SpinIndex leads from
 * "Still" into a clip, which hands its time to Pose. Pose reads the rotor, the ball and its speed
 * from the path and places the pieces that OnCreated made, so those must exist before a clip runs.
 * The ball hangs beside RotorParent and not under it: turning RotorParent changes the number that
 * the ball finds, but not the ball's way.
 */
using client.games.casino.roulette.table;

namespace client.games.casino.roulette.wheel;

/// <summary>A wheel that plays one of its spins when the machine's <see cref="SpinIndex"/> is set to 1 to 5.</summary>
public sealed class SpinningWheel : Component
{
    public const string SpinIndex = "anim_idx";

    // The ball is seen to lie before anything is said about it.
    private const float Pause = 0.5f, Glowing = 0.35f;

    // The blur behind the ball shows the way of so many seconds, in steps of so many degrees.
    private const float Exposure = 0.07f, TrailStep = 2;

    private readonly WheelMeshes meshes;
    private Mesh[] trails = [];
    private MeshRenderer trail = null!, shadow = null!, glow = null!;

    internal SpinningWheel(WheelMeshes meshes) => this.meshes = meshes;

    public Animator Machine { get; } = new();

    /// <summary>
    /// Turning it gives the rotor another start, and the ball, which goes its own way, another pocket.
    /// </summary>
    public Node RotorParent { get; } = new("RotorParent");

    public Node Rotor { get; } = new("Rotor");
    public Node Ball { get; } = new("Ball");

    protected override void Build()
    {
        var events = Node.Add(new WheelAnimEventHandler());
        var machine = new StateMachine().State("Still");
        // The spin at i answers to i + 1, the same count from 1 that RouletteWheel.Spin keeps. An
        // index of 0 matches no rule and leaves the machine in "Still".
        foreach (var (i, spin) in meshes.Kind.Spins.Index())
        {
            // The clip lasts until the rotor stands, which is longer than the ball needs. The
            // first European spin has 4.5 s on the track, 0.85 of sinking, 1.79 of hops and 0.55
            // of rocking: it rests at 7.69, and the event comes at 8.19 of 13.5 s.
            var clip = new Clip(spin.Name, SpinPath.Length)
                .Each((_, time) => Pose(spin, time))
                .Event(spin.Rests + Pause, _ => events.showWinnings());
            machine.State(spin.Name, clip).Rule("Still", spin.Name, When.Integer(SpinIndex, i + 1));
        }
        Node.Add(Machine).Machine = machine;
        Compose(RotorParent.Holding(Rotor));
    }

    protected override void OnCreated()
    {
        // Made beforehand, so that Pose only has to pick one: trails[n - 1] is n steps long, from
        // 2 to 40 degrees.
        trails = [.. Enumerable.Range(1, 20).Select(steps => Trail(steps * TrailStep))];
        trail = new MeshRenderer { Material = Finish.Flat() };
        shadow = new MeshRenderer(Finish.Shade(WheelShape.Ball * 1.5f, 0.3f, 1), Finish.Flat());
        glow = new MeshRenderer(Glow(meshes.Kind.Step), Finish.Flat());
        Color[] footToTop = [Color.Hex("#5B5140"), Color.Hex("#B9AE96"), Look.Ivory, Color.White];
        // A half circle turned into a sphere. Its shading is fixed to the mesh, dark at the foot
        // and white at the top, which holds because Pose moves the ball without turning it.
        var ivory = new MeshBuilder().Turned(MeshBuilder.Arc(0, 0, WheelShape.Ball, -90, 90, 14), 28)
            .Build(color: (_, normal) => Finish.Between(footToTop, (1 + normal.Y) / 1.9f));
        Ball.Add(new MeshRenderer(ivory, Finish.Flat()));
        Rotor.Holding(meshes.NewRotor());

        // What is seen through comes last.
        Compose(meshes.NewBowl(), Ball, glow, shadow, trail);
    }

    /// <summary>
    /// Works out the whole picture from the spin and the time and keeps nothing between calls, so a
    /// new spin needs no reset.
    /// </summary>
    private void Pose(SpinPath spin, float time)
    {
        var (turn, radius, height) = spin.BallAt(time);
        var outwards = MeshBuilder.Towards(turn);
        var facing = new Vector3(0, turn, 0);
        Rotor.Euler = new Vector3(0, spin.RotorAt(time), 0);
        Ball.Position = outwards * radius + Vector3.UnitY * height;

        var ground = WheelShape.HeightAt(radius);
        // The rise of the surface from 0.02 inside the ball to 0.02 outside it tilts the shadow,
        // so that it lies flat on the apron or the cone.
        var slope = (WheelShape.HeightAt(radius + 0.02f) - WheelShape.HeightAt(radius - 0.02f)) / 0.04f;
        // The height is that of the ball's middle, so its radius comes off as well as the floor.
        // At 0.1 above the floor the shadow grows to 1.3 times its size and its alpha falls from
        // 0.75 to about 0.39.
        var flying = Math.Max(0, height - WheelShape.Ball - ground);
        shadow.Node.Position = outwards * radius + Vector3.UnitY * (ground + 0.004f);
        shadow.Node.Euler = facing with { X = -float.RadiansToDegrees(MathF.Atan(slope)) };
        shadow.Node.Scale = new Vector3(1 + 3 * flying);
        shadow.Material.Color = Color.White.WithAlpha(0.75f / (1 + 9 * flying));

        // The way covered during the exposure, less three steps, fades out over the last half
        // second before the strike. At the throw, 560 degrees a second give 39.2 degrees, less 6
        // is 33.2, so 16 steps. From the strike on it is 0, and no ribbon is shown.
        var blur = (int)((spin.SpeedAt(time) * Exposure - 3 * TrailStep) * Math.Clamp((spin.Strikes - time) * 2, 0, 1) / TrailStep);
        trail.Mesh = blur > 0 ? trails[Math.Min(blur, trails.Length) - 1] : null;
        trail.Node.Position = Vector3.UnitY * height;
        trail.Node.Euler = facing;
        // The ribbon is built at a radius of 1, so this scale alone keeps it on the ball's circle
        // as that shrinks.
        trail.Node.Scale = new Vector3(radius);

        glow.Enabled = time > spin.Rests;
        glow.Node.Euler = facing;
        glow.Material.Color = Color.White.WithAlpha(Ease.SmoothStep(0, 1, (time - spin.Rests) / Glowing));
    }

    // A ribbon at a radius of 1 that thins and fades behind the ball.
    private static Mesh Trail(float degrees)
    {
        const int stops = 12;
        const float width = WheelShape.Ball * 1.15f;
        return new MeshBuilder()
            .Sheet(stops + 1, 3, (stop, side) =>
                (MeshBuilder.Towards(-degrees * stop / stops) * (1 + (side - 1) * width * (1 - 0.5f * stop / stops)), Vector3.UnitY))
            .Build(color: (point, _) =>
            {
                // Gets the share of the way back from the point's angle: 0 at the ball, 1 at the
                // tail. Only the middle of the three lines across is visible; the outer two have
                // an alpha of 0 and give soft edges.
                var behind = -float.RadiansToDegrees(MathF.Atan2(point.X, point.Z)) / degrees;
                return Look.Paper.WithAlpha(Math.Abs(point.Length() - 1) > width / 4 ? 0 : 0.8f * Ease.In(1 - behind));
            });
    }

    // A frame of light around the number above the ball.
    private static Mesh Glow(float step)
    {
        const float inner = WheelShape.Numbers, outer = WheelShape.Apron - 0.008f, line = 0.004f, halo = 0.03f;
        Vector3[] corners = [Corner(-1, inner), Corner(-1, outer), Corner(1, outer), Corner(1, inner)];
        var middle = corners.Aggregate(Vector3.Add) / 4;
        float[] reach = [-halo / 2, -line, line, 2 * line, halo];
        float[] light = [0, 1, 1, 0.4f, 0];
        // The colour callback sees only a point, so the light of each ring is handed over by
        // position. The lookup needs exactly the vector that the sheet returned.
        var lights = new Dictionary<Vector3, float>();
        return new MeshBuilder()
            .Sheet(5, reach.Length, (corner, ring) =>
            {
                // The fifth corner is the first again and closes the frame. Points move along the
                // diagonal, so 1.4, about the root of 2, shifts the sides by roughly the reach
                // itself.
                var point = corners[corner % 4] + Vector3.Normalize(corners[corner % 4] - middle) * reach[ring] * 1.4f;
                lights[point] = light[ring];
                return (point, Vector3.UnitY);
            })
            .Build(color: (point, _) => Color.Hex("#FFF0C4").WithAlpha(lights[point]));

        Vector3 Corner(int side, float radius) =>
            MeshBuilder.Towards(side * step / 2) * radius + Vector3.UnitY * (WheelShape.HeightAt(radius) + 0.006f);
    }
}
