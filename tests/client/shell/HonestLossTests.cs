using core.api;
using house.accounts;
using house.games;
using house.net;
using tests.client.harness.elsewhere;
using tests.client.harness.elsewhere.habits;

namespace tests.client.shell;

/// <summary>At a casino that says no more than it has to, what became of a request is never told as its contrary.</summary>
public sealed class HonestLossTests : IDisposable
{
    private static readonly string wren = Identifiers.Bot("Wren");

    private readonly HeadlessGame game = new(casino: new SecondCasino(typeof(OnlyNamed), typeof(NothingRepeated), typeof(UnknownQuestions), typeof(ListAnswers)));

    public HonestLossTests()
    {
        game.Start();
        game.LogIn();
        game.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        game.Pass(1);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_the_account_shows_is_known_and_of_a_line_nobody_knows()
    {
        var tournament = game.House.Ask(casino => casino.Tournaments.All.First(one => one.IsWaiting && one.Plan.Password == "" && !one.Plan.ForVips).Name);
        game.House.Do("balance 4000");
        game.Pass(0.5);
        Lose("done", MethodName.HoldemTournamentRegister, (casino, me) => casino.Tournaments.Find(tournament)!.Players.Contains(me), tournament);
        Lose("done", MethodName.HoldemTournamentUnregister, (casino, me) => !casino.Tournaments.Find(tournament)!.Players.Contains(me), tournament);
        Lose("done", MethodName.ChatMutePlayer, (_, me) => me.Muted.Contains(wren), null, true, wren);
        Lose("done", MethodName.ChatMutePlayer, (_, me) => me.Muted.Count == 0, null, false, wren);
        Lose("done", MethodName.SendFriendRequest, (casino, me) => casino.People.Friendships.Of(me).Any(), null, wren);
        game.House.Do("balance 100");
        game.Pass(0.5);
        Lose("done", MethodName.RefillBalance, (_, me) => me.Balance > 100);
        Lose("UNCERTAIN", MethodName.PrivateChat, (casino, _) => casino.Accounts.Kept<List<NewsItem>>("news").Count > 0, null, wren, "Good evening");
    }

    // First the house never hears of it, then only its answer is lost.
    private void Lose(string done, MethodName method, Func<Casino, Account, bool> isDone, string? manager = null, params object[] arguments)
    {
        var ends = new List<string>();
        game.Interrupted(Ask);
        game.Interrupted(Ask, isDone);
        game.Until(() => ends.Count == 2, 12);
        Assert.Equal((method, done == "done" ? "UNDONE" : done, done), (method, ends[0], ends[1]));

        void Ask() => Requests.Ask(method, arguments, manager, words: Requests.Silence,
            onAnswer: _ => ends.Add("done"), onRefusal: refusal => ends.Add(refusal.Reason),
            // The own line would be seen if it came again.
            isDone: method == MethodName.PrivateChat ? () => false : null);
    }
}
