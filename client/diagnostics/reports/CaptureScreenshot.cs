namespace client.diagnostics.reports;

/// <summary>Names the key by which a tester of other builds takes a picture of the screen.</summary>
[Given]
public sealed class CaptureScreenshot : Component
{
    public Key ScreenshotKey = Key.F9;
}
