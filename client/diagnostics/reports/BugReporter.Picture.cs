namespace client.diagnostics.reports;

// The way to a report leads through the settings, but what went wrong is on the screen before them: its picture is kept for
// as long as they are open.
public sealed partial class BugReporter
{
    private Texture? beforeSettings;

    internal void OnBeforeWindowChange(Window? from, Window to)
    {
        beforeSettings?.Free();
        beforeSettings = from != null && to.ID == WindowID.Settings && Brand.TesterURL != "" ? CaptureWithoutMenu() : null;
    }

    private static Texture CaptureWithoutMenu()
    {
        MenuBar?[] menus = [WindowManager.Instance.MenuBar, InGameMenu.instance];
        List<Image> open = [.. menus.OfType<MenuBar>().SelectMany(menu => (Image[])[menu.Denier, menu.Bar]).Where(part => part.Node.Active)];
        foreach (var part in open) part.Show(false);
        try
        {
            return Screen.Capture();
        }
        finally
        {
            foreach (var part in open) part.Show();
        }
    }

    private byte[] TakePicture()
    {
        if (beforeSettings != null) return beforeSettings.ToJpeg(JpegQuality);
        var picture = Screen.Capture();
        var jpeg = picture.ToJpeg(JpegQuality);
        picture.Free();
        return jpeg;
    }
}
