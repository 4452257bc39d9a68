using core.net;
using house.bots;
using house.desks.shop;
using house.@operator;
using house.people.history;

namespace house.desks;

/// <summary>
/// Takes every request to whoever answers it, in the order they came, and turns down what makes no sense.
/// </summary>
public sealed class Reception
{
    private readonly Casino casino;
    private readonly RequestRules rules = new();
    private readonly Dictionary<(string Manager, string Command), Action<Request>> answers = [];
    private readonly List<(string Command, Func<string, bool> Serves, Action<Request> Answer)> instanceAnswers = [];
    private readonly Dictionary<(Guest, string), string[]> refusals = [];
    private int ficklePercent;
    private Random? whims;
    private readonly HashSet<(Guest, string)> ignored = [];

    public Reception(Casino casino)
    {
        this.casino = casino;
        Operator = new Operator(casino, this);
        Auth = new AuthDesk(casino, this);
        CoreDesk.Open(casino, this);
        CashierDesk.Open(casino, this);
        PlayerDesk.Open(casino, this);
        ScreenshotDesk.Open(casino, this);
        SocialDesk.Open(casino, this);
        FriendDesk.Open(casino, this);
        ProfileDesk.Open(casino, this);
        RankingDesk.Open(casino, this);
        SocialBots.Open(casino, this);
        ShopDesks.Open(casino, this);
        HistoryDesk.Open(casino, this);
        GameDesk.Open(casino, this);
        foreach (var family in GameCatalogue.Families) family.Open(casino, this);
    }

    public AuthDesk Auth { get; }

    /// <summary>Desks add their own commands to it.</summary>
    public Operator Operator { get; }

    /// <summary>Answers one command of one manager.</summary>
    public void On(string manager, string command, Action<Request> answer) =>
        answers.Add((manager, command), answer);

    /// <summary>
    /// Answers a command that is sent to a name that comes and goes, such as a
    /// tournament's. The desk that opened last is asked first.
    /// </summary>
    public void OnInstance(string command, Func<string, bool> serves, Action<Request> answer) =>
        instanceAnswers.Add((command, serves, answer));

    /// <summary>Answers a command that is sent to an open game of this kind.</summary>
    public void OnGame<TGame>(string command, Action<Request, TGame> answer) where TGame : GameInstance =>
        OnInstance(command, name => casino.Games.GetValueOrDefault(name) is TGame, request => answer(request, (TGame)casino.Games[request.Manager]));

    /// <summary>The next such request of a player is refused with these fields.</summary>
    public void RefuseNext(Guest guest, string command, string[] fields) =>
        refusals[(guest, command)] = fields;

    /// <summary>The next such request of a player gets no answer.</summary>
    public void IgnoreNext(Guest guest, string command) => ignored.Add((guest, command));

    /// <summary>
    /// From now on so many of a hundred requests are refused or ignored, to see how a client bears it.
    /// </summary>
    public void BeFickle(int percent)
    {
        ficklePercent = percent;
        whims ??= casino.RandomSource.For("whims");
    }

    public void Receive(Guest guest, string text)
    {
        var fields = Pipe.decode(text);
        casino.Log.Received(fields);
        var manager = fields[0].TrimStart('@');
        var command = fields.ElementAtOrDefault(1) ?? "";
        command = command.StartsWith(Wire.Prefix, StringComparison.Ordinal)
            ? command[Wire.Prefix.Length..]
            : "";
        if (!guest.IsLoggedIn && !(manager == "auth" && AuthDesk.Admits(command)))
        {
            casino.Drop(guest, $"a request before the login ({command})");
            return;
        }
        guest.FormerSession = null;
        var definition = rules.Find(manager, command);
        var request = new Request(guest, manager, command, fields[Math.Min(2, fields.Length)..], definition);
        try
        {
            Answer(request);
        }
        catch (Refusal refusal)
        {
            request.Reject(refusal.Fields);
        }
        catch (Exception e)
        {
            casino.Log.Write($"{command} for {manager} failed: {e}");
            request.Reject("ERROR");
        }
        casino.Ledger.Announce();
    }

    private void Answer(Request request)
    {
        var answer = Find(request);
        if (refusals.Remove((request.Guest, request.Command), out var fields)) throw new Refusal(fields);
        if (ignored.Remove((request.Guest, request.Command))) return;
        if (request.Command != "PING" && whims?.Next(100) < ficklePercent)
        {
            var refuses = whims.Next(2) == 0;
            casino.Log.Write($"On a whim, {request.Command} at {request.Manager} is {(refuses ? "refused" : "ignored")}");
            if (refuses) request.Reject("ERROR");
            return;
        }
        // Such reports may come late, even when their table has closed.
        if (answer == null && request.Command is "SET_DONE" or "SET_ANIM_DONE") return;
        if (request.Definition == null || answer == null && !IsInPlace(request))
        {
            casino.Log.Write($"Nobody answers {request.Command} at {request.Manager}");
            request.Unprocessed();
        }
        else if (answer == null) request.Reject("UNAVAILABLE");
        else if (!RequestRules.Allows(request.Definition, request.Arguments)) request.Reject("PARAM");
        else answer(request);
    }

    private Action<Request>? Find(Request request) =>
        answers.GetValueOrDefault((request.Manager, request.Command))
        ?? instanceAnswers.FindLast(entry => entry.Command == request.Command && entry.Serves(request.Manager)).Answer;

    // Whether a request that nobody answers went to a manager that would answer it in a larger casino.
    private bool IsInPlace(Request request) =>
        request.Definition!.manager != null
        || GameCatalogue.IsGame(request.Manager) && !instanceAnswers.Exists(entry => entry.Command == request.Command);
}
