namespace client.diagnostics;

/// <summary>
/// Opens a named scene as soon as the lobby is there. At the built-in house it logs
/// the trial player in by itself.
/// </summary>
public sealed class SceneOpener(NamedScene scene) : Component
{
    private const string TrialName = "player", TrialPassword = "Player1";

    private static WindowID? Current => WindowManager.Instance.CurrentWindow?.ID;

    protected override void OnStarted() => Run(OpenInLobby());

    private Steps OpenInLobby()
    {
        yield return Wait.Until(() => LoadingScreen.instance is { isFinished: true });
        if (ClientConfig.Current.HasBuiltInHouse && !LoginController.IsLoggedIn)
            LoginController.Instance.Login(TrialName, TrialPassword);
        yield return Wait.Until(() => Current == WindowID.GameChooser);
        // The change of windows ends a frame later.
        yield return Wait.Frame;
        Node.Destroy();
        scene.Open();
    }
}
