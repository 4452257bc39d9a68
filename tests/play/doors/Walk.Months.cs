/*
 * Logs in as the veteran and looks at the windows that grow with time: letters, friends, rankings,
 * a tournament, a full table and a slot machine with unusual parameters. Most windows are opened
 * by calls to the client, not by clicks. Where something has to happen first, it's done inside the
 * house through House.Ask, and the walk then waits until the client shows it. Faults gather along
 * the way and are judged once, at the end.
 */
using client.games.casino.slots;
using client.games.multitable;
using client.games.poker.chat;
using client.lobby.chooser;
using client.lobby.tables;
using client.lobby.tournaments.poker;
using client.shop.gifts;
using client.social.chat;
using client.social.profile;
using client.ui.notices;
using client.ui.windows;
using core.models.players;
using core.state.catalogue;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.slots;
using house.net;
using static tests.play.doors.Walker;

namespace tests.play.doors;

// The windows as they look after months of play.
internal sealed partial class Walk
{
    /// <summary>Looks at every window that fills with time, with the account of a <see cref="Veteran"/>.</summary>
    public static void TakeMonthsLater(int width, int height, string language) =>
        WindowedGame.Play(game => new Walk(game, $"months-{language[..2]}-{width}").MonthsLater(), width, height, language);

    private void MonthsLater()
    {
        // Has to come before LogIn, which opens a plain account with 20,000 chips when it finds
        // nobody of that name.
        var own = game.House.Ask(Veteran.MoveIn);
        // Collected after MoveIn, because that renames the regulars. A gift's sender is two names
        // joined by a comma, so it needs an entry of its own.
        me.Names = game.House.Ask(casino =>
            casino.Accounts.All.Select(player => player.Name).Concat(own.Belongings.Gifts.Select(gift => gift.Sender)).Append(Veteran.TableName).ToHashSet());
        me.Arrive(WindowID.Login);
        game.LogIn(Veteran.Name, Veteran.Password);
        me.Arrive(WindowID.GameChooser);
        me.Pause(1);
        me.Look("lobby");
        Talks(own);
        Visit(WindowID.MenuFriends, "friends");
        Visit(WindowID.Leaderboards, "rankings");
        Visit(WindowID.MenuNotifications, "notices");
        Visit(WindowID.History, "history");
        ProfileWindow.ShowCurrentUserProfileWindow();
        me.Arrive(WindowID.Profile, "own-profile");
        Tournament();
        FullTable(own);
        ForeignSlot(own);
        // What the game logged as errors counts as a fault too. The assertion stands last, so that
        // one run lists everything it found.
        me.Faults.AddRange(game.Errors);
        Assert.True(me.Faults.Count == 0, string.Join('\n', me.Faults));
    }

    /// <summary>
    /// Goes straight to a window without the clicks that lead there, then waits for it and keeps
    /// the picture.
    /// </summary>
    private void Visit(WindowID window, string picture)
    {
        WindowManager.Instance.ShowWindow(window);
        me.Arrive(window, picture);
    }

    private void Talks(Account own)
    {
        var last = game.House.Ask(casino =>
        {
            var friends = casino.People.Friendships.FriendsOf(own).OrderBy(friend => friend.Name).ToList();
            casino.People.Friendships.GiveChips(friends[0], own, 9_876_543_210);
            // The first eight friends write one line each and the last writes twelve, which makes
            // 20 lines in nine conversations. With 40 friends the last one isn't among the eight.
            foreach (var (lines, friend) in friends.Take(8).Select(friend => (1, friend)).Append((12, friends[^1])))
                for (var line = 1; line <= lines; line++) casino.People.Chat.Send(friend, own, $"{line}. Where were you last night? We have kept a chair for you.");
            return friends[^1].Id;
        });
        // More than eight means that the ninth conversation, the long one, has begun to arrive.
        me.Until(() => PrivateChatHandler.Instance.ConversationCount > 8, "the letters");
        me.Until(() => NotificationManager.Instance.IsNotificationDisplayed, "a notice");
        me.Look("notice");
        // The profile and the messages are those of the friend who wrote the twelve lines.
        ProfileWindow.ShowProfileWindow(last);
        me.Arrive(WindowID.Profile, "profile");
        PrivateChatWindow.StartPrivateChatWith(last);
        me.Arrive(WindowID.MenuChat, "messages");
    }

    private void Tournament()
    {
        // The lobby reads its kind from this static field, so it's set before the window opens.
        PokerTourLobbyWindow.is_scheduled = true;
        Visit(WindowID.PokerTourLobby, "tournaments");
        // The search goes by the English title that MoveIn announced, and First throws if there is
        // none. The window is given the tournament's own Name, not that title.
        PokerTourInfoWindow.Show(game.House.Ask(casino => casino.Tournaments.All.First(tournament => tournament.Plan.Name.English == Veteran.TableName).Name));
        me.Arrive(WindowID.PokerTourInfo, "tournament");
        LookAtTabs("tournament");
    }

    private void FullTable(Account own)
    {
        // Comes back with nine regulars seated and one chair free.
        var table = game.House.Ask(casino => Veteran.OpenTable(casino));
        // These windows take their table from static fields, which must be set before Visit shows
        // them.
        PokerLobbyWindow.manager = table.Manager;
        Visit(WindowID.PokerLobby, "tables");
        (PokerInfoWindow.manager, PokerInfoWindow.iname) = (table.Manager, table.Instance);
        Visit(WindowID.PokerInfo, "table-details");
        PokerPlayersWindow.Show(table.Manager, table.Instance);
        me.Arrive(WindowID.PokerPlayers, "table-players");
        MultiTable.Instance.JoinGameByIname(table.Instance);
        me.Arrive(WindowID.PokerGame);
        // Eight of the nine are enough, so one who has left doesn't hold up the walk.
        me.Until(() => Table.players.Count >= 8, "the others");
        // Seats the veteran in the house itself. The client has joined the table by now and learns
        // of the chair from there, which the next wait checks.
        game.House.Ask(_ =>
        {
            table.TakeChair(own, -1);
            table.BuyIn(own, table.GreatestBuyIn);
            return true;
        });
        me.Until(() => Table.self_sitting_here, "the own chair");
        me.Pause(3);
        me.Look("table");
        game.House.Ask(_ =>
        {
            // The seats are gone through twice, so ten players make lines numbered 1 to 20, the
            // count awaited below.
            foreach (var (line, seat) in table.Seats.Concat(table.Seats).Index())
                table.Chat(seat.Player, $"{line + 1}. Good evening to everybody who has found the way to this table!");
            return true;
        });
        me.Until(() => Table.chat_log.Count >= 20, "the lines");
        TableChatWindow.ShowTableChat(Table);
        me.Arrive(WindowID.TableChat, "table-chat");
        TableHistoryWindow.ShowTableHistory(Table);
        me.Arrive(WindowID.TableHistory, "table-log");
        // SendGift is shown twice: first with the veteran's own gifts, then without them, to pick
        // a gift and come to the choice of players.
        SendGiftWindow.Show(Table, myGifts: true);
        me.Arrive(WindowID.SendGift, "own-gifts");
        SendGiftWindow.Show(Table);
        me.Click<GiftTile>();
        me.Click("SendButton");
        me.Look("gift-players");
    }

    // Another casino's machine has more lines and larger bets than the own house's.
    private void ForeignSlot(Account own)
    {
        GameEntry.Enter("slot_vantor_jp_night_garden");
        me.Arrive(WindowID.BuyIn, "slot-buy-in");
        me.Open("SendButton", WindowID.SlotGame);
        // The house looks for the machine by the veteran's seat, so the buy-in must have gone
        // through before the parameters are changed.
        me.Until(() => SlotGameWindow.game!.self_chips > 0, "the chips");
        game.House.Ask(casino =>
        {
            var machine = casino.Games.Values.OfType<SlotGame>().First(machine => machine.SeatOf(own) != null);
            // Set before the message goes out. It covers the largest bet below on all 18 lines, 18
            // times 12,500,000 or 225,000,000.
            machine.SeatOf(own)!.Chips = 9_876_543_210;
            var parameters = machine.Parameters;
            parameters["betlines_n"] = 18;
            // Starts over with the house's first line when its lines run out. Each line holds a
            // row for every reel, turned into one cell number: row 2 on reel 3 becomes 2 * Reels +
            // 3.
            parameters["betlines"] = Enumerable.Range(0, 18).Select(line => SlotRules.Lines[line % SlotRules.Lines.Count].Select((row, reel) => row * SlotRules.Reels + reel));
            parameters["linebets"] = new[] { 1, 500_000, 12_500_000 };
            casino.Send(own, Wire.Json(machine.Instance, "GET_PARAMS_ACK", parameters));
            return true;
        });
        var controls = SlotGameWindow.Instance!.controls;
        // The line count shows that the new parameters are in use, and the chips that the new sum
        // has arrived; the highest bet needs both.
        me.Until(() => SlotGameWindow.game!.bet_lines_n == 18 && SlotGameWindow.game.self_chips > 1_000_000, "the other machine");
        me.Click(controls.BetMaxButton);
        me.Look("slot");
        me.Click(controls.PayTableButton);
        me.Click("PreviousPage");
        me.Look("slot-lines");
        me.Click("ClosePayTable");
    }
}
