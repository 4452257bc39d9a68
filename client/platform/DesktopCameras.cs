namespace client.platform;

/// <summary>The webcams of this machine.</summary>
public sealed class DesktopCameras : ICameras
{
    public IReadOnlyList<ICameras.Device> Devices =>
        [.. Webcam.All().Select(camera => new ICameras.Device(camera.Name, camera.FacesPlayer))];

    public ICameras.IFeed? Start(int index) => Webcam.All() is var all && index < all.Count && Webcam.Open(all[index]) is { } camera
        ? new Feed(camera)
        : null;

    private sealed class Feed(Webcam camera) : ICameras.IFeed
    {
        private readonly Texture frame = new(1, 1);
        private bool hasFrame;

        public int RotationAngle => 0;
        public bool IsVerticallyMirrored => false;
        public bool IsRefused => camera.IsRefused;

        public Texture? Read()
        {
            hasFrame |= camera.Read(frame);
            return hasFrame ? frame : null;
        }

        public void Dispose()
        {
            camera.Dispose();
            frame.Free();
        }
    }
}
