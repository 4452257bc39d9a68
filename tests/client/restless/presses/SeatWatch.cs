using client.games.multitable;
using client.games.poker;
using client.social.profile;
using client.ui.popups;
using core.models.casino;
using core.models.poker;
using core.state;
using core.state.alerts;
using tests.client.restless.witness;
using static tests.client.restless.Sight;

namespace tests.client.restless.presses;

/// <summary>Watches that nobody loses a seat with chips, or is made to sit out, without having pressed what says so or being told.</summary>
internal sealed class SeatWatch : IDisposable
{
    // In seconds. A wish to leave may wait for the end of the hand, the news for a connection, and a seat for its player.
    private const double LongestLeave = 150, ToTell = 60, LongestKept = 300;

    private static readonly string[] restButtons = ["SitOutButton", "WaitSitOutButton", "WaitBlindButton", "CancelWaitButton",
        "SitoutNextHandToggle"];

    private readonly Watchdog dog;
    private readonly Dictionary<string, double> leftAt = [], cameBackAt = [], restedAt = [];
    private readonly Dictionary<string, string> names = [];
    private readonly List<(double At, string? Name)> told = [];
    private readonly List<(double At, Done Seat)> lost = [];
    private double goneAt = double.NegativeInfinity, givenUpAt = double.NegativeInfinity;

    // The player has pressed what logs out, and was told that a place in a tournament is at stake.
    private double loggedOutAt = double.NegativeInfinity;
    private bool isWarned;

    // What the player wants to leave may have to be confirmed in a box.
    private string[] leaving = [];

    // Whether the tournaments' tables that the player has closed are out of sight by now.
    private readonly Dictionary<string, bool> closed = [];

    // Since when the player has had a seat at a table that isn't open.
    private Dictionary<string, double> unseen = [];

    public SeatWatch(Watchdog dog, Stakes stakes)
    {
        this.dog = dog;
        stakes.Asked += OnAsked;
        Callback.subscribe(typeof(Alert), AlertCallbacks.ALERT, OnAlert);
    }

    // A table that never answered is given up with a message that doesn't name it, and the house keeps the seat for a while.
    private static bool IsGivingUp =>
        Manager.HasPopup && Scenes.All<Label>().Any(label => label.Text == Localized.Get("errors", "REQUEST_PROCESS_ERROR"));

    public void Dispose() => Callback.unsubscribe(typeof(Alert), AlertCallbacks.ALERT, OnAlert);

    /// <summary>The player has asked to leave the table or to sit out, which gives a running hand up.</summary>
    public bool MayFold(string table) => HasLeft(table, dog.Now) || IsGivingUp
        || dog.Now - restedAt.GetValueOrDefault(table, double.NegativeInfinity) < LongestLeave;

    /// <summary>All games are left, though nothing was pressed.</summary>
    public void LeaveAll()
    {
        goneAt = dog.Now;
        foreach (var table in GameManager.open_games.Where(game => game is TexasHoldem { is_tournament: true })) closed[table.iname!] = false;
    }

    public void OnPress(Node target)
    {
        if (Manager.CurrentWindow is ProfileWindow profile && target == profile.ButtonLogout.Node) (loggedOutAt, isWarned) = (dog.Now, false);
        else if (target.Above<PopupPanels>() == null) loggedOutAt = double.NegativeInfinity;
        if (LeftBy(target).ToArray() is { Length: > 0 } tables) leaving = tables;
        else if (TextOf(target) != Localized.Get("menu", "BTN_LEAVE")) leaving = [];
        foreach (var table in leaving)
        {
            leftAt[table] = dog.Now;
            if (target.Name != "LeaveChairButton" && GameManager.getGameCoreByIname(table) is TexasHoldem { is_tournament: true }) closed[table] = false;
        }
        if (Current == WindowID.PokerGame && restButtons.Contains(target.Name)) restedAt[PokerGameWindow.game.iname!] = dog.Now;
    }

    /// <summary>The player has lost a seat, which is judged when there was time to tell it, or has been let go from everywhere.</summary>
    public bool Hear(Done done)
    {
        if (done.Deed == Deed.Goes)
        {
            goneAt = dog.Now;
            if (done.Place != "" && !isWarned && dog.Now - loggedOutAt < ToTell) dog.Fault($"Logged out without a word of the place in {done.Place}");
            loggedOutAt = double.NegativeInfinity;
        }
        // At roulette any chair is as good, and the chips go back.
        else if (done.Chips > 0 && GameManager.getGameCoreByIname(done.Place) is not Roulette) lost.Add((dog.Now, done));
        return true;
    }

    /// <param name="seats">The tables at which the player has a seat that must be seen.</param>
    public void Judge(List<string> seats)
    {
        foreach (var game in GameManager.open_games)
            if (OwnNameOf(game.name) is { } name) names[game.iname!] = name;
        isWarned |= Seen<PopupPanel>().Any(box => box.Message.Text.Contains(Localized.Get("menu", "LEAVE_TOURNAMENT").Split('\n')[1]));
        FollowComebacks();
        FollowSeats(seats);
        // Whoever has to log in anew isn't told.
        if (!LoginController.IsLoggedIn) lost.Clear();
        if (IsGivingUp) givenUpAt = dog.Now;
        foreach (var (at, seat) in lost.FindAll(place => dog.Now - place.At > ToTell))
        {
            lost.Remove((at, seat));
            if (!HasLeft(seat.Place, at) && at - givenUpAt > LongestKept && !told.Exists(news => news.At >= at - 1 && news.Name == names.GetValueOrDefault(seat.Place)))
                dog.Fault($"Lost without a word: the seat at {seat.Place} with {seat.Chips}, at {at:0} s");
        }
    }

    // A place that was paid is played out in sight, unless the player has closed the table, from which the tournament may lead to another one.
    private void FollowSeats(List<string> tables)
    {
        var isHere = LoginController.IsLoggedIn && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;
        unseen = tables.Where(table => isHere && GameManager.getGameCoreByIname(table) == null
            && !closed.Keys.Any(other => TournamentOf(other) == TournamentOf(table)))
            .ToDictionary(table => table, table => unseen.GetValueOrDefault(table, dog.Now));
        // Whoever isn't let in again reads so, though not where.
        foreach (var (table, since) in unseen)
            if (dog.Now - since > ToTell && !told.Exists(news => news.Name == null && news.At >= since - 1))
                dog.Fault($"Played without the player: {table}, since {since:0} s");
    }

    private static string TournamentOf(string table) => table[..Math.Max(0, table.LastIndexOf('/'))];

    // A table is left when the hand is over. Whoever opens it again before that wants to stay, but for a click that was still meant for its tile.
    private void FollowComebacks()
    {
        foreach (var (table, isGone) in closed)
        {
            var isInFront = GameManager.getGameCoreByIname(table) is { quit_requested: false } game && MultiTable.Instance.IsInFront(game);
            closed[table] = !isInFront;
            if (!isInFront || !isGone) continue;
            closed.Remove(table);
            cameBackAt[table] = dog.Now;
        }
    }

    private bool HasLeft(string table, double at)
    {
        var left = leftAt.GetValueOrDefault(table, double.NegativeInfinity);
        var hasComeBack = cameBackAt.TryGetValue(table, out var back) && left < back && back < at;
        return at - Math.Max(goneAt, hasComeBack ? double.NegativeInfinity : left) < LongestLeave;
    }

    // The games that a pressed control says to leave.
    private static IEnumerable<string> LeftBy(Node target)
    {
        if (Current == WindowID.MultiTable && target.Name == "CloseButton")
            return MultiTable.Instance.GetGameEntries().Where(tile => IsBelow(target, tile.Display)).Select(tile => tile.Game.iname!);
        var isLogout = Manager.CurrentWindow is ProfileWindow profile && target == profile.ButtonLogout.Node;
        var isWayOut = target.Name == "LeaveChairButton"
            || new[] { "QUIT_GAME", "QUIT_TABLE" }.Any(way => TextOf(target) == Localized.Get("menu", way));
        return GameManager.open_games.Where(game => isLogout || isWayOut && MultiTable.Instance.IsInFront(game)).Select(game => game.iname!);
    }

    private static bool IsBelow(Node? node, Node parent) => node != null && (node == parent || IsBelow(node.Parent, parent));

    // What stands before it depends on the language.
    private static string? OwnNameOf(string? name) => name?.Split(' ')[^1];

    private void OnAsked(string deed)
    {
        if (deed.Split(" at ") is not [var asked, var table] || GameManager.getGameCoreByIname(table) is not TexasHoldem { self_chips: > 0 }) return;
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
        if (alert["id"] is AlertID.HOLDEM_SEAT_LOST or AlertID.HOLDEM_SENT_AWAY or AlertID.HOLDEM_CHOOSE_GAME_REJ)
            told.Add((dog.Now, OwnNameOf(alert.Nested("text_values")?.Text("name"))));
    }
}
