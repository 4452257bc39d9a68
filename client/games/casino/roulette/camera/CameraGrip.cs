using static client.games.casino.roulette.camera.PanBounds;
using static client.games.casino.roulette.CameraController;

namespace client.games.casino.roulette.camera;

/// <summary>
/// What the player does to the camera: it pans over the cloth, circles the wheel, and zooms on both.
/// </summary>
public sealed class CameraGrip(CameraRig rig, Func<bool> isTableUnderPointer) : Component
{
    private const float ZoomPerNotch = 0.2f, ZoomPerButton = 0.5f, PixelsPerZoom = 100, ZoomPace = 5;

    private bool isDragging;
    private Vector2 pointerOrigin;
    private Vector3 placeOrigin, turnOrigin;
    private float spreadOrigin, zoomOrigin, zoomTarget, zoomTime;

    /// <summary>Two fingers are down.</summary>
    public bool isPinching { get; private set; }

    /// <summary>How far the camera has come forward from its place.</summary>
    public float zoom { get; private set; }

    /// <summary>What the wheel or the fingers have asked for last.</summary>
    public float LastStep { get; private set; }

    private static float FingerDistance =>
        Vector2.Distance(Pointer.Touches[0].Point, Pointer.Touches[1].Point);

    /// <summary>A step of the zoom's buttons.</summary>
    public void Zoom(bool closer)
    {
        if (rig.State != GameState.Intro) ZoomBy(closer ? ZoomPerButton : -ZoomPerButton);
    }

    public void LetGo() => isDragging = false;

    /// <summary>The camera itself stays where it is.</summary>
    public void ForgetZoom() => zoom = zoomTarget = 0;

    public void PutZoom(float value)
    {
        zoom = zoomTarget = value;
        MoveCamera();
    }

    protected override void OnFrame()
    {
        FollowFingers();
        EaseZoom();
        if (rig.State == GameState.Intro) return;
        if (Pointer.Wheel.Y != 0 && isTableUnderPointer()) ZoomBy(LastStep = Pointer.Wheel.Y * ZoomPerNotch);
        if (Pointer.Touches.Count == 2)
        {
            LastStep = (FingerDistance - spreadOrigin) / PixelsPerZoom;
            PutZoom(InRange(zoomOrigin + LastStep));
        }

        // A drag that begins while the camera flies counts from where it lands.
        if (!isDragging || rig.IsFlying) return;
        var dragged = Camera.ToViewport(Pointer.Position) - pointerOrigin;
        if (rig.State == GameState.Bet) Pan(dragged);
        else if (!isPinching) Circle(dragged);
    }

    private float InRange(float wish) =>
        rig.State == GameState.Bet ? Math.Clamp(wish, -1, 1.8f) : Math.Clamp(wish, -0.2f, 0.5f);

    private void FollowFingers()
    {
        if (Pointer.Touches.Count < 2) isPinching = false;
        else if (Pointer.Touches.Count == 2 && !isPinching)
        {
            isPinching = true;
            spreadOrigin = FingerDistance;
            zoomOrigin = zoom;
        }

        // A quick click is pressed and released within one frame.
        if (!Pointer.Held()) isDragging = false;
        else if (Pointer.WentDown() && !isDragging && rig.State != GameState.Intro && isTableUnderPointer()) BeginDrag();
    }

    private void BeginDrag()
    {
        pointerOrigin = Camera.ToViewport(Pointer.Position);
        placeOrigin = rig.IsFlying ? rig.BetCamera.WorldPosition : rig.Node.WorldPosition;
        turnOrigin = rig.IsFlying ? rig.WheelCamera.Euler : rig.Node.Euler;
        isDragging = true;
    }

    private void ZoomBy(float step)
    {
        zoomTarget = InRange(zoomTarget + step);
        zoomTime = 0;
    }

    private void EaseZoom()
    {
        if (zoom == zoomTarget) return;
        zoomTime += ZoomPace * Clock.Delta;
        zoom = zoomTime >= 1 ? zoomTarget : float.Lerp(zoom, zoomTarget, zoomTime);
        MoveCamera();
    }

    private void MoveCamera()
    {
        rig.cam.Node.Position = rig.cam.Node.Position with { Z = zoom };
        if (rig is { State: GameState.Bet, IsFlying: false })
            rig.Node.WorldPosition = Clamped(rig.Node.WorldPosition, zoom);
    }

    private void Pan(Vector2 dragged) =>
        rig.Node.WorldPosition = Clamped(placeOrigin - new Vector3(dragged.X, 0, dragged.Y) * (3.5f - zoom), zoom);

    private void Circle(Vector2 dragged) => rig.Node.Euler = new Vector3(
        Math.Clamp(turnOrigin.X - 100 * dragged.Y, 45, 89.9f), Math.Clamp(turnOrigin.Y + 150 * dragged.X, 90, 180), 0);
}
