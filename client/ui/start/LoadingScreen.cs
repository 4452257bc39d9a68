using System.Globalization;
using core.state;

namespace client.ui.start;

/// <summary>
/// Brings the game up: loads its parts, shows how far it is, and leads to the login or, with a remembered
/// one, straight into the lobby. It is no window; it covers the screen until it has faded.
/// </summary>
public sealed partial class LoadingScreen : Singleton<LoadingScreen>
{
    private const float PROGRESS_MIN = 0.14f, FadeTime = 1, HastySeconds = 3;

    // How much of the way the intro, the assets and the scenes are, in percent.
    private static readonly float[] percentages = [12.5f, 37.5f, 50];

    private StartupAction action;
    private Routine? loader, fading;
    private bool introLoaded, assetsLoaded, scenesLoaded;

    /// <summary>The screen has gone, and its window is there.</summary>
    public bool isFinished { get; private set; }

    public void StartLoader()
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        isFinished = false;
        MainLoadingScreenObject.Active = true;
        Localization.changeLanguage(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "hu" ? "hu_HU" : "en_US");
        Stop(loader);
        loader = Run(Load());
    }

    /// <summary>Begins again after an error; what was loaded stays.</summary>
    public void Retry()
    {
        HideError();
        ChipAnim.Container.Active = !scenesLoaded;
        StartLoader();
    }

    /// <summary>The first login after the start has worked.</summary>
    public void LoginSuccessful()
    {
        LoginController.Instance.firstLogin = false;
        FadeTo(StartupAction.GameChooser);
    }

    public void LoginFailed()
    {
        LoginController.Instance.firstLogin = false;
        ChipAnim.Container.Active = false;
        if (!isFinished) FadeTo(StartupAction.Login);
    }

    /// <summary>The login window is back in front, so nothing of this may cover it.</summary>
    public void OnLoginError()
    {
        ChipAnim.Container.Active = false;
        ErrorText.Show(false);
        FirstCamera.Active = false;
    }

    protected override void OnSingle() => StartLoader();

    // Every step of the start is noticed a frame later. A service that takes longer
    // than this isn't worth the haste.
    protected override void OnFrame()
    {
        if (loader is { IsRunning: true } && Clock.RealNow < HastySeconds) App.Current.Hurry();
    }

    private Steps Load()
    {
        ProgressPanel.Active = false;
        UpdatePrompt.Show(false);
        ForceUpdatePrompt.Show(false);
        ChipAnim.Begin();

        if (!introLoaded)
        {
            yield return Wait.For(WaitWithProgressBar(Scenes.Load("intro"), 0));
            ConnectionManager.Instance.ErrorText = ErrorText;
            introLoaded = true;
        }
        UpdateProgressBar(1, 0);

        yield return Wait.Until(() => AssetManager.Instance != null);
        if (!assetsLoaded)
        {
            AssetManager.Instance.Connect();
            while (!AssetManager.Instance.AssetsReady)
            {
                if (AssetManager.Instance.AssetDownloadInProgress)
                    UpdateProgressBar(AssetManager.Instance.AssetProgress, 1);
                yield return Wait.Frame;
            }
            assetsLoaded = true;
        }
        UpdateProgressBar(1, 1);

        if (!scenesLoaded)
        {
            var scenes = SceneLoader.Instance;
            scenes.Run(scenes.DownloadScenes());
            while (scenes.isLoading)
            {
                UpdateProgressBar(scenes.progress, 2);
                yield return Wait.Frame;
            }
            WindowManager.Instance.SetBackground(Background);
            scenesLoaded = true;
        }
        UpdateProgressBar(1, 2);
        SettingsApplier.Instance.SetLanguage(Settings.GetString("language", "user"));

        if (LoginController.Instance is { AutoLogin: true, Credentials.IsValid: true } login)
        {
            yield return Wait.Frame;
            yield return Wait.Until(() => WindowManager.Instance.GetWindow(WindowID.Login) != null);
            (WindowManager.Instance.GetWindow(WindowID.Login) as LoginWindow)?.JumpToLoginAnimation();
            login.firstLogin = true;
            login.Login();
        }
        else
        {
            HardwareCheck.CheckHardware(Device.ProcessorMegahertz, Device.MemoryMegabytes, 0);
            if (LoginController.Instance != null) LoginController.Instance.AutoLogin = false;
            FadeTo(StartupAction.Login);
        }
        ProgressPanel.Active = false;
    }

    private Steps WaitWithProgressBar(SceneLoad op, int idx)
    {
        while (!op.IsDone)
        {
            UpdateProgressBar(op.Progress, idx);
            yield return Wait.Frame;
        }
        UpdateProgressBar(1, idx);
    }

    private void UpdateProgressBar(float progress, int idx) =>
        SetProgress(percentages.Take(idx).Sum() + percentages[idx] * progress);

    // Never quite empty: a bar at 0 looks broken.
    private void SetProgress(float v)
    {
        ProgressPanel.Active = true;
        ProgressBar.Part = PROGRESS_MIN + (1 - PROGRESS_MIN) * v / 100;
        ProgressText.Text = MathF.Round(MathF.Max(v, 1)).ToString(CultureInfo.InvariantCulture) + "%";
    }

    private void FadeTo(StartupAction target)
    {
        action = target;
        if (fading is not { IsRunning: true }) fading = Run(FadeOut());
    }

    private Steps FadeOut()
    {
        WindowManager.Instance.SetBackground(Background);
        Run(ChipAnim.StopAndWait());
        for (var elapsed = 0f; elapsed < FadeTime; elapsed += Clock.Delta)
        {
            Fade(1 - elapsed / FadeTime);
            yield return Wait.Frame;
        }
        Fade(0);
        var window = action == StartupAction.GameChooser ? WindowID.GameChooser : WindowID.Login;
        if (WindowManager.Instance.CurrentWindow?.ID != window) WindowManager.Instance.ShowWindow(window);
        Lamps.Alpha = 0;
        for (var i = 0; i < 2; i++)
        {
            App.Current.Hurry();
            yield return Wait.Frame;
        }
        FirstCamera.Active = false;
        isFinished = true;
    }

    // The lamps hang in the login window, too, so on the way there they stay lit.
    private void Fade(float alpha)
    {
        Visuals.Alpha = alpha;
        Lamps.Alpha = action == StartupAction.Login ? 1 : alpha;
    }
}
