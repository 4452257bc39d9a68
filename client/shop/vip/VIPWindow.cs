using core.models.players;

namespace client.shop.vip;

/// <summary>
/// A window for VIPs only. Derived ones call this activation first; it has closed the window for anybody
/// else, so they go on only while <see cref="Component.IsLive"/>.
/// </summary>
public abstract class VIPWindow : Window
{
    public override void OnActivated()
    {
        base.OnActivated();
        if (Player.self.subs_active) return;
        WindowManager.Instance.CloseWindow(ID);
        VIPRequestWindow.Show(ID);
    }
}
