using core.runtime.utils;
using house;
using house.games.poker.hands;
using house.people.history;
using tests.core;

namespace tests.house.people;

public sealed class HistoryTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("history").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_hand_is_kept_for_each_player_with_no_cards_but_the_own_and_the_shown_ones()
    {
        var room = new Room();
        Room.Person[] people = [room.Enter("Anna"), room.Enter("Bert"), room.Enter("Cleo")];
        var table = people[0].Create();
        foreach (var person in people)
        {
            room.Casino.Ledger.GiveVipDays(person.Account, 1, Reason.Opening);
            person.Sit(table).Whim = question => question.Kind == QuestionKind.Show ? "SHOW_A|N" : null;
        }
        people[2].Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        var hands = new List<(Account Player, Card[] Cards, bool Shown)[]>();
        room.Casino.RoundPlayed += round =>
        {
            if (round.Player == people[0].Account)
                hands.Add([.. ((Hand)round.Details!).Players.Select(seat => (seat.Player, seat.Cards, seat.Shown))]);
        };
        room.Until(() => hands.Count == 8);

        var rounds = Rounds(people[0]);
        Assert.Equal(8, rounds.Count);
        Assert.Contains(hands, hand => hand.Count(seat => !seat.Shown && seat.Player != people[0].Account) == 2);
        foreach (var (round, hand) in rounds.Zip(hands))
        {
            var text = StringUtils.zlibBase64DecodeStr(people[0].Ask("history", "GET_GAME_ROUND|" + round.Text("id")).Split('|')[2], true);
            Assert.Matches("\"best_hand_rank\":\"0x[0-9a-f]{6}\"", text);
            var results = Record.Parse(text).Records("events").Last().Records("players");
            foreach (var ((player, cards, shown), result) in hand.Zip(results))
            {
                var open = shown || player == people[0].Account;
                Assert.All(cards, card => Assert.Equal(open, text.Contains(HandRank.getColorValue(card.Suit << 4 | card.Value))));
                Assert.Equal(open, result.Has("best_hand") || result.Has("best_hand_rank"));
            }
        }

        // What has been asked for is kept up to date, and only its owner gets it, as
        // long as the VIP days last.
        room.Until(() => hands.Count == 9);
        Assert.Equal(9, Latest(people[0], "game_rounds").Count);
        Assert.Equal("GET_GAME_ROUND_REJ|ID", people[1].Ask("history", "GET_GAME_ROUND|" + rounds[0].Text("id")));
        room.Casino.Ledger.EndVip(people[0].Account);
        Assert.StartsWith("GET_GAME_ROUND_REJ", people[0].Ask("history", "GET_GAME_ROUND|" + rounds[0].Text("id")));
        Assert.StartsWith("LIST_LOGIN_SESSIONS_REJ", people[0].Ask("history", "LIST_LOGIN_SESSIONS"));
    }

    [Fact]
    public void A_visit_ends_when_the_player_goes_and_not_when_the_empty_seat_does()
    {
        var room = new Room(accountsFile: Path.Combine(folder, "accounts.json"));
        var (anna, bert) = (room.Enter("Anna"), room.Enter("Bert"));
        anna.Sit(anna.Create());
        bert.Sit(anna.Table);
        room.Wait(20);
        var seenLast = room.Casino.Now;
        room.Casino.Drop(room.Casino.GuestOf(anna.Account)!);
        room.Wait(100);

        var visit = Assert.Single(HistoryOf(anna.Account).Visits);
        Assert.Equal((seenLast, room.Casino.Ledger.Total(anna.Account)), (visit.End, visit.EndBalance));
        Assert.Contains(HistoryOf(anna.Account).SittingsOf(visit.Id), sitting => sitting.End > seenLast);
    }

    [Fact]
    public void The_visit_that_a_player_looks_at_goes_on()
    {
        var room = new Room();
        var anna = room.Enter("Anna");
        room.Casino.Ledger.GiveVipDays(anna.Account, 1, Reason.Opening);
        anna.Ask("history", "LIST_LOGIN_SESSIONS");
        room.Wait(600.5);
        Assert.Equal(Wire.Text(room.Casino.Now), Latest(anna, "login_sessions").Single().Text("end_date"));
    }

    [Fact]
    public void Lists_that_never_were_are_not_remembered()
    {
        var room = new Room();
        var anna = room.Enter("Anna");
        room.Casino.Ledger.GiveVipDays(anna.Account, 1, Reason.Opening);
        var guest = room.Casino.GuestOf(anna.Account)!;
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var number = 0; number < 50_000; number++)
        {
            room.Reception.Receive(guest, $"@history|CA_MSG_LIST_GAME_ROUNDS|{number:D32}");
            guest.Flush(room.Casino.Uptime, _ => { }, Task.CompletedTask);
        }

        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 2 << 20);
    }

    [Fact]
    public void A_visit_lasts_until_the_house_closes()
    {
        var clock = new DrivenClock();
        var house = House.Start(new HouseOptions { Clock = clock, TrialAccounts = true, Bots = 0, AccountsFile = Path.Combine(folder, "accounts.json") });
        using var intruder = new Intruder(house).LogIn();
        var player = house.Ask(casino => casino.Accounts.Find("player")!);
        clock.Advance(30);
        var closed = house.Ask(casino => casino.Now);
        house.Dispose();

        Assert.Equal(closed, Assert.Single(HistoryOf(player).Visits).End);
    }

    [Fact]
    public void The_file_keeps_the_latest_thousand_rounds_and_bears_a_torn_line()
    {
        var path = Path.Combine(folder, "one.jsonl");
        var visit = new Visit("v", default, default, 5, 5, "");
        var history = Open();
        for (var number = 1; number <= 2500; number++) history.Add(Entry(number));
        Assert.InRange(File.ReadLines(path).Count(), 1000, 2010);
        File.AppendAllText(path, "{\"Round\":{}}\n{\"Visit\":{\"Id\":\"to");

        Open().Add(Entry(2501));
        history = Open();
        Assert.Equal(visit, Assert.Single(history.Visits));
        Assert.Equal(["s1", "s2"], history.SittingsOf("v").Select(sitting => sitting.Id));
        Assert.Equal(Enumerable.Range(1502, 1000), history.RoundsOf("s1").Concat(history.RoundsOf("s2")).Select(round => (int)round.Number));

        PlayerHistory Open() => new(new HistoryFile(path, new HouseLog(null)));

        HistoryEntry Entry(int number) =>
            new(visit, new Sitting($"s{number / 1000}", "v", default, default, "", "", "", "", 6),
            new KeptRound($"r{number}", $"s{number / 1000}", number, default, default, 1, 1, 1, []));
    }

    private PlayerHistory HistoryOf(Account player) =>
        new(new HistoryFile(Path.Combine(folder, "history", player.Id + ".jsonl"), new HouseLog(null)));

    private static List<Record> Rounds(Room.Person person)
    {
        person.Ask("history", "LIST_LOGIN_SESSIONS");
        person.Ask("history", "LIST_GAME_SESSIONS|" + Latest(person, "login_sessions").Single().Text("id"));
        person.Ask("history", "LIST_GAME_ROUNDS|" + Latest(person, "game_sessions").Single().Text("id"));
        return Latest(person, "game_rounds");
    }

    private static List<Record> Latest(Room.Person person, string list) =>
        [.. person.Heard.FindLast(message => message.command == $"CA_MSG_LIST_{list.ToUpperInvariant()}_ACK")!.Json.Records(list)];
}
