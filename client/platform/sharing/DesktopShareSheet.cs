using System.Globalization;

namespace client.platform.sharing;

/// <summary>
/// What a desktop has for a share sheet: the picture goes to the pictures folder,
/// which opens, and the text to the clipboard.
/// </summary>
public sealed class DesktopShareSheet(string? folder = null) : IShareSheet
{
    public void Share(string file, string subject, string text)
    {
        var target = Directory.CreateDirectory(folder ?? Path.Combine(PicturesFolder(), ClientConfig.Current.AppName)).FullName;
        File.Copy(file, FreeName(target, Path.GetExtension(file)));
        if (text != "") Clipboard.Text = text;
        OpenAddress.OpenFolder(target);
        Screens.MessageBox(Localized.Get("screenshot", text == "" ? "SAVED" : "SAVED_WITH_COMMENT"));
    }

    private static string PicturesFolder() =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);

    private static string FreeName(string folder, string extension)
    {
        var name = Path.Combine(folder, CoreClock.Local.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture));
        var path = name + extension;
        for (var number = 2; File.Exists(path); number++) path = $"{name} ({number}){extension}";
        return path;
    }
}
