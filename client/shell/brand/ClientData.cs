using core.state;

namespace client.shell.brand;

/// <summary>
/// All that differs between brands. Pictures and sounds are names below the brand's folder or <c>art/</c>.
/// </summary>
public sealed class ClientData
{
    /// <summary>The record's own name, taken from its file.</summary>
    public string Name = "";

    /// <summary>The game's name: the window carries it.</summary>
    public string AppName = "";

    /// <summary>Base address of the localization archives; archive address = this one + archive name.</summary>
    public string AssetURL = "";

    /// <summary>Address of the web service, ending in "/".</summary>
    public string APIURL = "";

    /// <summary>The web service is the practice server in this process, whose address may differ from run to run.</summary>
    public bool HasBuiltInHouse { get; set; }

    /// <summary>Affiliate site sent with every web call and with the archive-name query.</summary>
    public string AffiliateSite = "";

    /// <summary>Campaign sent with every web call.</summary>
    public string Campaign = "";

    /// <summary>Language used when the player's language setting is empty (the loading screen's error text).</summary>
    public string DefaultLanguage = "hu_US";

    /// <summary>Facebook application identifier; empty means no Facebook login or invitations.</summary>
    public string FacebookAppID = "";

    /// <summary>Placement of the rewarded video ads.</summary>
    public string PlinthAdPlacement = "rewardedVideo";

    /// <summary>Game identifier of the ad service on Android.</summary>
    public string PlinthAdIDAndroid = "";

    /// <summary>Game identifier of the ad service on iOS.</summary>
    public string PlinthAdIDiOS = "";

    /// <summary>Customer-support address offered by the settings window and a first-login alert.</summary>
    public string SupportEmail = "";

    /// <summary>Address of the terms and legal page (registration and settings windows); empty for the web service's own.</summary>
    public string SupportURL = "";

    /// <summary>Where bug reports go.</summary>
    public TrackerSettings Tracker = new();

    /// <summary>Where a newer build is found.</summary>
    public string StoreURL = "";

    /// <summary>Brand logo.</summary>
    public string Logo = "";

    /// <summary>Main colour of the skin: the side menu's entries wear it.</summary>
    public Color SkinColor = Color.Hex("#5A040A");

    /// <summary>The words on the main buttons, for a brand with its own pictures of them.</summary>
    public Color MainButtonText = Color.Hex("#241A06");

    /// <summary>Background tile.</summary>
    public string BackgroundTile = "";

    /// <summary>Back of the playing cards.</summary>
    public string CardBackground = "";

    /// <summary>Default poker table background.</summary>
    public string PokerBackground = "";

    /// <summary>Avatar of a player without one.</summary>
    public string AvatarDefault = "";

    /// <summary>Avatar of a muted player.</summary>
    public string AvatarMuted = "";

    /// <summary>The lobby's background moves in layers: the four lists below, farthest first.</summary>
    public bool UseParallaxBackground;

    /// <summary>Lobby background.</summary>
    public string LobbyBackground = "";

    public string LobbyParallaxBackground1 = "";
    public string[] LobbyParallaxBackground2 = [];
    public string[] LobbyParallaxForeground1 = [];
    public string[] LobbyParallaxForeground2 = [];

    /// <summary>Lobby music.</summary>
    public string LobbyMusic = "";

    /// <summary>The registration windows offer a coupon-code field.</summary>
    public bool CouponCodesEnabled;

    /// <summary>Prize delivery is offered (bonus-shop cart, menu entry).</summary>
    public bool PrizeDeliveryEnabled;

    /// <summary>The chip shop shows its extra-chips banner.</summary>
    public bool ExtraChipsBannerEnabled;

    /// <summary>Link of the demo pop-up.</summary>
    public string DemoPopupURL = "";

    /// <summary>The game chooser shows stars.</summary>
    public bool StarsInLobby;

    /// <summary>How screenshots are shared.</summary>
    public ScreenshotShareType ScreenshotShareType;

    /// <summary>Where the pages of shared screenshots begin, for a partner whose web service doesn't say.</summary>
    public string ScreenshotFallbackURL = "";

    /// <summary>In-game ads are offered.</summary>
    public bool InGameAds;

    /// <summary>An ad may be shown after login.</summary>
    public bool ShowInGameAdsOnLogin;

    /// <summary>An ad may be shown on occasions.</summary>
    public bool ShowInGameAdOnOccasion = true;

    /// <summary>Least seconds between two automatic ads.</summary>
    public float InGameAdsShowThresholdSecs = 300;

    /// <summary>The ad button opens <see cref="AdButtonOverrideURL"/> instead of an ad.</summary>
    public bool HasAdButtonOverride;

    /// <summary>Address for the overridden ad button.</summary>
    public string AdButtonOverrideURL = "";

    /// <summary>Picture of the overridden ad button.</summary>
    public string AdButtonOverrideSprite = "";

    /// <summary>The lobby marquee may show the number of players online.</summary>
    public bool EnablePlayersOnlineMarquee = true;

    /// <summary>That number is shown only when at least this many players are online.</summary>
    public int RequiredPlayersOnline = 40;

    /// <summary>The registration window offers the newsletter; the web service decides.</summary>
    public bool email_subscription;

    // What the platform calls its achievements; an empty one is not reported.
    public string GoogleAchievementRoyal = "";
    public string GoogleAchievementTourWin = "";
    public string GoogleAchievementHoldem = "";
    public string GoogleAchievementOmaha = "";
    public string GoogleAchievementSlot = "";
    public string GoogleAchievementVideoPoker = "";
    public string GoogleAchievementChip1M = "";
    public string GoogleAchievementChip500K = "";
    public string GoogleAchievementChip100K = "";

    /// <summary>Login buttons to show; the web service decides.</summary>
    public LoginScreenSettings? LoginScreenSettings;

    // For packaging and store publishing. The running game reads only AndroidBundle.
    public string Affiliate = "";
    public string WebsocketURL = "";
    public int WebsocketPort;
    public string WebGLTemplate = "TarvokTemplate";
    public bool RealPurchaseIsOn = true;
    public string CompanyName = "";
    public string PlayStoreAccount = "";
    public string AndroidBundle = "";
    public string GoogleWebClientID = "";
    public string GooglePlayGamesXML = "";
    public string AndroidKeystoreName = "";
    public string iOSBundle = "";
    public string iOSTeamID = "";
    public string iOSExportComplianceCode = "";
    public string iOSAppStoreCredentialName = "";
    public string IconForeground = "";
    public string IconBackground = "";
    public string IconIOS = "";
    public string LoginNotes = "";

    /// <summary>Where the terms are read.</summary>
    public string TermsAddress => SupportURL != "" ? SupportURL : $"{APIURL}terms/{Localization.current_lang}";

    /// <summary>Mends what is easily got wrong in a brand's file.</summary>
    public void OnValidate()
    {
        // "house:" names no place.
        if (APIURL.EndsWith('/') || APIURL.EndsWith(':')) return;
        Log.Warning("Warning: API URL must end with \"/\"!");
        APIURL += "/";
    }
}
