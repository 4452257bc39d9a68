using core.runtime.utils;
using core.state;
using core.state.shop;

namespace client.shell.startup;

/// <summary>
/// The first stage of the start: asks the web service for the settings, offers or forces an update, hands the
/// configuration to the core and has the texts brought up to date. The loading screen starts it and watches
/// it frame by frame.
/// </summary>
public sealed class AssetManager : Singleton<AssetManager>
{
    private const int OutdatedBuild = 3003;
    private const float PatienceSeconds = 20;

    // Stores show a new build a few hours late.
    private static readonly TimeSpan StoreDelay = TimeSpan.FromHours(3);

    private Routine? asking, updating;
    private bool connecting;

    // When the service will have been silent for too long; never while the player is asked something.
    private double patienceEnds = double.PositiveInfinity;

    /// <summary>The configuration is known and the texts are in place.</summary>
    public bool AssetsReady { get; private set; }

    /// <summary>The service's settings as they came; the login windows read what they offer from them.</summary>
    public Record? GlobalConfig { get; private set; }

    /// <summary>From 0 to 1, while <see cref="AssetDownloadInProgress"/>.</summary>
    public float AssetProgress { get; private set; }

    public bool AssetDownloadInProgress { get; private set; }

    /// <summary>Where a shared screenshot goes.</summary>
    public string ScreenshotURL => GlobalConfig?.Text("screenshotURL") ?? "";

    /// <summary>
    /// Runs once the products that may be bought are known; the shop hangs its purchase service in here.
    /// </summary>
    public static Action? InitializePurchasing { get; set; }

    /// <summary>Begins, unless it has begun already.</summary>
    public void Connect()
    {
        if (connecting) return;
        connecting = true;
        AssetsReady = false;
        Screens.HideError();
        asking = Run(TarvokAPI.Instance.CallMethodCached("client_settings", null, FatalError, request =>
            Guarded(() => OnSettings(Record.Parse(request.Text)))));
        BePatient();
    }

    /// <summary>Ends the attempt. The loading screen tells the player and can begin another one.</summary>
    public void FatalError(string message)
    {
        Stop(asking);
        Stop(updating);
        connecting = AssetsReady = AssetDownloadInProgress = false;
        patienceEnds = double.PositiveInfinity;
        Screens.FatalError(message);
    }

    /// <summary>Takes the configuration over and goes on with the texts.</summary>
    public void LoadConfig() => Guarded(() =>
    {
        Global.parse_config(StringUtils.zlibBase64DecodeStr(GlobalConfig?.Text("config") ?? "", false));
        Global.default_payment_provider = PaymentProvider.INAPP_GOOGLE;
        Global.RestrictAvailableProviderTo(PaymentProvider.INAPP_GOOGLE);
        Log.Plain("...config parsed");
        Log.Plain("...downloading assets");
        AssetDownloadInProgress = true;
        BePatient();
        updating = Run(ZipAssetHandler.UpdateZIP(OnAssetsReady, FatalError, OnAssetProgress));
    });

    /// <summary>Opens the page where a newer build is found.</summary>
    public void VisitStore() => OpenAddress.Open(ClientConfig.Current.StoreURL);

    public void OnAssetProgress(float p)
    {
        if (p != AssetProgress) BePatient();
        AssetProgress = p;
    }

    public void OnAssetsReady() => Guarded(() =>
    {
        AssetProgress = 1;
        AssetDownloadInProgress = false;
        Log.Plain("...all assets ready");
        Log.Plain("Loading localization");
        ZipAssetHandler.LoadLocalization();
        patienceEnds = double.PositiveInfinity;
        connecting = false;
        AssetsReady = true;
    });

    [Given]
    public static Steps WaitForWindowManager()
    {
        while (!Screens.AreUp()) yield return Wait.Frame;
    }

    /// <summary>Announces that an archive has been unpacked, and finishes the start with it.</summary>
    [Given]
    public Steps OnUnZipReady()
    {
        Log.Plain("...assets unzipped");
        Notices.Post("AssetsDownloadedAndUnzipped", this);
        OnAssetsReady();
        yield break;
    }

    /// <summary>Shows a picture that lies in the game's folder "cache".</summary>
    [Given]
    public static void GetImageFromCache(string? path, Image image)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Plain("Image path is null or empty!");
            return;
        }
        FileCache.Instance.DownloadSprite(new Uri(Files.Persistent.PathOf(Path.Combine("cache", path))).AbsoluteUri, sprite =>
        {
            if (!image.Exists()) return;
            image.Sprite = sprite;
            image.Enabled = true;
        }, error => Log.Plain("Unable to load image! " + error));
    }

    protected override void OnSingle() => ZipAssetHandler.Forget();

    protected override void OnStarted() => TarvokAPI.Instance.SetBaseURL(ClientConfig.Current.APIURL);

    protected override void OnFrame()
    {
        if (Clock.Now > patienceEnds) FatalError("The web service does not answer");
    }

    private void BePatient() => patienceEnds = Clock.Now + PatienceSeconds;

    // Whatever the service has sent, the attempt comes to an end and can be repeated.
    private void Guarded(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error, "starting with the service's settings");
            FatalError(error.Message);
        }
    }

    private void OnSettings(Record answer)
    {
        Log.Plain("...config downloaded");
        patienceEnds = double.PositiveInfinity;
        if (answer["success"] is not true)
        {
            if (answer.Integer("code") == OutdatedBuild) Screens.ShowForcedUpdatePrompt(VisitStore);
            else FatalError("There was an error connecting to the server.");
            return;
        }
        var settings = GlobalConfig = answer.Nested("result") ?? throw new FormatException("The service's settings are missing");
        Apply(settings);
        InitializePurchasing?.Invoke();
        Localization.changeLanguage(Settings.GetString(Settings.Keys.Language, Settings.Categories.User));
        if (IsOutdated(settings.Nested("build"))) DisplayUpdatePrompt();
        else LoadConfig();
    }

    private void DisplayUpdatePrompt() => Screens.ShowUpdatePrompt(VisitStore, LoadConfig);

    private static void Apply(Record settings)
    {
        var brand = ClientConfig.Current;
        Global.paypal_cancel_url = settings.Text("paypal_cancel_url");
        Global.paypal_return_url = settings.Text("paypal_return_url");
        brand.email_subscription = settings.Text("email_subscription") == "true";
        if (settings.Nested("game_background_urls") is { Count: > 0 } backgrounds)
            ClientConfig.GameBackgroundURLs = backgrounds;
        if (settings.Text("google_consumable") is { Length: > 0 } chips)
            Global.ParseRestrictPackages(PaymentProvider.INAPP_GOOGLE, chips, true);
        if (settings.Text("google_subscription") is { Length: > 0 } subscriptions)
            Global.ParseRestrictPackages(PaymentProvider.INAPP_GOOGLE, subscriptions, false);
        if (settings.Nested("login_screen") is { } login)
            brand.LoginScreenSettings = new LoginScreenSettings(
                login["show_native_login"] is true, login["show_google_login"] is true, login["show_facebook_login"] is true);
    }

    private static bool IsOutdated(Record? newest)
    {
        if (newest?["build"] == null) return false;
        var local = ClientConfig.BuildNumber;
        if (local < 1)
        {
            Log.Plain("Auto-update: this build has no number");
            return false;
        }
        var remote = newest.Integer("build");
        if (local >= remote) return false;
        var seconds = newest.Number("timestamp");
        if (remote == null || double.IsNaN(seconds))
        {
            Log.Plain("Auto-update: There was an error while checking for new versions. Skipping check for now");
            return false;
        }
        var prompt = seconds + StoreDelay.TotalSeconds < CoreClock.NowMs / 1000;
        Log.Plain($"Auto-update: local build: {local} remote build: {remote} -- "
            + (prompt ? "Prompting update" : "Remote build too fresh, skipping prompt"));
        return prompt;
    }
}
