/*
 * Builds a small 3D scene of a roulette wheel with two named boxes, and writes the name of the box
 * under the pointer below it. Build makes the fixed parts, the camera and the label; OnCreated
 * adds the turning ring with its ball, aims the camera and starts the clip. After that the clip
 * moves the ring, and OnFrame only casts the pointer's ray.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>A wheel in space: turned profiles, one light, and boxes that tell what the pointer is on.</summary>
public sealed class SpacePage : Component
{
    private static readonly Color wood = Color.Hex("54221A"), lightWood = Color.Hex("703222"), brass = Color.Hex("DEB260");

    public Camera Camera = null!;
    public Node Wheel = null!;
    public Label Under = null!;

    protected override void Build() => Compose(
        World(
            Camera = new Camera { FieldOfView = 42 },
            new MeshRenderer(MeshShapes.Disc(9), new Material { Color = Color.Hex("15605E") }).Named("Felt"),
            Wheel = Turned([(1, 0, wood), (1, .13f, lightWood), (.975f, .155f, lightWood), (.905f, .155f, brass), (.895f, .15f, wood),
                (.8f, .085f, lightWood), (.735f, .068f, brass), (.725f, .066f, brass)], 0.5f),
            Turned([(.465f, .06f, wood), (.34f, .088f, brass), (.328f, .09f, lightWood), (.13f, .125f, brass), (.1f, .15f, brass),
                (.05f, .24f, brass), (.075f, .25f, brass), (.0001f, .3f, brass)], 0.9f),
            Field("Red", new Vector3(-1.5f, 0.1f, 0.4f), "8E2333"),
            Field("Black", new Vector3(-1.5f, 0.1f, -0.4f), "15242C")),
        Under = Line("Move the pointer over a box", 18).At(Edge.Bottom, 0, 24));

    protected override void OnCreated()
    {
        // Each of the 37 pockets takes 6 segments, the first a brass divider. Segments 1 to 5 are
        // green; after that odd pockets are red and even ones dark: segment 13 is in pocket 2, so
        // dark. This leaves 18 of each.
        var pockets = MeshShapes.Turned([new(.725f, .07f), new(.6f, .055f), new(.575f, .028f), new(.475f, .028f), new(.465f, .06f)], 37 * 6,
            (_, segment) =>
                segment % 6 == 0 ? brass : segment < 6 ? Color.Hex("187648") : segment / 6 % 2 == 0 ? Color.Hex("182229") : Color.Hex("B02432"));
        // The clip finds its target by the name "Pockets", so the ring below must bear that name.
        // A full turn ends where it began, and the loop shows no jump.
        Wheel.Add(new ClipPlayer(new Clip("spin", 8) { Loops = true }.Turn("Pockets", Vector3.UnitY, Curve.Straight((0, 0), (8, 360)))));
        var ring = new MeshRenderer(pockets, new Material { Shine = 0.25f }).Named("Pockets");
        ring.Node.SetParent(Wheel);
        var ball = new MeshRenderer(MeshShapes.Ball(0.035f), new Material { Color = Color.Hex("F4ECD8"), Shine = 0.6f });
        // As a child of the ring the ball is carried round with it. Its distance of 0.53 lies on
        // the flat floor between 0.475 and 0.575.
        ball.Node.SetParent(ring.Node);
        ball.Node.Position = new Vector3(0, 0.06f, 0.53f);

        Camera.Node.Position = new Vector3(-0.4f, 2.6f, -2.4f);
        Camera.Node.LookAt(new Vector3(-0.4f, 0, 0));
        Wheel.Get<ClipPlayer>()!.Play("spin");
    }

    protected override void OnFrame()
    {
        // When the ray meets nothing, the last name stays.
        if (Camera.Ray(Pointer.Position).Nearest() is { } box)
            Under.Text = box.Node.Name;
    }

    private static Node Turned((float Radius, float Height, Color Color)[] profile, float shine) =>
        new MeshRenderer(MeshShapes.Turned([.. profile.Select(point => new Vector2(point.Radius, point.Height))], 128, (step, _) =>
            profile[step].Color), new Material { Shine = shine });

    private static Node Field(string name, Vector3 place, string color)
    {
        // One size serves both the mesh and the collider, so the box answers exactly where it is
        // seen.
        var size = new Vector3(0.5f, 0.2f, 0.5f);
        var field = new MeshRenderer(MeshShapes.Box(size), new Material { Color = Color.Hex(color), Shine = 0.2f }).Named(name);
        field.Node.Add(new BoxCollider(size));
        field.Node.Position = place;
        return field;
    }
}
