namespace client.ui.skin;

/// <summary>Gives the image that is on its object already the brand's logo or background tile.</summary>
public sealed class ClientSpecificTexture : Component
{
    private const string OwnLogo = "mark";

    public TextureType type;

    /// <summary>For a build that runs in a browser.</summary>
    public float webPixelsPerUnitMultiplier = 1;

    public enum TextureType { Logo, Tiles }

    /// <summary>A picture that shows one of the two.</summary>
    public static Image Of(TextureType type)
    {
        var image = Picture("");
        image.Node.Add(new ClientSpecificTexture { type = type });
        return image;
    }

    // Not when it is first shown: by then the web service may have put another tile there.
    protected override void Build()
    {
        if (Node.Get<Image>() is not { } image) return;
        if (type == TextureType.Logo) image.SpriteName = ClientConfig.clientData?.Logo ?? OwnLogo;
        else if (type == TextureType.Tiles) image.SpriteName = ClientConfig.clientData?.BackgroundTile;
    }
}
