using client.shop.chips;
using core.state;

namespace client.shop.purchases;

// A tab for each way to pay, where there is more than one.
public abstract partial class PackageShopWindow
{
    private const float TopWithTabs = 176, TopWithoutTabs = 100, CardsTop = 164, CardsBottom = 74, RibbonRoom = 12;

    public TabSimple ProviderTabs = null!;

    private string[] providers = [];
    private bool tabsReady;

    private int SelectedTab => Math.Max(0, Array.FindLastIndex(providers, name => name.Equals(Provider, StringComparison.OrdinalIgnoreCase)));

    public void SetupProviderTabs()
    {
        tabsReady = true;
        providers = [.. Global.available_payment_providers.Select(provider => provider.getTag())];
        if (providers.Length > 1)
        {
            foreach (var provider in providers)
            {
                var tab = new TabButton().Built().Named("TabButton(Clone) " + provider);
                tab.Text.Text = provider;
                ProviderTabs.Compose(tab);
            }
            ProviderTabs.OnTabSelect.Add(SelectProvider);
        }
        UpdateProviderTab();
    }

    public void UpdateProviderTab()
    {
        if (providers.Length <= 1)
        {
            NoProviderTabs();
            return;
        }
        ProviderTabs.Show().ResetAndSelect(SelectedTab);
        PlaceList(TopWithTabs, 0);
    }

    public void NoProviderTabs()
    {
        ProviderTabs.Show(false);
        PlaceList(TopWithoutTabs, ShowFooter());
    }

    protected override void OnResized()
    {
        if (tabsReady) UpdateProviderTab();
    }

    /// <summary>Room below the list that the shop wants for itself while there are no tabs.</summary>
    protected virtual float ShowFooter() => 0;

    private void SelectProvider(int tab)
    {
        BuyChipsWindow.SelectedPaymentProvider = providers[tab];
        StartDataRequest();
    }

    private void PlaceList(float top, float bottom)
    {
        MainScrollView.Stretch(0, top, 0, bottom);
        // On a taller screen the cards keep their height, and stand in the middle.
        var spare = (Screen.Units.Y - Screen.UnitsHigh) / 2;
        // On the narrowest, the margin gives way so that four cards just fit.
        var side = Math.Min(24, (Screen.Units.X - 4 * PackageCard.Width) / 2);
        ListParent.Pad(side, spare + Math.Max(RibbonRoom, CardsTop - top), side, spare + Math.Max(2 * RibbonRoom, CardsBottom - bottom));
        // A few cards stand in the middle, too.
        LayoutElement.Of(ListParent).MinWidth = Screen.Units.X;
    }
}
