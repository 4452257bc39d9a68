using core.api;
using core.models;
using core.models.players;

namespace client.shop.gifts;

/// <summary>Gifts at a poker table: buying them for those who sit there, and looking after the own ones.</summary>
public sealed partial class SendGiftWindow : Window
{
    private const int BuyTab = 0, MyGiftsTab = 1;

    /// <summary>The table; set it before the window is shown.</summary>
    public static GameCore game = null!;

    /// <summary>Opens the window on the own gifts, this one time.</summary>
    public static bool ShowMyGifts;

    /// <summary>Somebody who is ticked from the start, this one time.</summary>
    public static string? PreSelectedUserId;

    private readonly Subscriptions subscriptions = new();

    /// <summary>Opens the window for a table.</summary>
    public static void Show(GameCore table, bool myGifts = false)
    {
        game = table;
        ShowMyGifts = myGifts;
        PreSelectedUserId = null;
        WindowManager.Instance.ShowWindow(WindowID.SendGift);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        OnBalance(null);
        RebuildPlayers();
        RebuildMyGifts();
        subscriptions.Add(game, GameCoreCallbacks.CHAIR_CHOSEN, OnChairChosen);
        subscriptions.Add(game, GameCoreCallbacks.CHAIR_LEFT, OnChairLeft);
        subscriptions.Add(game, GameCoreCallbacks.GAME_STATE, OnGameState);
        subscriptions.Add(game, GameCoreCallbacks.SET_GIFT, OnGiftAtTable);
        subscriptions.Add(game, GameCoreCallbacks.BUY_GIFT, OnGiftAtTable);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalance);
        subscriptions.Add(PlayerCallbacks.SELF_DELETE_GIFT, OnMyGiftsChanged);
        subscriptions.Add(PlayerCallbacks.SELF_SET_GIFT, OnMyGiftsChanged);
    }

    public override void OnOpened()
    {
        ResetPurchase();
        var tab = ShowMyGifts ? MyGiftsTab : BuyTab;
        ShowMyGifts = false;
        OnTabChanged(tab);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public void OnTabChanged(int idx)
    {
        Tabs.ResetAndSelect(idx);
        ShowPanel(TabViews[idx]);
        if (idx == BuyTab) return;
        selectedMyGift = null;
        RebuildMyGifts();
        AutoShowGiftsToggle.SetSilently(Player.self.gift_auto_show);
    }

    public void OnChairChosen(Message message) => RebuildPlayers();

    public void OnChairLeft(Message message)
    {
        if (game.self_sitting_here) RebuildPlayers();
        else WindowManager.Instance.CloseWindow(ID);
    }

    /// <summary>A lost connection has returned, and with it whoever sits here and the own gifts, as they are by now.</summary>
    public void OnGameState(Message message)
    {
        OnChairLeft(message);
        OnMyGiftsChanged(message);
    }

    public void OnBalance(Message? message)
    {
        BalanceText.Text = Player.self.balance.MoneyFormat(false);
        UpdateTotal();
    }

    public void OnGiftAtTable(Message message)
    {
        if ((message.data as Record)?["gift"] is Gift gift && gift.to_chair == game.self_chair) OnMyGiftsChanged(message);
    }

    public void OnMyGiftsChanged(Message message)
    {
        if (game.self_sitting_here) RebuildMyGifts();
    }

    private static void Send(MethodName method, params object?[] parameters) =>
        Requests.Ask(method, parameters, "gifts");

    private void ShowPanel(Node shown)
    {
        foreach (var panel in (Node[])[.. TabViews, UserSelectPanel]) panel.Show(panel == shown);
        Title.Key("gifts", shown == UserSelectPanel ? "PLAYERS_TITLE" : "TITLE");
        Tabs.Show(shown != UserSelectPanel);
    }
}
