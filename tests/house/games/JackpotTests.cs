using core.state;

namespace tests.house.games;

public sealed class JackpotTests : IDisposable
{
    private const string Poker = GameManager.JACKPOT_GROUP_POKER, Slots = GameManager.JACKPOT_GROUP_SLOT;

    private readonly string folder = Directory.CreateTempSubdirectory("jackpots").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    // The first hand, the board, the second hand.
    [Theory]
    [InlineData("09 19  29 39 3a 3b 02  3c 3d", true)]
    [InlineData("09 19  29 39 3a 1a 02  0a 2a", true)]
    [InlineData("09 19  29 39 3a 3b 02  0e 1e", false)]
    [InlineData("09 19  29 03 3a 1a 02  0a 2a", false)]
    [InlineData("02 13  09 19 29 39 0e  04 15", false)]
    public void Only_a_beaten_four_of_a_kind_or_better_wins_the_poker_jackpot(string cards, bool hit)
    {
        var room = new Room();
        var jackpots = room.Casino.Jackpots;
        var seed = jackpots[Poker];
        jackpots[Poker] = 700_000;
        Room.Person[] people = [room.Enter("Anna"), room.Enter("Bert")];
        var table = people[0].Create();
        table.NextCards = [.. cards.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Card.Parse)];
        foreach (var person in people) person.Sit(table);
        var rounds = new List<PlayedRound>();
        room.Casino.RoundPlayed += rounds.Add;
        room.Until(() => rounds.Count == 2);

        var rich = rounds.FindAll(round => round.Player.Balance > 700_000);
        Assert.Equal(hit ? [0m] : [], rich.Select(round => round.Won));
        Assert.Equal(hit ? seed : 700_000, jackpots[Poker]);
        Assert.All(people, person => Assert.Equal(hit, person.Heard.Exists(message => message.command == "CA_MSG_JACKPOT_HIT")));
        Assert.True(room.Casino.Ledger.AddsUp);
    }

    [Fact]
    public void A_jackpot_grows_with_the_stakes_alone_and_outlasts_the_house_and_a_share_starts_anew()
    {
        var file = Path.Combine(folder, "accounts.json");
        var room = new Room(accountsFile: file);
        var jackpots = room.Casino.Jackpots;
        var (pokerSeed, slotSeed) = (jackpots[Poker], jackpots[Slots]);
        var anna = room.Enter("Anna");
        room.Wait(600);
        room.Casino.Report(new PlayedRound(anna.Create(), anna.Account, 1, room.Casino.Now, 9000, 5000, 0));
        Assert.Equal((pokerSeed + 50, slotSeed), (jackpots[Poker], jackpots[Slots]));

        jackpots[Slots] = slotSeed + 4000;
        jackpots.Hit(Slots, anna.Account, 0.25m);
        Assert.Equal(10_000 + (slotSeed + 4000) / 4, anna.Account.Balance);
        room.Casino.Flush();

        var next = new Room(accountsFile: file).Casino.Jackpots;
        Assert.Equal((pokerSeed + 50, slotSeed + 3000), (next[Poker], next[Slots]));
    }
}
