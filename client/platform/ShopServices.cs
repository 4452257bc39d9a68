using client.platform.ads;
using client.platform.sharing;
using client.platform.store;

namespace client.platform;

/// <summary>
/// What the platform offers for buying, watching and sharing. Put others in their
/// place before the game begins.
/// </summary>
public sealed class ShopServices
{
    public static ShopServices Current => App.Current.Part<ShopServices>();

    public IStore Store { get; set; } = new NoStore();

    public IVideoAds VideoAds { get; set; } = new NoVideoAds();

    public IShareSheet ShareSheet { get; set; } = new DesktopShareSheet();

    public ISocialSharing SocialSharing { get; set; } = new NoSocialSharing();
}
