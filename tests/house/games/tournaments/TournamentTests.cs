/*
 * Takes Ann through tournaments from registration to prize, and checks her replies, her balance
 * and the ledger. Next finds or announces a tournament of a given plan, Play registers her and
 * waits until it is running, and Last finds what she heard. The operator's commands and direct
 * changes to chips shorten the way to a late stage. Since time passes when the room is told to
 * wait, the tests can name moments to the second. Ann starts with 10,000, from which the expected
 * balances are worked out.
 */
using core.net;
using house.games.tournaments;

namespace tests.house.games.tournaments;

public sealed class TournamentTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so every test has a house and an Ann of its own.
    /// </summary>
    private readonly Room room = new();
    private readonly Room.Person ann;

    public TournamentTests()
    {
        room.Casino.Start(bots: 20);
        ann = room.Enter("Ann");
    }

    private Casino Casino => room.Casino;

    /// <summary>
    /// The number of prizes is a third of the players, rounded up: 2 give one, 6 two and 18 six.
    /// Shares are whole chips and add up to the pool, so of 3001 the second gets 1050 and the first
    /// the remaining 1951.
    /// </summary>
    [Theory]
    [InlineData(1000, 2, "1000")]
    [InlineData(3001, 6, "1951 1050")]
    [InlineData(18000, 18, "6480 4140 2700 1980 1440 1260")]
    public void A_third_of_the_field_shares_the_whole_pool(int pool, int players, string shares) =>
        Assert.Equal(shares, string.Join(' ', PrizeShares.Of(pool, players)));

    [Fact]
    public void The_fee_lies_apart_until_it_is_given_back()
    {
        var cup = Next(TournamentList.Evening);
        Assert.Equal("REGISTER_ACK", ann.Ask(cup.Name, "REGISTER"));
        // The fee of 550 leaves the balance and shows up in the last field: 10,000 - 550 = 9450.
        Assert.Equal(["9450", "0", "550"], Last("GET_BALANCE_ACK").Fields.Skip(2));
        Assert.Equal("REGISTER_REJ|ALREADY", ann.Ask(cup.Name, "REGISTER"));
        Assert.Equal("UNREGISTER_ACK", ann.Ask(cup.Name, "UNREGISTER"));
        Assert.Equal(["10000", "0", "0"], Last("GET_BALANCE_ACK").Fields.Skip(2));
        // She is no longer registered, so a second withdrawal is refused and brings no second
        // refund.
        Assert.Equal("UNREGISTER_REJ|STATE", ann.Ask(cup.Name, "UNREGISTER"));
    }

    [Fact]
    public void Who_may_not_register_hears_why_and_pays_nothing()
    {
        Assert.Equal("REGISTER_REJ|PASSWORD", ann.Ask(Next(TournamentList.Private).Name, "REGISTER|front"));
        Assert.Equal("REGISTER_REJ|SUBSCRIPTION_EXPIRED", ann.Ask(Next(TournamentList.KeyHolders).Name, "REGISTER"));
        // One tournament is already running and the next name does not exist; both get the same
        // answer.
        Assert.Equal("REGISTER_REJ|STATE", ann.Ask(Casino.Tournaments.All.First(tournament => tournament.IsRunning).Name, "REGISTER"));
        Assert.Equal("REGISTER_REJ|STATE", ann.Ask(Tournament.Path + "999", "REGISTER"));
        // Checked before the operator changes the balance, so it covers all the refusals above.
        Assert.Equal(10_000, ann.Account.Balance);
        // Both values are set too low on purpose: 100 chips against a fee of 220, and 99 points
        // against 100. The refusal names what she has and what is needed.
        room.Reception.Operator.Run("balance 100");
        room.Reception.Operator.Run("points 99");
        Casino.Ledger.Announce();
        Assert.Equal("REGISTER_REJ|BALANCE|100|220", ann.Ask(Next(TournamentList.Quick).Name, "REGISTER"));
        Assert.Equal("REGISTER_REJ|XP|99|100", ann.Ask(Next(TournamentList.Points).Name, "REGISTER"));
    }

    [Fact]
    public void A_tournaments_password_can_be_guessed_ten_times_a_minute()
    {
        var cup = Next(TournamentList.Private).Name;
        for (var tries = 0; tries < 10; tries++) Assert.Equal("REGISTER_REJ|PASSWORD", ann.Ask(cup, "REGISTER|front"));
        // The right password is refused as well, because the ten tries of this minute are used up.
        Assert.Equal("REGISTER_REJ|PWD_TRIES", ann.Ask(cup, "REGISTER|backroom"));
        // One second more than the minute, so that the tries count afresh.
        room.Wait(61);
        Assert.Equal("REGISTER_ACK", ann.Ask(cup, "REGISTER|backroom"));
    }

    [Fact]
    public void A_tournament_starts_at_the_announced_minute()
    {
        // Takes the clock off the full second, so that a start time set anew when play begins
        // would differ from the one announced.
        room.Wait(1.0 / 3);
        var cup = Casino.Tournaments.Announce(TournamentList.Evening);
        var announced = cup.Start;
        room.Until(() => cup.IsRunning);
        Assert.Equal(announced, cup.Start);
    }

    [Fact]
    public void A_sit_and_go_that_is_left_again_does_not_start()
    {
        var quick = Next(TournamentList.Quick);
        ann.Ask(quick.Name, "REGISTER");
        ann.Ask(quick.Name, "UNREGISTER");
        // Registering starts a countdown that ends between 8 and 11 seconds later, as the last
        // steps of this test show.
        room.Wait(8);
        Assert.True(quick.IsWaiting);

        // Whoever comes again has the full time.
        ann.Ask(quick.Name, "REGISTER");
        // Sixteen seconds after the first registration but eight after the second. A countdown
        // that had not been begun anew would have run out.
        room.Wait(8);
        Assert.True(quick.IsWaiting);
        room.Wait(3);
        Assert.False(quick.IsWaiting);
    }

    [Fact]
    public void Eighteen_play_on_three_tables_to_the_end()
    {
        var tournament = Play(TournamentList.ThreeTables);
        // Eighteen players are spread evenly over the three tables.
        Assert.Equal([6, 6, 6], tournament.Seating.Tables.Select(table => table.Seats.Count()));
        // Somebody who only watches hears all of it, however early the player falls out.
        var bob = room.Enter("Bob");
        foreach (var table in tournament.Seating.Tables)
        {
            bob.Ask(tournament.Name, "CHOOSE_GAME|" + table.Instance);
            bob.Ask("ATTACH_VIEW");
        }
        // By then the blinds have risen, so the messages about levels and antes are among those
        // Bob has heard.
        room.Until(() => tournament.Clock.Level.Ante > 0);
        // Two who fall out in one hand could leap over the bubble.
        room.Reception.Operator.Run("as Ann tour bubble");
        room.Until(() => tournament.IsOver);

        // Without the common prefix the commands can be compared with the short names below.
        var heard = bob.Heard.Select(message => message.command![Wire.Prefix.Length..]).ToList();
        foreach (var expected in "BET_LEVEL_PARAMS ANTE BREAK_IS_COMING START_BREAK BREAK_SECS_LEFT END_BREAK RESEAT_PLAYER START_BUBBLE".Split())
            Assert.Contains(expected, heard);
        // Everybody is reported once, the winner included, although Bob watches all three tables.
        Assert.Equal(18, heard.Count(command => command == "PLAYER_FELL_OUT"));
        // From the start of the break to its end no table may begin a round.
        Assert.DoesNotContain("START_ROUND", heard[heard.IndexOf("START_BREAK")..heard.IndexOf("END_BREAK")]);
        // The fee of 1100 is gone, and a prize is added if she got one, as her place is left to
        // chance.
        Assert.Equal(10_000 - 1100 + (tournament.Placings.Single(placing => placing.Player == ann.Account).Prize?.Chips ?? 0), ann.Account.Balance);
        // The tables are closed once the tournament is over.
        Assert.DoesNotContain(Casino.Games.Values, game => game.Tournament == tournament.Name);
        Assert.True(Casino.Ledger.AddsUp);
    }

    [Fact]
    public void On_the_bubble_the_tables_play_hand_for_hand()
    {
        var tournament = Play(TournamentList.ThreeTables);
        room.Reception.Operator.Run("tour bubble");
        // Six places are paid, so the bubble has seven players left, on two tables.
        Assert.Equal([3, 4], tournament.Seating.Tables.Select(table => table.Seats.Count()).Order());
        var hands = new int[2];
        foreach (var (index, table) in tournament.Seating.Tables.Index())
            table.HandOver += _ =>
            {
                // Hands that end outside the bubble are not played in step and must not be
                // counted.
                if (!tournament.InBubble) return;
                hands[index]++;
                // A table that is done waits for the other, so neither can be more than one hand
                // ahead.
                Assert.InRange(hands[0] - hands[1], -1, 1);
            };
        room.Until(() => !tournament.InBubble);
        // With fewer than two hands each, the comparison above would have shown little.
        Assert.True(hands.Min() > 1);
        Assert.DoesNotContain("stopped", room.Log.ToString());
    }

    [Fact]
    public void No_hand_begins_at_a_table_whose_players_are_being_moved()
    {
        // Eight tournaments in a row, so that the cuts meet the tables in different states.
        for (var cup = 0; cup < 8; cup++)
        {
            var tournament = Play(TournamentList.ThreeTables);
            foreach (var remaining in (int[])[12, 6, 1])
            {
                // Her table waits for the others, and her view goes along when it is given up.
                room.Until(() => tournament.Seating.TableOf(ann.Account) is { InRound: false });
                // Makes her by far the richest, so that she is still in after each cut and the
                // test can go on finding her table.
                tournament.Seating.Seats.Single(seat => seat.Player == ann.Account).Chips += 100_000;
                tournament.CutTo(remaining);
                // Gives the moves and the next hands time to happen before the next cut.
                room.Wait(60);
            }
        }
        // A table that has failed shows up in the log and not as an exception here.
        Assert.DoesNotContain("stopped", room.Log.ToString());
    }

    [Fact]
    public void Who_is_moved_on_the_way_back_is_shown_the_new_table()
    {
        var tournament = Play(TournamentList.ThreeTables);
        // Enough chips to be sure that she survives the cut to six.
        ann.Seat.Chips += 100_000;
        // The tuple is evaluated from left to right, so the old table is noted before she comes
        // back on a new connection.
        var (old, back) = (ann.Table, room.ComeBack(ann));
        room.Until(() => old is { InRound: false });
        tournament.CutTo(6);
        room.Until(() => tournament.Seating.TableOf(ann.Account) != old);
        // Lets what is already due be carried out, so that the messages have arrived.
        room.Wait(0);
        Assert.Contains(back.Heard, message => message.command == "CA_MSG_RESEAT_PLAYER" && message.Json.Text("hashed_id") == ann.Account.Id);
        Assert.Contains(back.Heard, message => message.command == "CA_MSG_GAME_STATE" && message.manager == back.Table.Instance);
        // Whoever still asks for the old table is led to the one where she sits now.
        Assert.Contains("iname=" + back.Table.Instance, back.Ask(tournament.Name, "CHOOSE_GAME|" + old.Instance));
    }

    [Fact]
    public void Who_pays_only_a_part_of_the_ante_wins_only_as_much_from_each()
    {
        // Levels of one second bring the ante on quickly.
        var tournament = Play(TournamentList.Quick with { LevelSeconds = 1 });
        // Chips are moved by hand below, which must not happen in the middle of a hand.
        room.Until(() => tournament.Clock.Level.Ante > 0 && tournament.Seating.IsAtRest);
        var table = ann.Table;
        // Another seat gets all but three of her chips, so the total in the tournament stays the
        // same. This has to come before her own stack is set to 3.
        table.Seats.First(seat => seat != ann.Seat).Chips += ann.Seat.Chips - 3;
        ann.Seat.Chips = 3;
        table.NextCards = [.. "0e 0d 0c 0b 0a 12 27".Split().Select(Card.Parse)];
        room.Until(() => table.InRound);
        // Read while the hand runs, for Hand is that of the current round.
        var dealtIn = table.Hand!.Players.Count;
        room.Until(() => !table.InRound);
        // Her three chips all go into the ante, so she can win three from each player, her own
        // included: 15 with five dealt in.
        Assert.Equal(3 * dealtIn, ann.Seat.Chips);
    }

    [Fact]
    public void A_seat_that_was_left_plays_on_and_is_found_again_at_the_next_login()
    {
        var tournament = Play(TournamentList.Brisk);
        var table = ann.Table;
        // Even leaving the chair and logging out does not give the seat up in a tournament.
        Assert.StartsWith("SIT_OUT_ACK", ann.Ask("SIT_OUT"));
        Assert.StartsWith("LEAVE_CHAIR_ACK", ann.Ask("LEAVE_CHAIR"));
        ann.Ask("auth", "LOGOUT");
        room.Wait(120);
        // The stack may have shrunk by blinds and antes in these two minutes, but the seat is
        // still there. The fee is not given back either.
        Assert.InRange(table.SeatOf(ann.Account)!.Chips, 1000, 1600);
        Assert.Equal(9450, ann.Account.Balance);

        var guest = Room.Connect(Casino);
        room.Reception.Receive(guest, $"@auth|CA_MSG_LOGIN_SEAMLESS|{room.Reception.Auth.IssueToken(ann.Account, false)}|android|test");
        // The new login alone puts her back into the tournament, without her choosing a table.
        Assert.Equal(tournament.Name, Assert.Single(guest.Games).Tournament);
    }

    [Fact]
    public void Who_comes_in_after_the_end_is_told_the_result_once()
    {
        var tournament = Play(TournamentList.Quick);
        // She is away when the tournament ends, so the result cannot reach her at that moment.
        ann.Ask("auth", "LOGOUT");
        room.Until(() => tournament.IsOver);
        var back = room.Enter(ann.Account);

        // The second round shows that the result is not repeated when the client asks for its
        // games again.
        for (var i = 0; i < 2; i++)
        {
            back.Ask("core", "LIST_ACTIVE_GAMES");
            room.Wait(0);
        }

        Assert.Single(back.Heard, message => message.command == "CA_MSG_PLAYER_FELL_OUT");
    }

    [Fact]
    public void The_winner_of_the_satellite_is_registered_for_the_final()
    {
        var final = Next(TournamentList.Final);
        var tournament = Play(TournamentList.Satellite);
        // One chip more than the others is enough: when the operator ends the tournament, the
        // richest wins.
        ann.Seat.Chips++;
        room.Reception.Operator.Run("tour end");
        Assert.Equal(ann.Account, tournament.Placings[^1].Player);
        Assert.Contains(ann.Account, final.Players);
        // The satellite costs 1000 and pays 3510 in chips. The final's fee does not touch her
        // balance, since the seat is part of the prize.
        Assert.Equal(10_000 - 1000 + 3510, ann.Account.Balance);
        Assert.Equal("cards", Assert.Single(ann.Account.Belongings.Prizes).Article);
        // The 5500 lie in the final's pool under her name, as if she had paid them herself.
        Assert.Equal(5500, Casino.Ledger.InPrizePools(ann.Account));
        Assert.True(Casino.Ledger.AddsUp);
    }

    [Fact]
    public void Who_wins_a_seat_twice_is_told_of_the_chips_instead()
    {
        var final = Next(TournamentList.Final);
        // She pays for the final first, so the seat she wins later would be her second.
        final.Register(ann.Account);
        var tournament = Play(TournamentList.Satellite);
        ann.Seat.Chips++;
        room.Reception.Operator.Run("tour end");
        // The fee of the final is added to the prize in chips, and no seat is given.
        Assert.Equal((3510 + 5500, null), (tournament.Placings[^1].Prize!.Chips, tournament.Placings[^1].Prize!.Seat));
        // 10,000 - 5500 - 1000 + 3510 + 5500 = 12,510: she keeps the place she paid for and gets
        // its price again.
        Assert.Equal(10_000 - 5500 - 1000 + 3510 + 5500, ann.Account.Balance);
        room.Wait(0);
        Assert.Equal("5500", Last("PLAYER_FELL_OUT").Json.Nested("prize")!.Text("for_seat"));
        Assert.True(Casino.Ledger.AddsUp);
    }

    [Fact]
    public void When_the_house_closes_chips_and_points_go_back()
    {
        // Noted before the fees, because the number of points she starts with is not fixed here.
        var points = ann.Account.Points;
        ann.Ask(Next(TournamentList.Evening).Name, "REGISTER");
        ann.Ask("casino_tour", "REGISTER_PLAYER|slot_cup");
        Play(TournamentList.Points);
        room.Until(() => ann.Table.InRound);
        // 550 for the evening tournament and 200 for the slot cup leave 9250; the third tournament
        // costs 100 points.
        Assert.Equal((9250, points - 100), (ann.Account.Balance, ann.Account.Points));
        // This is what the accounts file holds, should the house not get to say good night.
        Assert.Equal((10_000, 100), (Casino.Ledger.Total(ann.Account), ann.Account.PointsInTournaments));

        Casino.ShutDown(120);
        // New registrations are refused as soon as closing is announced, while the house is still
        // open.
        Assert.StartsWith("REGISTER_PLAYER_REJ|SHUTDOWN", ann.Ask("casino_tour", "REGISTER_PLAYER|roulette_cup"));
        room.Wait(119);
        // One second before the house closes, all fees are back, even for the tournament that was
        // already being played.
        Assert.Equal((10_000, points, 0), (ann.Account.Balance, ann.Account.Points, ann.Account.PointsInTournaments));
        Assert.True(Casino.Ledger.AddsUp);
    }

    [Fact]
    public void Points_that_lay_in_a_tournament_come_back_when_the_house_opens_again()
    {
        var later = new Room();
        var player = later.Casino.OpenAccount("Ann", "", 0);
        var points = player.Points;
        // Puts the account into the state in which a house that ended in the middle of a
        // tournament leaves it.
        player.PointsInTournaments = 100;
        later.Casino.Start(bots: 0);
        Assert.Equal((points + 100, 0), (player.Points, player.PointsInTournaments));
    }

    [Theory]
    [InlineData(false, "550|0")]
    [InlineData(true, "0|0")]
    public void Whose_place_went_with_the_house_is_told_at_the_next_login(bool isFree, string fee)
    {
        var folder = Directory.CreateTempSubdirectory("places");
        // Each call opens a new house on the same accounts file, so the accounts are what the
        // houses have in common.
        Room Open()
        {
            var house = new Room(accountsFile: Path.Combine(folder.FullName, "accounts.json"));
            house.Casino.Start(bots: 60);
            return house;
        }

        var first = Open();
        Assert.Equal("REGISTER_ACK", first.Enter("Ann").Ask(first.Casino.Tournaments.NextOf(isFree ? TournamentList.Free : TournamentList.Evening)!.Name, "REGISTER"));
        // Writes the accounts while she is registered. This house is then simply left, without
        // closing.
        first.Casino.Flush();
        for (var login = 1; login <= 2; login++)
        {
            // The first time round she learns of her lost place. The second house after it must
            // know that she has been told.
            var later = Open();
            var back = later.Enter(later.Casino.Accounts.Find("Ann")!);
            back.Ask("core", "LIST_ACTIVE_GAMES");
            later.Wait(0);
            Assert.Equal(login == 1 ? [fee] : [],
                back.Heard.Where(message => message.command == "CA_MSG_ENTRY_FEE_BACK").Select(message => string.Join('|', message.Fields.Skip(2))));
            // The refund is complete at both logins, and the message does not pay it a second
            // time.
            Assert.Equal(10_000, back.Account.Balance);
            // Without this the next house would read the old file and tell her again.
            later.Casino.Flush();
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void No_name_comes_again_when_the_house_opens_again()
    {
        var folder = Directory.CreateTempSubdirectory("names");
        // Opens a house on the shared file, saves it and returns the names of its tournaments. The
        // two calls below therefore stand for two openings, one after the other.
        string[] Names()
        {
            var house = new Room(accountsFile: Path.Combine(folder.FullName, "accounts.json")).Casino;
            house.Start(bots: 20);
            house.OpenAccount($"Guest {house.Accounts.All.Count()}", "", 1000);
            house.Flush();
            return [.. house.Tournaments.All.Select(tournament => tournament.Name)];
        }

        Assert.Empty(Names().Intersect(Names()));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_hand_is_told_with_its_blinds_in_the_history()
    {
        Play(TournamentList.Quick);
        // Stays empty until the first hand is over, which is what the wait below looks for.
        string?[] told = [];
        ann.Table.HandOver += hand => told = [.. hand.Transcript.SeenBy(ann.Account).Select(happening => happening.Text("name"))];
        room.Until(() => told.Length > 0);
        // The big blind is told before the small one, and both before the cards.
        Assert.Equal("dealer big_blind small_blind deal_players", string.Join(' ', told.Take(4)));
    }

    /// <summary>
    /// A plan with no tournament open to registration gets one announced on the spot.
    /// </summary>
    private Tournament Next(TournamentPlan plan) =>
        Casino.Tournaments.NextOf(plan) ?? Casino.Tournaments.Announce(plan);

    /// <summary>
    /// Fails if she has not heard the command at all, as Last throws on an empty sequence.
    /// </summary>
    private InboundMessage Last(string command) =>
        ann.Heard.Last(message => message.command == Wire.Prefix + command);

    // Returns in the warm-up.
    private Tournament Play(TournamentPlan plan)
    {
        var tournament = Next(plan);
        // If she is refused, the test ends here rather than waiting for a tournament without her.
        Assert.Equal("REGISTER_ACK", ann.Ask(tournament.Name, "REGISTER"));
        room.Until(() => tournament.IsRunning);
        // Begins to watch before the first hand, so that she hears the table from its beginning.
        ann.Ask("ATTACH_VIEW");
        return tournament;
    }
}
