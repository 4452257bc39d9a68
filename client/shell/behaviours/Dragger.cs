namespace client.shell.behaviours;

/// <summary>
/// Lets its object be moved with the pointer: on a canvas by its graphic, in space by its <see cref="BoxCollider"/>. It stays
/// as far from the eye as it was, and under the pointer.
/// </summary>
[Given]
public sealed class Dragger : Component, IDrag
{
    // Where the pointer has an object in space.
    private Vector2? held;

    public void OnDrag(PointerEvent e) => Node.WorldPosition += OnCanvas(e.Point) - OnCanvas(e.Point - e.Moved);

    protected override void OnFrame()
    {
        if (Camera.Main is not { } camera) return;
        var pointer = Pointer.Position;
        if (Pointer.WentDown() && Pointer.Over == null && camera.Ray(pointer).Nearest()?.Node == Node) held = pointer;
        if (held is { } before)
        {
            var depth = camera.ToScreen(Node.WorldPosition).Z;
            Node.WorldPosition += camera.ToWorld(pointer, depth) - camera.ToWorld(before, depth);
            held = pointer;
        }
        if (!Pointer.Held()) held = null;
    }

    private Vector3 OnCanvas(Vector2 pixel) =>
        Vector3.Lerp(Screen.Eye, new Vector3(pixel / Screen.PixelsPerUnit, 0), 1 - Node.WorldPosition.Z / Screen.Eye.Z);
}
