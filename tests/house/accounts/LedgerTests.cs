namespace tests.house.accounts;

public sealed class LedgerTests
{
    private readonly Room room = new();

    private Ledger Ledger => room.Casino.Ledger;

    [Fact]
    public void What_is_not_there_is_refused_and_nothing_moves()
    {
        var (ann, bea) = (room.Enter("Ann").Account, room.Enter("Bea").Account);

        Assert.Throws<Refusal>(() => Ledger.Transfer(ann, bea, 10_001));
        Assert.Throws<Refusal>(() => Ledger.Take(ann, 10_001, Reason.Gift));
        Assert.Throws<Refusal>(() => Ledger.TakePoints(ann, 1501, Reason.BonusShop));
        Assert.Throws<ArgumentOutOfRangeException>(() => Ledger.Transfer(ann, bea, -1));

        Assert.Equal((10_000, 10_000, 1500), (ann.Balance, bea.Balance, ann.Points));
        Assert.True(Ledger.AddsUp);
    }

    [Fact]
    public void The_player_hears_where_the_chips_are_and_a_lost_one_is_noticed()
    {
        var ann = room.Enter("Ann");
        ann.Sit(ann.Create());

        var told = ann.Heard.Last(message => message.command == "CA_MSG_GET_BALANCE_ACK");
        Assert.Equal(["9000", "1000", "0"], told.Fields.Skip(2));
        Assert.True(Ledger.AddsUp);
        ann.Seat.Chips--;
        Assert.False(Ledger.AddsUp);
    }

    [Fact]
    public void Seeded_rounds_say_nothing_about_each_other()
    {
        var source = new RandomSource(7);
        var numbers = Enumerable.Range(0, 10_000).Select(round => source.For("roulette-1", round).Next(37)).ToList();

        var steps = numbers.Zip(numbers.Skip(1), (one, next) => (next - one + 37) % 37).CountBy(step => step);

        // The four commonest of 37 steps make 11 % when all are alike.
        Assert.InRange(steps.Select(step => step.Value).OrderDescending().Take(4).Sum(), 1000, 1300);
    }
}
