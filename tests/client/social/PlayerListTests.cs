using client.platform;
using client.social;
using client.social.friends;
using client.social.rankings;
using core.api;
using core.models.players;
using core.models.profiles;
using house.people;
using FriendRequest = core.models.profiles.FriendRequest;

namespace tests.client.social;

public sealed class PlayerListTests : SocialTest
{
    private static List<T> Rows<T>(PlayerListWindow window) where T : ProfileRow =>
        [.. window.Scroller.Visible.Select(row => row.Get<T>()!)];

    private static List<string> Names(PlayerListWindow window) =>
        Rows<ProfileRow>(window).ConvertAll(row => row.NameLabel.Text);

    [Fact]
    public void Five_hundred_friends_share_a_few_rows_and_each_row_is_its_own_players()
    {
        Game.House.Ask(casino =>
        {
            var me = casino.Accounts.ById(Me)!;
            for (var i = 0; i < 500; i++)
            {
                var friend = casino.OpenAccount($"{(i % 2 == 0 ? "f" : "F")}riend{i:000}", "", 0);
                casino.Accounts.Kept<List<Friendship>>("friendships").Add(new(me.Id, friend.Id, casino.Now, true));
            }
            return true;
        });
        Game.Api.callMethod(MethodName.ListFriends);
        Settle();
        // A request stands first, and tells who asks even when the core has no profile of that player.
        Player.addFriendRequest(new FriendRequest { id = Wren, name = "Wren" });
        var window = Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Assert.Equal(["Wren", "friend000", "Friend001"], Names(window).Take(3));
        Assert.True(Rows<UserListItem>(window)[0].AcceptRequestButton.Node.Active);
        Game.Until(() => Rows<UserListItem>(window).Skip(1).All(row => row.Avatar.AvatarImage.Sprite!.File != null), 600);

        foreach (var first in new[] { 3, 250, 251, 480 })
        {
            var faces = Rows<UserListItem>(window).Where(row => row.Avatar.AvatarImage.Sprite!.File != null)
                .ToDictionary(row => row.Avatar.AvatarImage.Sprite!, row => row.id);
            window.Scroller.ScrollPosition = first * 120;
            foreach (var (place, row) in Rows<UserListItem>(window).Index())
            {
                Assert.Equal($"riend{first + place - 1:000}", row.NameLabel.Text[1..]);
                Assert.Equal(row.id, faces.GetValueOrDefault(row.Avatar.AvatarImage.Sprite!, row.id));
                Assert.False(row.AcceptRequestButton.Node.Active);
            }
        }
        Assert.InRange(window.Scroller.Content!.Children.Count, 5, 7);
        Settle();
        var second = Rows<UserListItem>(window)[1].id;
        Click(Rows<UserListItem>(window)[1].UnfriendButton);
        Answer();
        Assert.Equal([second], Sent("DELETE_FRIEND"));
        Assert.Equal(["Friend479", "Friend481"], Names(window).Take(2));

        window.SearchField.Text = "FRIEND49";
        Assert.Equal(10, window.Scroller.RowCount);
        window.SearchField.Text = "riend";
        Assert.True(window.NoResultsPanel.Active);
    }

    [Fact]
    public void Answering_one_request_moves_nothing_under_the_pointer_and_the_list_is_sorted_when_it_has_left()
    {
        var id = Me;
        Game.House.Ask(casino =>
        {
            var (me, friendships) = (casino.Accounts.ById(id)!, casino.People.Friendships);
            foreach (var name in new[] { "Ben", "Cat", "Dan" }) friendships.Ask(casino.OpenAccount(name, "", 0), me);
            var friend = casino.OpenAccount("Ann", "", 0);
            friendships.Ask(me, friend);
            friendships.Accept(friend, me);
            return true;
        });
        Settle();
        var window = Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Assert.Equal(["Ben", "Cat", "Dan", "Ann"], Names(window));
        var accept = Rows<UserListItem>(window)[0].AcceptRequestButton.Node.Rect.Pixels;
        Click(Rows<UserListItem>(window)[0].AcceptRequestButton);
        Assert.Equal(["Ben", "Cat", "Dan", "Ann"], Names(window));
        var friend = Rows<UserListItem>(window)[0];
        Assert.True(friend.SendChipsButton.Node.ActiveInScene);
        Assert.All(friend.ButtonContainer.AllBelow<Button>().Where(button => button.Node.ActiveInScene).Select(button => button.Node.Rect.Pixels),
            now => Assert.True(now.X >= accept.X + accept.Width || now.X + now.Width <= accept.X));

        Click(friend.AnswerPlace);
        Assert.Same(window, Windows.CurrentWindow);

        Click(Rows<UserListItem>(window)[1].CancelRequestButton);
        Assert.Equal(["Ben", "Dan", "Ann"], window.Scroller.Visible.Select(row => row.Get<UserListItem>()?.NameLabel.Text).OfType<string>());
        Assert.Equal("Dan", window.Scroller.Visible[2].Get<UserListItem>()!.NameLabel.Text);
        Game.Eyes.Point(window.SearchField);
        Settle();
        Assert.Equal(["Dan", "Ann", "Ben"], Names(window));

        // Who is here is shown as they come and go.
        Click(window.OnlineUsersOnly);
        Assert.Equal((true, false), (window.NobodyHerePanel.Active, window.NoResultsPanel.Active));
        Do("friend online");
        Assert.Equal(["Wren"], Names(window));
        Do("friend offline");
        Assert.True(window.NobodyHerePanel.Active);
    }

    [Fact]
    public void An_answer_under_way_is_seen_in_its_row_when_the_list_is_ordered_anew()
    {
        var id = Me;
        Game.House.Ask(casino =>
        {
            foreach (var name in new[] { "Ben", "Cat", "Dan" }) casino.People.Friendships.Ask(casino.OpenAccount(name, "", 0), casino.Accounts.ById(id)!);
            return true;
        });
        Settle();
        var window = Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Do("ignore ACCEPT_FRIEND_REQ");
        Click(Rows<UserListItem>(window)[1].AcceptRequestButton);
        Do("ignore REJECT_FRIEND_REQ");
        Click(Rows<UserListItem>(window)[2].CancelRequestButton);
        Click(Rows<UserListItem>(window)[0].AcceptRequestButton);
        var rows = Rows<UserListItem>(window);
        Assert.Equal([true, false, true], rows.Select(row => row.AcceptRequestButton.IsUsable));
        Assert.Equal([true, true, false], rows.Select(row => row.CancelRequestButton.IsUsable));
    }

    [Fact]
    public void A_search_is_skipped_only_when_a_shorter_one_has_surely_found_nobody()
    {
        var window = Open<SearchPlayerWindow>(WindowID.SearchPlayer);
        Type("wr");
        Assert.True(window.FewCharactersText.Active);
        Type("harkaly");
        Assert.Equal(["Harkály"], Names(window));
        Type("zzz", "old", "old p");
        Assert.Equal(["Old Pilot"], Names(window));
        Type("play");
        Type("player");
        Assert.True(window.NoResultsText.Active);
        Assert.Equal(["harkaly", "zzz", "old", "old p", "play"], Sent("SEARCH_PLAYER"));

        Player.onSearch(Array.Empty<PublicProfile>(), truncated: true);
        Type("players");
        Assert.Equal("players", Sent("SEARCH_PLAYER")[^1]);

        void Type(params string[] texts)
        {
            foreach (var text in texts) window.Username.Text = text;
            Settle();
        }
    }

    [Fact]
    public void The_rankings_of_one_player_are_not_shown_to_the_next()
    {
        var window = Open<LeaderboardWindow>(WindowID.Leaderboards);
        Assert.NotEmpty(Names(window));
        LoginController.Instance.Logout();
        LogIn("guest", "Guest1");
        Windows.ShowWindow(WindowID.Leaderboards);
        Assert.Equal(0, window.Scroller.RowCount);
    }

    [Fact]
    public void All_four_rankings_list_everybody_once_and_keep_their_order_behind_a_profile()
    {
        Do("friend online");
        var window = Open<LeaderboardWindow>(WindowID.Leaderboards);
        Assert.Equal(Game.House.Ask(casino => casino.Accounts.All.Count()), window.Scroller.RowCount);
        Assert.Equal(Game.House.Ask(casino => casino.Accounts.All.MaxBy(casino.Ledger.Total)!.Name), Names(window)[0]);
        Click(window.FriendsOnly);
        Assert.Equal(["Wren", "player"], Names(window));
        Click("Poker");
        Assert.Equal(["Wren", "player"], Names(window));
        Click(window.FriendsOnly);
        Assert.Equal(6, window.Scroller.RowCount);

        // Whoever looks again sees how things are by then.
        Windows.Back();
        Do("balance 9000000");
        Assert.Equal("player", Names(Open<LeaderboardWindow>(WindowID.Leaderboards))[0]);
        Click("Poker");

        Click("Hands");
        Click("Hands");
        Click(Rows<LeaderboardListItem>(window)[0].NameLabel);
        Assert.Equal(Names(window)[0], Profile.NameLabel.Text);
        Windows.Back();
        window.Scroller.Refresh();
        var rows = Rows<LeaderboardListItem>(window);
        Assert.Equal(["6.", "5."], rows.Take(2).Select(row => row.Rank.Text));
        Assert.Equal(rows.OrderBy(row => int.Parse(row.HandsPlayed.Text)), rows);
        Assert.Equal(["3", "3", "1", "1"], Sent("GET_GLOBAL_GAME_HISCORE").Select(request => request[..1]));

        // What was chosen outlasts a lost connection. Without an answer the controls go on naming the rows that are there.
        Game.Interrupted(() => Click(window.FriendsOnly));
        Assert.Equal((true, 2), (window.FriendsOnly.IsOn, window.Scroller.RowCount));
        Click(window.FriendsOnly);
        Game.Proxy.IsDead = true;
        Click(window.FriendsOnly);
        Game.Until(() => Game.Sees("errors", "REQUEST_PROCESS_ERROR"), 11, 1);
        Assert.False(Windows.LoadingPanel.Active);
        Assert.Equal((false, 1, 6), (window.FriendsOnly.IsOn, window.Tab.SelectedTabIndex, window.Scroller.RowCount));
    }

    [Fact]
    public void Many_addresses_go_in_several_requests_and_a_failure_keeps_the_rest()
    {
        var folder = Files.Persistent.PathOf("invitations");
        Game.House.Ask(casino => casino.People.Invitations.Folder = folder);
        var window = Open<FriendInviteWindow>(WindowID.InviteFriends);
        window.EmailField.Text = "me@example.org";
        Assert.False(window.SendButton.Interactable);
        Click(window.Adder);
        var rows = window.AddressParent.AllBelow<Address>().ToList();
        Click(rows[0].Input);
        Game.Eyes.Press(Key.Tab);
        Assert.True(rows[1].Input.IsEditing);
        foreach (var (i, row) in rows.Index()) row.Input.Text = $"{new string('a', 30)}{i}@example.org";
        rows[3].Input.Text = "ann@";
        Assert.False(window.SendButton.Interactable);

        // It begins like an address, which satisfies the form but not the house.
        rows[3].Input.Text = "ann@example.org and more";
        Click(window.SendButton);
        Assert.True(Game.Sees("invites", "INVITATIONS_FAILED"));
        Answer("OK");
        Click(rows[3].DeleteButton);
        Click(window.SendButton);
        Assert.True(Game.Sees("invites", "INVITATIONS_SENT"));
        Answer("OK");
        Assert.Equal(3, Directory.GetFiles(folder).Length);

    }

    [Fact]
    public void A_social_network_is_offered_only_where_there_is_one()
    {
        var window = Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Assert.False(window.InviteSocialButton.Node.Active);
        var network = new Network { Answer = new("7", [], Cancelled: true) };
        window.SocialInvitations = network;
        Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Click(window.InviteSocialButton);
        Assert.False(Windows.HasPopup);
        network.Answer = new("7", ["1", "2"]);
        Click(window.InviteSocialButton);
        Assert.True(Game.Sees("invites", "REQUESTS_SENT"));
    }

    [Fact]
    public void Addresses_come_from_a_contact_or_a_prompt_and_a_lost_invitation_does_not_spoil_the_next()
    {
        var window = Open<FriendInviteWindow>(WindowID.InviteFriends);
        window.EmailField.Text = "me@example.org";
        window.AddressParent.Below<Address>()!.ContactButton.Clicked.Invoke();
        window.OnContactSelect("Ann", [], ["none", "ann@example.org", "work@example.org"]);
        Settle();
        Click("work@example.org");
        Answer("OK");
        window.PromptForAddress();
        Settle();
        Game.Eyes.Type("bob@example.org").Wait(0.5f).Press(Key.Enter);
        Settle();
        Do("ignore INVITE_PLAYER");
        Click(window.SendButton);
        Game.Until(() => Game.Sees("invites", "INVITATIONS_UNANSWERED"), 11, 1);
        Assert.False(Windows.LoadingPanel.Active);
        Answer("OK");
        Click(window.SendButton);
        Assert.True(Game.Sees("invites", "INVITATIONS_SENT"));
        Assert.EndsWith("|work@example.org,bob@example.org", Sent("INVITE_PLAYER")[^1]);
    }

    private sealed class Network : ISocialInvitations
    {
        public required ISocialInvitations.Result Answer { get; set; }
        public bool IsAvailable => true;
        public bool IsInitialized => false;
        public bool IsLoggedIn => true;
        public string UserId => "0";

        public void Initialize(string appId, Action done) => done();

        public void Invite(string message, Action<ISocialInvitations.Result> done) => done(Answer);
    }
}
