using client.games.multitable;
using client.games.poker;
using client.social.profile;
using core.models.poker;
using core.state;
using core.state.alerts;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>Watches that nobody loses a seat with chips, or is made to sit out, without having pressed what says so or being told.</summary>
internal sealed class Farewells : IDisposable
{
    // In seconds. A wish to leave may wait for the end of the hand, and the news for a connection.
    private const double LongestLeave = 150, ToTell = 60;

    private static readonly string[] restButtons = ["SitOutButton", "WaitSitOutButton", "WaitBlindButton", "CancelWaitButton", "SitoutNextHandToggle"];

    private readonly Watchdog dog;
    private readonly Dictionary<string, double> leftAt = [], restedAt = [];
    private readonly Dictionary<string, string> names = [];
    private readonly List<(double At, string? Name)> told = [];
    private readonly List<(double At, Done Seat)> lost = [];
    private double goneAt = double.NegativeInfinity;

    public Farewells(Watchdog dog, Stakes stakes)
    {
        this.dog = dog;
        stakes.Asked += OnAsked;
        Callback.subscribe(typeof(Alert), AlertCallbacks.ALERT, OnAlert);
    }

    public void Dispose() => Callback.unsubscribe(typeof(Alert), AlertCallbacks.ALERT, OnAlert);

    /// <summary>The player has asked to leave the table or to sit out, which gives a running hand up.</summary>
    public bool MayFold(string table) => HasLeft(table, dog.Now) || dog.Now - restedAt.GetValueOrDefault(table, double.NegativeInfinity) < LongestLeave;

    public void Press(Node target)
    {
        foreach (var table in LeftBy(target)) leftAt[table] = dog.Now;
        if (Current == WindowID.PokerGame && restButtons.Contains(target.Name)) restedAt[PokerGameWindow.game.iname!] = dog.Now;
    }

    /// <summary>The house has let the player go from everywhere.</summary>
    public void Go() => goneAt = dog.Now;

    public void Lose(Done seat)
    {
        if (seat.Chips > 0) lost.Add((dog.Now, seat));
    }

    public void Judge()
    {
        foreach (var game in GameManager.open_games)
            if (OwnNameOf(game.name) is { } name) names[game.iname!] = name;
        // Whoever has to log in anew isn't told, and a table that never answered is given up with another message.
        if (!LoginController.IsLoggedIn || lost.Count > 0 && Manager.HasPopup
            && Scenes.All<Label>().Any(label => label.Text == Localized.Get("errors", "REQUEST_PROCESS_ERROR"))) lost.Clear();
        foreach (var (at, seat) in lost.FindAll(place => dog.Now - place.At > ToTell))
        {
            lost.Remove((at, seat));
            if (!HasLeft(seat.Table, at) && !told.Exists(news => news.At >= at - 1 && news.Name == names.GetValueOrDefault(seat.Table)))
                dog.Fault($"Lost without a word: the seat at {seat.Table} with {seat.Chips}, at {at:0} s");
        }
    }

    private bool HasLeft(string table, double at) => at - Math.Max(goneAt, leftAt.GetValueOrDefault(table, double.NegativeInfinity)) < LongestLeave;

    // The games that a pressed control says to leave.
    private static IEnumerable<string> LeftBy(Node target)
    {
        var says = TextOf(target);
        var open = GameManager.open_games.Select(game => game.iname!);
        if (Manager.CurrentWindow is ProfileWindow profile && target == profile.ButtonLogout.Node || says == Localized.Get("menu", "BTN_LEAVE")) return open;
        if (Current == WindowID.MultiTable)
            return MultiTable.Instance.GetGameEntries().Where(tile => IsBelow(target, tile.Display)).Select(tile => tile.Game.iname!);
        var isWayOut = target.Name == "LeaveChairButton" || says == Localized.Get("menu", "QUIT_GAME") || says == Localized.Get("menu", "QUIT_TABLE");
        return GameManager.open_games.Where(game => isWayOut && MultiTable.Instance.IsInFront(game)).Select(game => game.iname!);
    }

    private static bool IsBelow(Node? node, Node parent) => node != null && (node == parent || IsBelow(node.Parent, parent));

    // What stands before it depends on the language.
    private static string? OwnNameOf(string? name) => name?.Split(' ')[^1];

    private void OnAsked(string deed)
    {
        if (deed.Split(" at ") is not [var asked, var table]
            || GameManager.getGameCoreByIname(table) is not TexasHoldem { is_tournament: false, self_chips: > 0 }) return;
        var isAllowed = asked switch
        {
            "LEAVE_CHAIR" or "QUIT_GAME" => HasLeft(table, dog.Now),
            "SIT_OUT" or "SIT_OUT_NEXT_ROUND|Y" => MayFold(table),
            _ => !asked.EndsWith("BLIND_A|N") || MayFold(table),
        };
        if (!isAllowed) dog.Fault($"Not pressed: asks for {asked} at {table}");
    }

    private void OnAlert(Message message)
    {
        var alert = (Record)message.data!;
        if (alert["id"] is AlertID.HOLDEM_SEAT_LOST or AlertID.HOLDEM_SENT_AWAY) told.Add((dog.Now, OwnNameOf(alert.Nested("text_values")?.Text("name"))));
    }
}
