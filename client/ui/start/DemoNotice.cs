using core.models.players;

namespace client.ui.start;

/// <summary>A brand that is only a trial says so after every login, and offers the way to the full game.</summary>
public sealed class DemoNotice : Component
{
    private readonly Subscriptions subscriptions = new();

    public void OnLoggedIn(Message message) => WindowManager.Instance.MessageDemo();

    public static void OpenURL() => OpenAddress.Open(ClientConfig.Current.DemoPopupURL);

    protected override void OnCreated()
    {
        if (ClientConfig.clientData is { DemoPopupURL.Length: > 0 })
            subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLoggedIn);
    }
}
