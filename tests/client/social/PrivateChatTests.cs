using client.social;
using client.social.chat;
using client.ui.notices;
using core.models.players;
using core.models.profiles;

namespace tests.client.social;

public sealed class PrivateChatTests : SocialTest
{
    private static readonly string Nobody = new('n', 32);

    private static PrivateChatHandler Store => PrivateChatHandler.Instance;

    [Fact]
    public void Callers_share_one_request_for_a_profile_and_none_of_them_keeps_it_from_the_others()
    {
        var got = new List<PlayerProfile>();
        ProfileRequests.Get(Wren, got.Add);
        ProfileRequests.Get(Wren, _ => throw new InvalidOperationException());
        ProfileRequests.Get(Wren, got.Add);
        Settle();
        Assert.Same(got[0], got[1]);
        ProfileRequests.Get(Wren, got.Add);
        Assert.Equal(["Wren", "Wren", "Wren"], got.Select(profile => profile.name));
        Assert.Equal([Wren], Sent("GET_PLAYER_PROFILE"));
    }

    [Fact]
    public void A_profile_that_is_refused_unsendable_or_late_blocks_nobody_and_loses_no_message()
    {
        Receive(Nobody, "one");
        Receive(Nobody, "two");
        Receive("no id", "three");
        Settle();
        Assert.Equal("Peer: one\nPeer: two\n", Store.GetConversation(Nobody)!.GetHistory());
        Assert.Equal(3, Store.TotalUnread);

        var failures = 0;
        Game.Proxy.IsDead = true;
        ProfileRequests.Get(Nobody, null, () => failures++);
        Game.Until(() => failures == 1, 11, 1);
        ProfileRequests.Get(Nobody, null);
        Assert.Equal(3, Sent("GET_PLAYER_PROFILE").Count);
    }

    [Fact]
    public void The_history_drops_whole_old_lines_and_the_window_opens_what_is_unread_first()
    {
        var quiet = Store.CreateConversation(new PlayerProfile { id = Nobody, name = "Abe" });
        for (var i = 0; i < 30; i++) Receive(Wren, $"{i:00}{new string('x', 91)}");
        Settle();
        var wren = Store.GetConversation(Wren)!;
        Assert.Equal(2000, wren.GetHistory().Length);
        Assert.StartsWith("Peer: 10", wren.GetHistory());

        Receive(Bodza, new string('y', 2500));
        Settle();
        var bodza = Store.GetConversation(Bodza)!;
        Assert.Equal(2507, bodza.GetHistory().Length);
        Assert.Equal([bodza, wren, quiet], Store.GetConversations(ConversationOrder.LastMessage));

        var window = Open<PrivateChatWindow>(WindowID.MenuChat);
        Assert.True(bodza.IsOpen && window.ChatScroll is { IsAtEnd: true, Offset.Y: > 0 });
        Assert.Equal(30, Store.TotalUnread);
        Game.Eyes.Type("for Bodza alone");
        Click(window.GetConversationButton(wren, false));
        Assert.Equal((false, 0, ""), (bodza.IsOpen, Store.TotalUnread, window.ChatInput.Text));

        Player.onSelfLoggedIn();
        Assert.Equal(0, Store.ConversationCount);
        Assert.True(window.NoMessagePanel.Active);
    }

    [Fact]
    public void Whoever_reads_back_in_a_talk_goes_on_reading_until_the_own_next_line()
    {
        for (var i = 0; i < 25; i++) Receive(Wren, $"{i:00}{new string('x', 91)}");
        Settle();
        var chat = Open<PrivateChatWindow>(WindowID.MenuChat);
        chat.ChatScroll.Offset -= new Vector2(0, 200);
        Settle();
        var read = chat.ChatText.Children[^4];
        var place = read.Rect.Pixels;
        for (var i = 25; i < 28; i++) Receive(Wren, $"{i:00}{new string('x', 91)}");
        Settle();
        Assert.Equal((false, place), (chat.ChatScroll.IsAtEnd, read.Rect.Pixels));

        Game.Eyes.Type("I am still here").Press(Key.Enter);
        Game.Until(() => Store.GetConversation(Wren)!.Lines[^1].IsOwn);
        Assert.True(chat.ChatScroll.IsAtEnd);
    }

    [Fact]
    public void The_talk_that_somebody_asks_for_is_seen_in_the_list_however_many_there_are()
    {
        for (var i = 10; i < 30; i++) Store.CreateConversation(new PlayerProfile { id = i + Nobody[2..], name = "Abe" + i });
        PrivateChatWindow.StartPrivateChatWith(Wren);
        Settle();
        var chat = (PrivateChatWindow)Windows.CurrentWindow!;
        Assert.Equal("Wren", chat.PeerName.Text);
        Assert.True(HitTest.Reaches(chat.GetConversationButton(Store.GetConversation(Wren)!, false).ChatButton));
    }

    [Fact]
    public void A_conversation_does_not_open_after_its_window_has_closed()
    {
        PrivateChatWindow.StartPrivateChatWith(Wren);
        Windows.Back();
        Settle();
        Assert.False(Store.GetConversation(Wren)!.IsOpen);
    }

    [Fact]
    public void Who_turns_to_another_peer_stays_there_with_what_was_typed_when_a_lost_connection_returns()
    {
        var bodza = Store.CreateConversation(new PlayerProfile { id = Bodza, name = "Bodza", is_online = true });
        PrivateChatWindow.StartPrivateChatWith(Wren);
        Settle();
        var window = Assert.IsType<PrivateChatWindow>(Windows.CurrentWindow);
        Click(window.GetConversationButton(bodza, false));
        Game.Eyes.Type("for Bodza alone");
        Windows.Refresh();
        Settle();
        Assert.Equal((true, "for Bodza alone"), (bodza.IsOpen, window.ChatInput.Text));
    }

    [Fact]
    public void A_line_that_was_begun_waits_for_the_way_back_to_its_peer()
    {
        PrivateChatWindow.StartPrivateChatWith(Wren);
        Settle();
        var window = Assert.IsType<PrivateChatWindow>(Windows.CurrentWindow);
        Game.Eyes.Type("Shall we ");
        OpenProfile(Wren);
        Receive(Bodza, "Good evening");
        Settle();
        Windows.Back();
        Settle();
        Assert.Equal(("Wren", "Shall we "), (window.PeerName.Text, window.ChatInput.Text));

        Click(window.GetConversationButton(Store.GetConversation(Bodza)!, false));
        Assert.Equal(("Bodza", ""), (window.PeerName.Text, window.ChatInput.Text));
        Click(window.GetConversationButton(Store.GetConversation(Wren)!, false));
        Game.Eyes.Type("play");
        Assert.Equal("Shall we play", window.ChatInput.Text);
    }

    [Fact]
    public void Without_vip_one_may_answer_but_not_write_first()
    {
        Do("vip 0");
        Do("friend chat Good evening");
        PrivateChatWindow.StartPrivateChatWith(Bodza);
        Settle();
        Assert.Equal(WindowID.VIPRequestWindow, Windows.CurrentWindow!.ID);

        Windows.Back();
        Open<PrivateChatWindow>(WindowID.MenuChat);
        Game.Eyes.Type("Thank you").Press(Key.Enter);
        Game.Until(() => Store.GetConversation(Wren)!.Lines.Select(line => line.IsOwn).SequenceEqual([false, true, false]));
    }

    [Theory]
    [InlineData("reject PRIVATE_CHAT BUSY")]
    [InlineData("drop")]
    public void A_message_that_was_lost_stands_in_the_field_again(string trouble)
    {
        Store.CreateConversation(new PlayerProfile { id = Wren, name = "Wren", is_online = true });
        var window = Open<PrivateChatWindow>(WindowID.MenuChat);
        Game.Eyes.Type("Good evening");
        Assert.Equal("", Game.House.Do(trouble));
        Game.Eyes.Press(Key.Enter);
        Game.Until(() => Sent("PRIVATE_CHAT").Count == 1 && window.ChatInput.Text == "Good evening");
    }

    [Fact]
    public void A_message_that_was_lost_is_quoted_to_whoever_has_begun_the_next()
    {
        Store.CreateConversation(new PlayerProfile { id = Wren, name = "Wren", is_online = true });
        var window = Open<PrivateChatWindow>(WindowID.MenuChat);
        Game.Proxy.IsDead = true;
        Game.Eyes.Type("Good evening").Press(Key.Enter);
        Game.Pass(0.5);
        Game.Eyes.Type("Are you");
        Game.Proxy.Cut();
        Game.Proxy.IsDead = false;
        Game.Until(() => Game.Eyes.TryFind(Localized.Get("errors", "UNCERTAIN") + " You wrote: “Good evening”") != null);
        Assert.Equal("Are you", window.ChatInput.Text);
    }

    [Fact]
    public void A_stranger_who_was_away_can_be_written_to_when_the_profile_shows_them_back()
    {
        var wren = Store.CreateConversation(new PlayerProfile { id = Wren, name = "Wren", is_online = false });
        OpenProfile(Wren);
        Click(Profile.ButtonChat);
        Assert.True(wren.IsOpen && Assert.IsType<PrivateChatWindow>(Windows.CurrentWindow).InputPanel.Active);
    }

    [Fact]
    public void A_renamed_friend_has_the_new_name_everywhere_and_a_refusal_finds_them()
    {
        var wren = Store.CreateConversation(new PlayerProfile(Player.getProfile(Wren) ?? new() { id = Wren, name = "Wren" }));
        OpenProfile(Wren);
        var chat = Open<PrivateChatWindow>(WindowID.MenuChat);
        Do($"send @social|CA_MSG_DISPLAY_NAME_CHANGED|{Wren}|Wren|Jenny");
        Assert.Equal(("Jenny", "Jenny"), (wren.Username, chat.GetConversationButton(wren, false).NameLabel.Text));
        Store.OnFriendLoggedIn(new Message("", null, new PublicProfile { id = Wren }));
        Store.OnUserOfflineReject("Jenny");
        Assert.False(wren.IsOnline);
    }

    [Fact]
    public void Whoever_opens_a_talk_is_told_no_more_of_it_but_of_what_comes_next()
    {
        var notices = NotificationManager.Instance;
        Do("friend chat Good evening");
        Game.Until(() => IsShown("Wren: Good evening") && notices.NotificationObject.fader.Alpha == 1, 10);
        Open<PrivateChatWindow>(WindowID.MenuChat);
        Game.Until(() => notices.NotificationObject.fader.Alpha < 0.9f, 0.5);
        // The second time it is going already.
        notices.Withdraw("CHAT_" + Wren);
        Game.Until(() => !notices.IsNotificationDisplayed, 1);
        notices.AddNotification("Bodza has come in");
        for (var i = 0; i < 20; i++) Game.Pass(0.1);
        Assert.True(IsShown("Bodza has come in"));

        bool IsShown(string text) => notices.IsNotificationDisplayed && notices.NotificationObject.notificationText.Text == text;
    }

    [Fact]
    public void A_toast_does_not_cut_an_emoji_in_half()
    {
        Store.CreateConversation(new PlayerProfile { id = Nobody, name = "Peer" });
        Receive(Nobody, new string('a', 66) + "😀😀😀");
        Game.Until(() => Toasts.Contains("Peer: " + new string('a', 66) + "..."));
    }

    private static void Receive(string from, string text) =>
        Player.addPrivateChat(new PrivateChat { sender_id = from, sender = "Peer", rcpt_id = Me, rcpt = "player", text = text });
}
