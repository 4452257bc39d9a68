using client.platform;

namespace client.social.profile;

// Taking the new picture with a camera.
public sealed partial class ProfileWindow
{
    private const float PreviewSide = 380;
    private const string CameraPermission = "android.permission.CAMERA";

    private int webcamDeviceIndex = -1;
    private ICameras.IFeed? webcam;
    private bool isFrontFacing;

    public Node CameraPanel = null!;
    public RawImage CameraImage = new();
    public Button SnapButton = null!, ChangeCameraButton = null!;

    public ICameras Cameras { get; set; } = new DesktopCameras();

    public void TakeProfilePicture() => Run(OpenCamera());

    public void ChangeCamera()
    {
        if (Cameras.Devices is not { Count: > 0 } devices) return;
        webcamDeviceIndex = (webcamDeviceIndex + 1) % devices.Count;
        SetupCamera(devices);
    }

    public void SnapPicture()
    {
        try
        {
            if (webcam?.Read() is { } frame) UploadProfilePicture(Develop(frame, webcam));
        }
        catch (Exception error)
        {
            Log.Error("Error while uploading profile picture: " + error);
        }
        CancelCamera();
    }

    public void CancelCamera()
    {
        CameraPanel.Show(false);
        StopCamera();
    }

    protected override void OnFrame()
    {
        if (webcam is { IsRefused: true })
        {
            CancelCamera();
            Tell("CAMERA_PERMISSION");
        }
        if (webcam?.Read() is not { } frame) return;
        CameraImage.Show().Texture = frame;
        SnapButton.Interactable = true;
        // The square that a picture would keep.
        var size = new Vector2(frame.Width, frame.Height);
        CameraImage.UvSize = new Vector2(MathF.Min(size.X, size.Y)) / size;
        CameraImage.UvPosition = (Vector2.One - CameraImage.UvSize) / 2;
        CameraImage.Node.Euler = new Vector3(0, 0, -webcam.RotationAngle);
        CameraImage.Node.Scale = new Vector3(isFrontFacing ? -1 : 1, webcam.IsVerticallyMirrored ? -1 : 1, 1);
    }

    protected override void OnDestroyed() => webcam?.Dispose();

    private Steps OpenCamera()
    {
        yield return Wait.For(AskFor(CameraPermission));
        var devices = Cameras.Devices;
        // The one of last time may have been unplugged.
        if (webcamDeviceIndex < 0 || webcamDeviceIndex >= devices.Count)
            webcamDeviceIndex = ChooseCamera(devices);
        if (webcamDeviceIndex < 0)
        {
            Log.Plain("No camera found, skipping to browsing");
            Tell("CAMERA_PERMISSION");
            yield break;
        }
        ProfilePicChooserPanel.Show(false);
        CameraPanel.Show();
        ChangeCameraButton.Show(devices.Count > 1);
        SetupCamera(devices);
    }

    private static int ChooseCamera(IReadOnlyList<ICameras.Device> devices)
    {
        Log.Plain($"Found {devices.Count} webcams");
        if (devices.Count == 0) return -1;
        Log.Plain("...first suitable cam: " + devices[0].Name);
        for (var i = 1; i < devices.Count; i++)
        {
            if (!devices[i].IsFrontFacing) continue;
            Log.Plain("...first front-facing cam: " + devices[i].Name);
            return i;
        }
        return 0;
    }

    private void SetupCamera(IReadOnlyList<ICameras.Device> devices)
    {
        StopCamera();
        isFrontFacing = devices[webcamDeviceIndex].IsFrontFacing;
        webcam = Cameras.Start(webcamDeviceIndex);
        if (webcam != null) return;
        if (devices.Count == 1) CancelCamera();
        Tell("CAMERA_PERMISSION");
    }

    private void StopCamera()
    {
        webcam?.Dispose();
        webcam = null;
        CameraImage.Show(false).Texture = null;
        SnapButton.Interactable = false;
    }

    private Texture Develop(Texture frame, ICameras.IFeed feed)
    {
        var (width, height) = (frame.Width, frame.Height);
        var turns = feed.RotationAngle / 90;
        Log.Plain($"...rotating clockwise {turns} times");
        var pixels = TextureUtils.RotateCW90Data(frame.GetPixels(), ref width, ref height, turns);
        if (feed.IsVerticallyMirrored)
        {
            Log.Plain("...mirroring vertically");
            TextureUtils.MirrorVerticalData(pixels, width, height);
        }
        // A face is in the middle of a wide picture: the square begins that far in.
        var start = Math.Max(0, width - height) / 2 + Math.Max(0, height - width) / 2 * width;
        pixels = TextureUtils.CropToSquare(pixels[start..], ref width, ref height);
        if (isFrontFacing)
        {
            Log.Plain("...mirroring front facing cam");
            TextureUtils.MirrorHorizontalData(pixels, width, height);
        }
        Log.Plain($"...requested dimensions: {frame.Width}x{frame.Height}");
        Log.Plain($"...resizing image from {width}x{height} to {PROFILE_PIC_SIZE}x{PROFILE_PIC_SIZE}");
        pixels = TextureUtils.BilinearScaleData(pixels, width, height, PROFILE_PIC_SIZE, PROFILE_PIC_SIZE);
        return new Pixels(PROFILE_PIC_SIZE, PROFILE_PIC_SIZE, pixels).ToTexture();
    }

    private Node BuildCamera() => Dialog.Of(Kit.Title().Key("profile", "PICTURE_TITLE"), Column(16,
        Kit.Well(new Throbber().Size(64, 64), CameraImage.Stretch()).Size(PreviewSide, PreviewSide),
        Row(8,
            ChangeCameraButton = Offer("slate", "repeat", "BTN_OTHER_CAMERA", ChangeCamera).Grow(),
            SnapButton = Offer("brass", "camera", "BTN_SNAP", SnapPicture).Grow()).Size(PreviewSide, 48)), 460, 570, CancelCamera);
}
