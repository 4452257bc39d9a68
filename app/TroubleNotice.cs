using client.shell.texts;
using client.ui.start;
using client.ui.windows;
using house.accounts;

namespace app;

/// <summary>
/// Tells the player what is wrong with the built-in house's files, as soon as there
/// are texts and a window to do it in.
/// </summary>
public sealed class TroubleNotice(Trouble trouble) : Component
{
    protected override void OnStarted() => Run(Tell());

    private Steps Tell()
    {
        yield return Wait.Until(() => LoadingScreen.instance is { isFinished: true } && WindowManager.instance?.CurrentWindow != null);
        var key = trouble == Trouble.CannotSave ? "CANNOT_SAVE" : "ACCOUNTS_DAMAGED";
        WindowManager.Instance.MessageBox(Localized.Get("house", key, new LParams { ["folder"] = Files.Persistent.PathOf("house") }));
        Node.Destroy();
    }
}
