using client.lobby.chooser;
using client.lobby.tables;
using client.social;
using core.api;
using core.models.players;
using core.state;
using house.accounts;
using house.games;
using tests.client.social;

namespace tests.client.shell;

public sealed class RequestTests : SocialTest
{
    private static readonly string Muted = Identifiers.Bot("Wren");

    [Theory]
    [InlineData("", "answered", "")]
    [InlineData("reject FRIEND_REQ MUTED", "refused MUTED", "FRIEND_REQ_REJ_MUTED")]
    [InlineData("reject FRIEND_REQ WEATHER", "refused WEATHER", "REJ")]
    [InlineData("ignore FRIEND_REQ", "refused UNDONE", "UNDONE")]
    [InlineData("drop", "refused UNDONE", "UNDONE")]
    [InlineData("lose the answer", "answered", "")]
    [InlineData("lose the answer, unnoticed", "answered", "")]
    public void A_question_ends_once_and_frees_the_control_that_asked(string trouble, string end, string told)
    {
        var button = Game.Eyes.Find<ProfileHeader>().Node.AllBelow<Button>().First(button => button.IsUsable);
        var ends = new List<string>();
        if (trouble == "drop") Game.Proxy.IsDead = true;
        else if (trouble.StartsWith("lose")) Game.Proxy.LosesAnswers = true;
        else if (trouble != "") Do(trouble);
        Ask();
        Ask();
        Assert.False(button.IsUsable);
        if (trouble is "drop" or "lose the answer")
        {
            Game.Pass(1);
            // The network takes its own time.
            if (trouble != "drop") Assert.True(SpinWait.SpinUntil(() => Game.House.Ask(IsAsked), 10_000));
            Game.Proxy.Cut();
            Game.Proxy.IsDead = Game.Proxy.LosesAnswers = false;
        }
        else if (trouble.StartsWith("lose"))
        {
            Game.Until(() => ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle, 20);
            Game.Proxy.LosesAnswers = false;
        }
        Game.Until(() => ends.Count > 0, 25);
        Game.Pass(12);

        Assert.Equal([end], ends);
        Assert.True(button.IsUsable);
        Assert.Equal(told != "", told != "" && Game.Sees("errors", told));

        bool IsAsked(Casino casino) => casino.People.Friendships.Between(casino.Accounts.ById(Me)!, casino.Accounts.ById(Muted)!) != null;

        void Ask() => Requests.Ask(MethodName.SendFriendRequest, [Muted], by: button,
            onAnswer: _ => ends.Add("answered"), onRefusal: refusal => ends.Add("refused " + refusal.Reason));
    }

    [Fact]
    public void A_question_that_is_given_up_right_after_the_game_has_caught_up_ends_too()
    {
        Callback.subscribe(typeof(Global), GlobalCallbacks.RECONNECT, IgnoreTheNextLook);
        Game.Proxy.Cut();
        Game.ComeBack();
        Callback.unsubscribe(typeof(Global), GlobalCallbacks.RECONNECT, IgnoreTheNextLook);
        Wait(0.2);
        Do("ignore FRIEND_REQ");
        var ends = new List<string>();
        Requests.Ask(MethodName.SendFriendRequest, [Muted], onRefusal: refusal => ends.Add(refusal.Reason));
        Wait(3);
        IgnoreTheNextLook(null!);
        Wait(9);
        Assert.Equal(["UNDONE"], ends);

        // The game looks how things stand every five seconds until it knows.
        void IgnoreTheNextLook(Message message) => Game.House.Do("ignore GET_BALANCE");

        void Wait(double seconds)
        {
            for (; seconds > 0; seconds -= 0.1) Game.Pass(0.1);
        }
    }

    [Fact]
    public void Who_has_left_the_game_hears_nothing_of_what_was_asked_there()
    {
        var ends = new List<string>();
        Do("ignore FRIEND_REQ");
        Requests.Ask(MethodName.SendFriendRequest, [Muted], onRefusal: refusal => ends.Add(refusal.Reason));
        LoginController.Instance.Logout();
        Game.Until(() => Windows.CurrentWindow?.ID == WindowID.Login);
        Assert.Equal(["NO_ANSWER"], ends);
        Game.Pass(12);
        Assert.False(Game.Sees("errors", "REQUEST_PROCESS_ERROR"));
    }

    [Fact]
    public void A_double_click_opens_one_table()
    {
        GameEntry.Enter("tpoker_holdem_nl_jp");
        Game.Until(() => PokerLobbyWindow.Instance.Games.Count > 0);
        PokerLobbyWindow.Instance.CreateTable();
        Settle();
        var form = (PokerCreateTableWindow)Windows.CurrentWindow!;
        Game.Eyes.Click(form.CreateButton);
        Game.Eyes.Click(form.CreateButton);
        Game.Until(() => GameManager.open_games.Count > 0);
        Game.Pass(2);
        Assert.Single(GameManager.open_games);
        Assert.Single(Sent("CREATE_GAME"));
    }

    [Fact]
    public void A_friend_request_that_is_not_welcome_is_told()
    {
        Game.House.Ask(casino => casino.Accounts.ById(Muted)!.Muted.Add(Me));
        OpenProfile(Muted);
        Click(Profile.ButtonAddFriend);
        Assert.True(Game.Sees("errors", "FRIEND_REQ_REJ_MUTED"));
        Assert.Null(Player.getFriendRequest(Muted));
    }
}
