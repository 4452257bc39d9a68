namespace client.lobby.ambience;

/// <summary>
/// Four layers of a brand's pictures before the lobby's wall. They drift against the tilt of the device, the
/// nearer the further; on a desktop the pointer tilts it, by its distance from the middle.
/// </summary>
public sealed class BackgroundParallax(ClientData brand) : Component
{
    // A device that is held at 45 degrees shifts nothing.
    private static readonly Vector3 baseGravityVector = new(0, 0.7f, 0.7f);

    private Vector2 oldPoint;

    /// <summary>How far the farthest layer drifts, in units; and how fast the tilt is followed, in a second.</summary>
    public float distance = 10, acceleroSpeed = 1;

    /// <summary>From back to front.</summary>
    public Node[] Layers = [];

    /// <summary>Moves the layers a frame's way towards an acceleration, given in g.</summary>
    public void Follow(Vector3 acceleration, float seconds)
    {
        var tilt = acceleration - baseGravityVector * Vector3.Dot(acceleration, baseGravityVector) / baseGravityVector.LengthSquared();
        var next = Ease.Towards(new Vector3(oldPoint, 0), new Vector3(tilt.X, tilt.Z, 0), seconds * acceleroSpeed);
        oldPoint = new Vector2(next.X, next.Y);
        for (var i = 0; i < Layers.Length; i++)
            Layers[i].Rect.AnchoredPosition = -oldPoint * distance * (i + 1);
    }

    protected override void Build()
    {
        var background1 = Layer([brand.LobbyParallaxBackground1]);
        var background2 = Layer(brand.LobbyParallaxBackground2);
        var foreground1 = Layer(brand.LobbyParallaxForeground1);
        var foreground2 = Layer(brand.LobbyParallaxForeground2);
        Layers = [background1, background2, foreground1, foreground2];
        // No edge may drift into sight.
        var overhang = -Layers.Length * distance;
        this.Stretch(overhang, overhang, overhang, overhang);
        Compose(Layers);
    }

    protected override void OnFrame() => Follow(Pointer.Acceleration, Clock.Delta);

    private static Node Layer(string[] pictures) =>
        Box([.. pictures.Where(name => !string.IsNullOrEmpty(name))
            .Select(name => new Image(name) { Covers = true, TakesClicks = false }.Stretch().Node)]);
}
