using core.models.poker;

namespace client.lobby.tables;

/// <summary>
/// Narrows the lobby's list. Every choice counts at once, and the window tells how many tables are left.
/// </summary>
public sealed class PokerFilterWindow : Window
{
    private const string All = "All";

    private static readonly string[] sizes = ["10", "6", "4", "2"];

    public Toggle HideEmptyField = null!, HideFullField = null!, StatLimitOnlyField = null!, FastOnlyField = null!, NormalOnlyField = null!;
    public Dropdown StakesField = null!, SeatsField = null!, TableAccessField = null!;
    public CountedLine TablesMatched = new();

    /// <summary>
    /// Leads back to the tables that are left. It fills the strip with their number,
    /// and is seen under the pointer.
    /// </summary>
    public Button ShowTablesButton = null!;

    // The choices live in the lobby.
    private static PokerLobbyWindow Lobby => PokerLobbyWindow.Instance;

    public override void OnActivated()
    {
        base.OnActivated();
        Offer(StakesField, TexasHoldem.getAvailableStakes().Select(stakes => new TaggedOptionData(stakes, stakes)), Lobby.filter_stakes);
        Offer(SeatsField, sizes.Select(size => new TaggedOptionData(size, size)), Lobby.filter_seats);
        Offer(TableAccessField, Enum.GetNames<PrivacyType>().Select(level => new TaggedOptionData(Localized.Get("lobby", level), level)),
            Lobby.filter_access?.ToUpperInvariant());
        HideEmptyField.SetSilently(Lobby.filter_hide_empty);
        HideFullField.SetSilently(Lobby.filter_hide_full);
        StatLimitOnlyField.SetSilently(Lobby.filter_statlimit);
        FastOnlyField.SetSilently(Lobby.filter_fast_only);
        NormalOnlyField.SetSilently(Lobby.filter_normal_only);
        UpdateTablesMatched();
    }

    /// <summary>Counts what the lobby's list would show.</summary>
    public void UpdateTablesMatched()
    {
        PokerLobbyWindow.ApplyFilters();
        var count = TexasHoldem.list.getItems().Count;
        TablesMatched.Put(count < 1
            ? Localized.Get("lobby", "TABLES_MATCHED_NONE")
            : Localized.Get("lobby", "TABLES_MATCHED", new LParams { ["count"] = count }));
    }

    protected override void Build()
    {
        ID = WindowID.PokerFilter;
        (HeaderSettings.Icon, HeaderSettings.IsMenuButtonVisible) = ("icons/filter", true);
        var choices = Column(22,
            Choice("FILTER_STAKES", StakesField = Dropdown()),
            Choice("FILTER_SEATS", SeatsField = Dropdown()),
            Choice("FILTER_ACCESS", TableAccessField = Dropdown())).Align(Edge.TopLeft).Size(316, 0).At(Edge.TopLeft, 0, 11);
        var switches = Column(0,
            Switch("FILTER_HIDE_EMPTY", HideEmptyField = Toggle()), Kit.Rule(),
            Switch("FILTER_HIDE_FULL", HideFullField = Toggle()), Kit.Rule(),
            Switch("FILTER_STATLIMIT", StatLimitOnlyField = Toggle()), Kit.Rule(),
            Switch("FILTER_FAST", FastOnlyField = Toggle()), Kit.Rule(),
            Switch("FILTER_NORMAL", NormalOnlyField = Toggle())).Fill().Size(372, 0).At(Edge.TopRight, 0, 18);
        ShowTablesButton = Kit.FlatButton("", WindowManager.Instance.Back).Stretch();
        Compose(Kit.Sheet(Kit.Title("", 46).Key("lobby", "FILTER_TITLE"),
            Box(choices, switches, Kit.Well(ShowTablesButton, TablesMatched.Loose()).Size(744, 64).At(Edge.Bottom))));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        StakesField.Changed.Add(_ => Choose(() => Lobby.filter_stakes = Chosen(StakesField)));
        SeatsField.Changed.Add(_ => Choose(() => Lobby.filter_seats = Chosen(SeatsField)));
        TableAccessField.Changed.Add(_ => Choose(() => Lobby.filter_access = Chosen(TableAccessField)));
        HideEmptyField.Changed.Add(on => Choose(() => Lobby.filter_hide_empty = on));
        HideFullField.Changed.Add(on => Choose(() => Lobby.filter_hide_full = on));
        StatLimitOnlyField.Changed.Add(on => Choose(() => Lobby.filter_statlimit = on));
        // No table is fast and of normal speed.
        FastOnlyField.Changed.Add(on => Choose(() =>
        {
            if (on) NormalOnlyField.IsOn = false;
            Lobby.filter_fast_only = on;
        }));
        NormalOnlyField.Changed.Add(on => Choose(() =>
        {
            if (on) FastOnlyField.IsOn = false;
            Lobby.filter_normal_only = on;
        }));
    }

    private void Choose(Action set)
    {
        set();
        UpdateTablesMatched();
    }

    private static string? Chosen(Dropdown field) =>
        field.Chosen is TaggedOptionData { Tag: not All and var tag } ? tag : null;

    private static void Offer(Dropdown field, IEnumerable<TaggedOptionData> options, string? chosen)
    {
        TaggedOptionData[] all = [new(Localized.Get("lobby", "ALL"), All), .. options];
        field.Options = all;
        field.SetSilently(Math.Max(0, Array.FindIndex(all, option => option.Tag == chosen)));
    }

    private static Node Choice(string key, Dropdown field) =>
        Kit.Captioned(Kit.Note("").Key("lobby", key), field.Size(316, 50));

    private static Node Switch(string key, Toggle field) =>
        Kit.SwitchLine(Kit.Line("", 17).Key("lobby", key), field).Size(372, 57);
}
