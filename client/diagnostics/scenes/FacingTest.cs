namespace client.diagnostics.scenes;

/// <summary>Logs in every frame how far its object faces the camera: 1 towards it, -1 away from it.</summary>
public sealed class FacingTest : Component
{
    private const float Turn = 30;

    public Node Camera3D = null!;

    public static void Open()
    {
        var eye = new Node("Eye");
        Scenes.Add(eye);
        var test = new FacingTest { Camera3D = eye }.Holding(Picture("cards/back").Size(150, 210));
        SceneSheet.Show("Facing", test,
            ("Turn", () => test.Node.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(Turn))));
        // Straight before the card.
        Layout.Now();
        eye.WorldPosition = test.Node.WorldPosition with { Z = Screen.Eye.Z };
    }

    // A picture looks against its forward direction.
    protected override void OnFrame() => Log.Plain($"{Vector3.Dot(-Node.Forward, Vector3.Normalize(Camera3D.WorldPosition - Node.WorldPosition))}");
}
