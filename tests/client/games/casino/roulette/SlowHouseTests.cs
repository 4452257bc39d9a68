/*
 * Plays roulette against a house whose answers are delayed by Wire.Lag, and checks which chips end
 * up laid. The constructor seats a new player before every test. A test then sets the lag, taps
 * faster than answers can come, and lets time pass until a condition holds.
 */
using static tests.client.games.casino.roulette.RoulettePlayer;

namespace tests.client.games.casino.roulette;

/// <summary>The player lays chips faster than the house answers.</summary>
public sealed class SlowHouseTests : IDisposable
{
    private readonly RoulettePlayer player = new(seed: 3);

    public SlowHouseTests() => player.Sit();

    private static bool IsToldThatItIsTooLate =>
        Board.maxBetText.IsLive && Board.maxBetText.Text == Localized.Get("roulette", "NO_MORE_BETS");

    public void Dispose() => player.Dispose();

    [Fact]
    public void Every_chip_is_laid_that_was_put_down_and_the_spin_comes_after_them()
    {
        player.Game.Wire!.Lag = TimeSpan.FromSeconds(1);
        player.Tap("Ered", "z12_4", "Ered", "Ered", "Eodd");
        player.Click("Eraser");
        player.Tap("z12_4");
        player.Click("Chip1");
        player.Tap("z12_4");
        player.Click("SpinButton");
        player.Tap("Eeven");

        player.Game.Until(() => View.HasAskedForSpin, 15);

        // Ered got three chips of 10. z12_4 got 10, lost it to the eraser and then got one Chip1,
        // 50. Eeven was tapped after the spin button, so it must be missing.
        Assert.Equal("Eodd=10 Ered=30 z12_4=50", player.Bets);
        player.Game.Until(() => IsToldThatItIsTooLate, 5);
    }

    [Fact]
    public void Chips_for_one_place_go_together_as_far_as_they_fit()
    {
        player.Game.Wire!.Lag = TimeSpan.FromSeconds(1);
        player.Tap([.. Enumerable.Repeat("z12_4", 12), "Ered", "Ered"]);
        // 100 of the 120 tapped on z12_4 fit, and 20 on Ered make 120. With 1 s of lag, 2.5 s is
        // too short for an answer to every single chip.
        player.Game.Until(() => Board.totalBet == 120, 2.5);
        Assert.Equal("Ered=20 z12_4=100", player.Bets);
        Assert.True(player.Game.Sees("roulette", "MAX_BET_EXCEEDED"));
    }

    [Fact]
    public void What_comes_too_late_is_told_and_not_laid_for_the_next_spin()
    {
        player.Game.Until(() => Table.state_seconds_left < 2);
        player.Game.Wire!.Lag = TimeSpan.FromSeconds(3);
        player.Tap("Ered", "Eodd", "Eeven");
        player.Game.Until(() => IsToldThatItIsTooLate, 8);
        Assert.Equal("Ered=10", player.Bets);

        player.Game.Wire.Lag = default;
        player.AwaitBets();
        player.Game.Pass(1);
        Assert.Equal("", player.Bets);
    }
}
