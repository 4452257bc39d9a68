namespace client.shell.pictures;

/// <summary>Pictures found by their names, in any letter case.</summary>
[Given]
public sealed class IconSet(params Sprite[] icons)
{
    public Sprite[] icons { get; } = icons;

    public Sprite? Get(string name) =>
        Array.Find(icons, icon => icon.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Shows a picture; where it is missing, the image stays as it was.</summary>
    public void SetImageSprite(string name, Image? image)
    {
        if (image == null) return;
        if (Get(name) is not { } icon)
        {
            Log.Warning("Unable to load image! " + name);
            return;
        }
        image.Sprite = icon;
        image.Enabled = true;
    }
}
