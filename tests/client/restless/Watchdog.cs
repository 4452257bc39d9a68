using System.Text.RegularExpressions;

namespace tests.client.restless;

/// <summary>Lets the time pass, and notes all that must never happen, each with what led to it.</summary>
internal sealed partial class Watchdog(HeadlessGame game)
{
    public const double Patience = 60;

    private const int TrailLength = 400;

    private readonly DateTimeOffset start = game.Clock.GetUtcNow();
    private readonly Queue<string> trail = new();
    private readonly HashSet<string> known = [];
    private Dictionary<string, double> stalledSince = [];
    private double lookedAt;

    /// <summary>Seconds of game time.</summary>
    public double Now => (game.Clock.GetUtcNow() - start).TotalSeconds;

    /// <summary>The player is there, and whatever the two say to each other arrives at once.</summary>
    public bool IsCalm => LoginController.IsLoggedIn && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle
        && game.Wire is { IsDead: false, LosesAnswers: false, IsJammed: false, HoldsRequests: false, IsSlow: false };

    /// <summary>How often the desktop was asked for its browser, its mail program or a file.</summary>
    public int OpenedOutside { get; set; }

    public List<string> Faults { get; } = [];

    /// <summary>Told each line of the trail.</summary>
    public event Action<string>? Noted;

    /// <summary>Told whenever some time has passed.</summary>
    public event Action? Passed;

    public void Pass(double seconds)
    {
        for (; seconds > 0; seconds -= 0.25)
        {
            game.Pass(Math.Min(seconds, 0.25));
            Passed?.Invoke();
            if (Now - lookedAt >= 2) Look();
        }
    }

    /// <summary>Writes down what the player does, in its place among the lines of game and house.</summary>
    public void Note(string deed)
    {
        ReadLogs();
        Remember($"* {Now:0.0} s, in {Sight.Current}: {deed}");
    }

    public void Fault(string what)
    {
        if (!known.Add(Numbers().Replace(what, ""))) return;
        var fault = $"FAULT at {Now:0} s in {Sight.Current}: {what}";
        Faults.Add($"{fault}\n    {string.Join("\n    ", trail)}");
        Noted?.Invoke(fault);
    }

    public void Look()
    {
        lookedAt = Now;
        ReadLogs();
        stalledSince = Stalls.InSight().Concat(Stalls.BehindTheScreen(game)).Distinct()
            .ToDictionary(stall => stall, stall => stalledSince.GetValueOrDefault(stall, Now));
        foreach (var (stall, since) in stalledSince)
            if (Now - since >= Patience) Fault($"For a minute, since {since:0} s: {stall}");
        if (Stalls.IsPastTheLogin) Fault($"{Sight.Current} has been reached without a login");
        if (!game.House.Ask(casino => casino.Ledger.AddsUp)) Fault("The ledger does not add up");
    }

    // Both logs are emptied, or they would be what grows.
    private void ReadLogs()
    {
        string[] lines;
        lock (game.Lines)
        {
            lines = [.. game.Lines];
            game.Lines.Clear();
        }
        var written = game.House.Ask(_ =>
        {
            var text = game.HouseOutput.ToString();
            game.HouseOutput.GetStringBuilder().Clear();
            return text;
        });
        if (HouseFailure().IsMatch(written)) Fault("The house failed: " + written);
        foreach (var line in written.Split('\n').Where(line => line.StartsWith("On a whim") || line.Contains("Nobody answers")))
            Remember("house: " + line);
        foreach (var line in lines)
        {
            if (IsFault(line)) Fault(line);
            Remember(line.Split('\n')[0]);
        }
    }

    private void Remember(string line)
    {
        Noted?.Invoke(line);
        trail.Enqueue(line);
        if (trail.Count > TrailLength) trail.Dequeue();
    }

    private static bool IsFault(string line) =>
        line.StartsWith("Exception") || line.StartsWith("Assertion") || line.StartsWith("Error: ") && !Expected().IsMatch(line);

    // What the game rightly logs when the connection breaks or a request comes to nothing.
    [GeneratedRegex(@"^Error: (Unintentional disconnect|Server disconnect|Reconnect (failed|timed out)|Last message arrived|\[Game server\]"
        + "|Error while logging in|Error: window .* timed out|Registration refused|Password remainder failed|Details:|Username change failed"
        + "|Game not available anymore|Error while uploading|Ad view failed|tried to log in|empty locale str"
        + "|.*GIVE_FRIEND_MONEY_REJ|CHAIR ALREADY TAKEN)")]
    private static partial Regex Expected();

    [GeneratedRegex(@"^(Something went wrong|\w+ for \S+ failed|\S+ has stopped):", RegexOptions.Multiline)]
    private static partial Regex HouseFailure();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Numbers();
}
