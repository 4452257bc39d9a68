/*
 * Leads a purchase from category to gift to recipients, and sends it. ResetPurchase starts afresh
 * when the window opens; SelectCategory fills the tiles, SelectGift keeps the choice, and
 * AskForRecipients turns to the players. The chosen gift and the ticked ids are the shared state,
 * and whatever changes them ends in UpdateTotal, which sets the price and decides which buttons
 * work. Buy then turns the ids into chairs.
 */
using core.api;
using core.models.players;
using core.state;

namespace client.shop.gifts;

// Choosing a gift from the catalogue, and who gets it.
public sealed partial class SendGiftWindow
{
    // Its gifts move, which no table can show.
    private const string HiddenCategory = "animated";

    private readonly List<string> selectedPlayers = [];
    private readonly List<(string Category, ListRow Row)> categoryObjects = [];
    private readonly List<(GiftObj Gift, GiftTile Tile)> stockItems = [];
    private GiftObj? selectedGift;

    // Ticked again whenever the recipients are asked for.
    private string? firstRecipient;

    /// <summary>
    /// Comparing counts is enough because Tick keeps an id from standing twice and RebuildPlayers
    /// drops those who have left. With nobody at the table 0 equals 0, so this is true.
    /// </summary>
    private bool AllSelected => selectedPlayers.Count == game.players.Count;

    /// <summary>
    /// A gift of 500 for three players costs 1500; without a gift or a recipient it is 0.
    /// </summary>
    private double TotalCost => (selectedGift?.price ?? 0) * selectedPlayers.Count;

    private void ResetPurchase()
    {
        // Moved out of the static field, so the next opening doesn't tick the same player, while
        // this one can do so again at each visit to the recipients.
        firstRecipient = PreSelectedUserId;
        PreSelectedUserId = null;
        ResetRecipients();
        RebuildCategories();
        OnBalance(null);
    }

    /// <summary>
    /// With animated, a, b the choice falls on a; with a alone it is a as well; with nothing but
    /// the hidden category it is the empty name.
    /// </summary>
    private void RebuildCategories()
    {
        CategoryListContent.DestroyChildren();
        categoryObjects.Clear();
        var categories = GameManager.getGiftCategories();
        foreach (var category in categories.Where(category => category != HiddenCategory))
        {
            var row = new ListRow().Built().Named("Category-" + category).Size(0, 56).OnClick(() => SelectCategory(category));
            row.Compose(Kit.Strong(Localized.Get("gifts", category.ToUpperInvariant()), 17).At(Edge.Left, 16));
            CategoryListContent.Holding(row);
            categoryObjects.Add((category, row));
        }
        // The second one, for the hidden one is sorted first; with fewer, whatever there is.
        SelectCategory(categories.Skip(1).Concat(categories).FirstOrDefault(category => category != HiddenCategory) ?? "");
    }

    private void SelectCategory(string category)
    {
        foreach (var (name, row) in categoryObjects) row.Chosen = name == category;
        GiftStockContent.DestroyChildren();
        stockItems.Clear();
        foreach (var gift in QuorraObj.GetArray<GiftObj>(GameManager.getGiftsByCategory(category) ?? []))
        {
            var tile = GiftTile.Add(GiftStockContent, gift.name, $"{gift.price.MoneyFormat(false)} ({gift.lifetime})", () => SelectGift(gift));
            if (gift.is_animated) tile.Image.SpriteName = "icons/gift";
            if (gift.for_subscribers) tile.Mark.Show().SpriteName = "badges/vip";
            stockItems.Add((gift, tile));
        }
        // The gift chosen before belonged to the tiles just destroyed; without this it could still
        // be bought unseen.
        SelectGift(null);
    }

    private void SelectGift(GiftObj? gift)
    {
        selectedGift = gift;
        foreach (var (offered, tile) in stockItems) tile.Chosen = offered == gift;
        UpdateTotal();
    }

    private void AskForRecipients()
    {
        ShowPanel(UserSelectPanel);
        ChosenGift.SpriteName = GiftTile.PictureOf(selectedGift?.name);
        // Ticks from an earlier visit are dropped here, so each visit starts with the first
        // recipient at most.
        ResetRecipients();
    }

    private void ResetRecipients()
    {
        selectedPlayers.Clear();
        if (!string.IsNullOrEmpty(firstRecipient)) selectedPlayers.Add(firstRecipient);
        RebuildPlayers();
    }

    private void RebuildPlayers()
    {
        PlayerListContent.DestroyChildren();
        // Must come before the total, or players who have left would still be paid for. It also
        // drops a first recipient who isn't at this table.
        selectedPlayers.RemoveAll(id => !game.playerExists(id));
        foreach (var player in game.players)
        {
            var id = player.id ?? "";
            var row = new RecipientRow().Built().Named("Recipient-" + player.chair);
            PlayerListContent.Holding(row);
            row.NameLabel.Text = player.name ?? "";
            row.NameLabel.FitInto(260, 18);
            row.Avatar.SetAvatarUrl(player.avatar_url ?? "");
            row.Avatar.SetOnlineState(false, false);
            // The handler is added only after the starting state is set, so filling the rows
            // doesn't run Tick.
            row.Toggle.SetSilently(row.Chosen = selectedPlayers.Contains(id));
            row.Toggle.Changed.Add(on => Tick(row, id, on));
        }
        UpdateTotal();
    }

    private void Tick(RecipientRow row, string id, bool on)
    {
        row.Chosen = on;
        // Removing first keeps the id single even if it is ticked twice; a second entry would
        // raise the cost.
        selectedPlayers.Remove(id);
        if (on) selectedPlayers.Add(id);
        UpdateTotal();
    }

    private void SelectAll()
    {
        // Read before the list is cleared, since the answer depends on it.
        var all = AllSelected;
        selectedPlayers.Clear();
        if (!all) selectedPlayers.AddRange(game.players.Select(player => player.id ?? ""));
        RebuildPlayers();
    }

    private void UpdateTotal()
    {
        TotalCostText.Text = Localized.Get("gifts", "TOTAL_COST", new LParams { ["money"] = TotalCost.MoneyFormat(false) });
        SendButton.Interactable = selectedGift != null;
        // A cost above 0 means a gift and at least one recipient, so a gift priced 0 can't be
        // sent. The whole balance may be spent: a cost of 1500 passes at 1500, not at 1499.
        UserSendButton.Interactable = TotalCost > 0 && TotalCost <= Player.self.balance;
        SelectAllButton.Text!.Text = Localized.Get("gifts", AllSelected ? "DESELECT_ALL" : "SELECT_ALL");
        GiftNote.Text = selectedGift == null
            ? Localized.Get("gifts", "PRICE_NOTE")
            : Localized.Get("gifts", "ROUNDS_TOTAL", new LParams { ["count"] = selectedGift.lifetime });
    }

    /// <summary>
    /// Needs a chosen gift, which the button's condition in UpdateTotal ensures. Chairs are looked
    /// up at the click and follow the table's order, not the order of ticking. The window goes back
    /// without waiting for the answer.
    /// </summary>
    private void Buy()
    {
        var chairs = game.players.Where(player => selectedPlayers.Contains(player.id ?? "")).Select(player => (object?)player.chair);
        Send(MethodName.BuyGift, [game.iname, selectedGift!.name, .. chairs]);
        WindowManager.Instance.Back();
    }
}
