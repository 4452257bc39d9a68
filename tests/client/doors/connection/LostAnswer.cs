using System.Text.RegularExpressions;
using client.ui.notices;
using core.models.players;
using core.state;

namespace tests.client.doors.connection;

/// <summary>A click whose answer is lost, because the connection breaks at that moment.</summary>
internal static partial class LostAnswer
{
    // A window that waits for an answer by itself gives up by then.
    private const double SecondsToReturn = 11;

    // Another round, turn or video begins with the same click.
    private static readonly string[] nextRounds = ["SLOT_", "BET", "PLINTH_AD_VIEW"];

    private static readonly Lazy<List<string>> failures = new(() => TextsOf(FailureKey())), doubts = new(() => TextsOf(DoubtKey()));

    /// <summary>Does something that asks the house for a deed, and has its answer lost, or the request itself.</summary>
    /// <param name="isMeant">Picks the deed; otherwise it is the first.</param>
    /// <returns>The deed; null when nothing was asked for, and nothing is lost.</returns>
    public static string? Lose(HeadlessGame client, Action act, bool requestToo = false, Func<string, bool>? isMeant = null) =>
        Deeds.Catch(client, act, wire =>
        {
            wire.IsDead = requestToo;
            wire.LosesAnswers = true;
        }, isMeant);

    /// <summary>The connection breaks and comes back, while the house stands still.</summary>
    /// <returns>What the player was told meanwhile.</returns>
    public static HashSet<string> Return(HeadlessGame client)
    {
        var told = new HashSet<string>();
        client.Wire!.Cut();
        client.Wire.IsDead = client.Wire.LosesAnswers = false;
        for (var seconds = 0.0; seconds < SecondsToReturn; seconds += 0.5)
        {
            client.Look(0.5);
            Node[] places = [WindowManager.Instance.Popups.Node, NotificationManager.Instance.NotificationObject.Node];
            told.UnionWith(places.SelectMany(place => place.AllBelow<Label>()).Where(label => label.IsLive).Select(label => label.Text));
        }
        PutMessagesAway(client);
        return told;
    }

    /// <summary>Several may wait behind each other.</summary>
    public static void PutMessagesAway(HeadlessGame client)
    {
        for (var i = 0; i < 5; i++)
        {
            WindowManager.Instance.HideMessages();
            client.Look(0.25);
        }
    }

    /// <summary>Clicks, and has the answer lost. Then clicks once more if the control still means the same.</summary>
    /// <param name="press">Clicks on the control.</param>
    /// <param name="find">Finds it again after the way back.</param>
    /// <param name="isAskedAgain">The second click has asked the house for something, too.</param>
    /// <returns>What is wrong then, in words; null when the house isn't asked for anything.</returns>
    public static List<string>? FaultsOf(HeadlessGame client, Node control, Action<Node> press, Func<Node?> find, out bool isAskedAgain)
    {
        isAskedAgain = false;
        var meaning = DoubleClick.Meaning(control);
        var before = Notices();
        client.House.Do("log on");
        var written = client.HouseOutput.GetStringBuilder().Length;
        var deed = Lose(client, () => press(control));
        client.House.Do("log off");
        if (deed == null) return null;
        var refusal = Deeds.RequestOf(deed)?.msg_rej;
        var isDone = refusal == null || !client.HouseOutput.ToString()[written..].Contains(refusal);

        var told = Return(client);
        var faults = FaultsInBooks(client).ToList();
        if (!isDone) return faults;
        // One from before the click may have waited until the player's turn was over.
        var all = Notices();
        told.RemoveWhere(text => before.Contains(text) && all.Count(text.Equals) == before.Count(text.Equals));
        // Whoever would bring chips to a machine and has none is told so, and sits out or leaves.
        if (deed.StartsWith("SIT_OUT") || deed.StartsWith("LEAVE_CHAIR")) told.RemoveWhere(text => text.StartsWith(Localized.Get("alert", "CHOOSE_GAME_REJ_BALANCE")));
        faults.AddRange(told.Where(TellsOfFailure).Select(text => $"{deed} is done, but \"{text}\""));
        if (nextRounds.Any(deed.StartsWith) || find() is not { } again || DoubleClick.Meaning(again) != meaning) return faults;
        using var deeds = new Deeds();
        press(again);
        client.Look(0.5);
        isAskedAgain = deeds.All.Count > 0;
        // Whoever was told to look first has looked.
        if (deeds.All.Contains(deed) && Deeds.AddsUp(deed) && !told.Any(IsInDoubt)) faults.Add($"the next click asks again for {deed}");
        return faults;
    }

    /// <summary>Chips, points and games of which the house knows something else.</summary>
    public static IEnumerable<string> FaultsInBooks(HeadlessGame client)
    {
        // At the login window the game knows how things stood, and not what has come since.
        if (!LoginController.IsLoggedIn) yield break;
        var known = Books(Player.self.balance, Player.self.xp, GameManager.open_games.Select(game => game.iname));
        var real = client.House.Ask(casino => casino.Accounts.ById(Player.self.id!) is { } player
            ? Books((double)player.Balance, player.Points, casino.GamesOf(player)?.Select(game => game.Instance) ?? []) : "");
        if (known != real) yield return $"the house knows of {real}, the game of {known}";
    }

    private static List<string> Notices() => [.. NotificationManager.Instance.GetAllNotifications().Select(notice => notice.Text)];

    // The house reckons in decimals, whose nothing may be negative.
    private static string Books(double chips, long points, IEnumerable<string?> games) =>
        $"{Values.Text(chips + 0)} chips, {points} points and [{string.Join(' ', games.Order())}]";

    private static bool TellsOfFailure(string text) => failures.Value.Exists(text.StartsWith) && !IsInDoubt(text);

    private static bool IsInDoubt(string text) => doubts.Value.Exists(text.StartsWith);

    // Each up to its first value.
    private static List<string> TextsOf(Regex keys) =>
        [.. Record.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "brand", "locales.json"))).List("rows")
            .Select(row => ((IReadOnlyList<object?>)row!).Select(Values.Text).ToArray()).Where(row => keys.IsMatch($"{row[1]}_{row[2]}"))
            .Select(row => row[3]!.Split("%(")[0]).Where(text => text.Length > 10)];

    [GeneratedRegex("REJ|FAIL|ERROR", RegexOptions.IgnoreCase)]
    private static partial Regex FailureKey();

    [GeneratedRegex("UNCERTAIN|UNANSWERED")]
    private static partial Regex DoubtKey();
}
