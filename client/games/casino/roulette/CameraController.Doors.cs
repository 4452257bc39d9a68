using client.games.casino.roulette.camera;
using client.games.casino.roulette.overlay;
using core.models;
using core.models.casino;

namespace client.games.casino.roulette;

// What others ask of the table here, though one of its parts does it.
public sealed partial class CameraController
{
    /// <summary>The camera is on its way to another state.</summary>
    public bool inAnimation => Rig.IsFlying;

    /// <inheritdoc cref="CameraGrip.isPinching"/>
    public bool isPinching => Rig.Grip.isPinching;

    /// <inheritdoc cref="CameraGrip.zoom"/>
    public float zoom => Rig.Grip.zoom;

    public Camera cam => Rig.cam;

    /// <inheritdoc cref="TableBanner.NumPlayers"/>
    public int NumPlayers { get => Banner.NumPlayers; set => Banner.NumPlayers = value; }

    /// <inheritdoc cref="TableBanner.TotalBet"/>
    public double TotalBet { get => Banner.TotalBet; set => Banner.TotalBet = value; }

    /// <inheritdoc cref="RouletteArrival.StartGame"/>
    public static void StartGame(string iname, double min_bet) => Instance.Arrival.StartGame(iname, min_bet);

    [Given] public static void CancelStartingGame() => instance?.Arrival.Cancel();

    /// <summary>A new entry with its tile, not registered yet.</summary>
    public static MultiTableEntry GetEntry(GameCore game, Node display) =>
        new RouletteGamePreview((Roulette)game, display);

    [Given] public static float GetMinX(float z) => PanBounds.GetMinX(z);
    [Given] public static float GetMaxX(float z) => PanBounds.GetMaxX(z);
    [Given] public static float GetMinZ(float z) => PanBounds.GetMinZ(z);
    [Given] public static float GetMaxZ(float z) => PanBounds.GetMaxZ(z);

    public static float CubicEaseInOut(float t) => t < 0.5f ? 4 * t * t * t : 1 + 4 * MathF.Pow(t - 1, 3);

    [Given] public static float QuintEaseInOut(float t) => MoneyIterator.QuintEaseInOut(t);

    [Given] public static string FormatSeconds(int seconds) => SpinCountdown.FormatSeconds(seconds);

    [Given] public Steps AnimateNextSpin() => NextSpin.Animate(Table.state_seconds_left);

    /// <inheritdoc cref="wheel.RouletteWheel.Spin"/>
    public void StartSpin(int winningNumber) => Wheel.Spin(winningNumber);

    public void OnZoomClick(bool zoomIn) => Rig.Grip.Zoom(zoomIn);

    [Given]
    public Steps AnimateTransform(Node[] target, Node[] start, Node[] end, float time, AnimCallback? cb) =>
        Rig.Move(target, start, end, [], [], [], time, cb);

    [Given]
    public Steps AnimateLocalPosition(Node[] target, Vector3[] start, Vector3[] end, float time,
        AnimCallback? cb) =>
        Rig.Move([], [], [], target, start, end, time, cb);

    /// <inheritdoc cref="CameraRig.Move"/>
    [Given]
    public Steps AnimateTransformAndLocalPosition(
        Node[] target, Node[] start, Node[] end, Node[] localTarget, Vector3[] localStart, Vector3[] localEnd, float time,
        AnimCallback? cb) =>
        Rig.Move(target, start, end, localTarget, localStart, localEnd, time, cb);

    public void SetStateDropdown(int idx)
    {
        if (Enum.IsDefined((GameState)idx)) state = (GameState)idx;
    }

    public void SetVariant(int idx)
    {
        var text = Developer.VariantDropdown.Options[idx].Text;
        if (text is "Singleplayer" or "Multiplayer")
            variant = text == "Singleplayer" ? Variant.SINGLE : Variant.MULTI;
    }

    public void SetWheelDropdown(int idx) => wheelState = idx == 0 ? WheelState.EU : WheelState.US;

    [Given] public void SetWinningNumber(int idx) { }

    [Given] public void OnNormalToggleChange() { }

    public void ShowMenu() => InGameMenu.Instance.Show(true, game, WindowID.RouletteGame, false);

    public void HideMenu() => InGameMenu.instance?.HideIn(WindowID.RouletteGame);
}
