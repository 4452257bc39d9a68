/*
 * Registers the commands of the "auth" manager and keeps the tokens for seamless logins. LOGIN and
 * LOGIN_SEAMLESS both turn the client's arguments into an account, or null, and hand it to Enter,
 * which admits the guest or rejects and drops them. RECONNECT skips that path and resumes an
 * earlier session, while LOGOUT has the casino put the guest out. IssueToken fills the store that
 * LOGIN_SEAMLESS takes from.
 */
namespace house.desks;

/// <summary>Logging in, coming back after a lost connection, and logging out.</summary>
public sealed class AuthDesk
{
    private const int TokenMinutes = 5;

    private readonly Casino casino;
    private readonly Dictionary<string, (Account Player, bool First, TimeSpan Until)> tokens = [];

    public AuthDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        Tries = new PasswordTries(casino);
        // The token is taken before Enter runs, so it is spent even when Enter then turns the
        // guest away.
        reception.On("auth", "LOGIN_SEAMLESS", request => Enter(request, TakeToken(request[0])));
        reception.On("auth", "LOGIN", request => Enter(request, Check(request[0], request[1]) is { } player ? (player, false) : null));
        reception.On("auth", "RECONNECT", ComeBack);
        reception.On("auth", "LOGOUT", request => casino.PutOut(request.Guest, Wire.Pipe("auth", "LOGOUT_ACK")));
    }

    /// <summary>Counted by the names of the accounts.</summary>
    public PasswordTries Tries { get; }

    /// <summary>What a client may ask before it has logged in.</summary>
    public static bool Admits(string command) => command is "LOGIN" or "LOGIN_SEAMLESS" or "RECONNECT";

    /// <summary>A key that opens the game server once, within five minutes.</summary>
    public string IssueToken(Account player, bool first)
    {
        // Old tokens are swept only here, when a new one is issued; ToList makes a copy, so the
        // matches are fixed before the removals begin.
        foreach (var old in tokens.Where(token => token.Value.Until < casino.Uptime).ToList())
            tokens.Remove(old.Key);
        var token = Identifiers.Token();
        tokens[token] = (player, first, casino.UptimeIn(TokenMinutes * 60));
        return token;
    }

    /// <summary>
    /// Removal comes before the check of the time, so a token works once and an expired one is gone
    /// too. A token whose Until equals the present uptime still counts, which matches the sweep in
    /// IssueToken.
    /// </summary>
    private (Account, bool)? TakeToken(string text) =>
        tokens.Remove(text, out var token) && token.Until >= casino.Uptime ? (token.Player, token.First) : null;

    /// <summary>
    /// Unknown names, bots, a refusal by Tries and a wrong password all give null, so the client
    /// gets the same AUTH for each. Begin stands before the comparison: when it says no, the
    /// password is not compared at all.
    /// </summary>
    private Account? Check(string name, string password)
    {
        if (casino.Accounts.Find(name) is not { IsBot: false } player || !Tries.Begin(player.Name)
            || !Passwords.Match(password, player.PasswordHash))
            return null;
        Tries.Forgive(player.Name);
        return player;
    }

    private void Enter(Request request, (Account Player, bool First)? login)
    {
        if (request.Guest.IsLoggedIn) throw new Refusal("LOGGED_IN", "?");
        // A null login fails the pattern, so player and first are set only below this block. A
        // banned player reads BANNED even while the house is closing.
        if (login is not var (player, first) || player.Banned || casino.Closing)
        {
            request.Reject(login == null ? "AUTH" : login.Value.Player.Banned ? "BANNED" : "SHUTDOWN");
            casino.Drop(request.Guest);
            return;
        }
        casino.Log.Write($"{player.Name} has come in");
        casino.LogIn(request.Guest, player, () =>
            Wire.Pipe("auth", "LOGIN_ACK", player.Id, player.Name, "house", request.Guest.Session, "HU", "house", "house", "house", first));
    }

    private void ComeBack(Request request)
    {
        if (request.Guest.IsLoggedIn) throw new Refusal("SESSION");
        // Resume must succeed before the lines below read the guest's account and session.
        if (!casino.Resume(request.Guest, request[0], request[1]))
        {
            request.Reject("SESSION");
            casino.Drop(request.Guest);
            return;
        }
        casino.Log.Write($"{request.Guest.Account.Name} is back");
        request.Acknowledge(request.Guest.Session);
    }
}
