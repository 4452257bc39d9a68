using core.models.players;

namespace tests.core.models;

public class PlayerTests : CoreTest
{
    [Fact]
    public void A_new_player_sits_nowhere_and_has_all_timers_at_rest()
    {
        var player = new Player();
        Assert.Equal((-1, PlayerState.NONE, PlayerTimerType.NORMAL, false), (player.chair, player.state, player.timer_state, player.cards_shown));
        Assert.Null(player.id);
        Assert.Null(player.note);
        Assert.Equal(Enum.GetValues<PlayerTimerType>(), player.timers.Keys);

        var dump = player.toDynamic();
        Assert.Equal(("-1", "NONE", "null", false), (dump.Text("chair"), dump.Text("state"), dump.Text("id"), dump.Has("gift")));
        Assert.Equal(0.0, dump["pool_time_left"]);
    }

    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(false, 0, 37)]
    [InlineData(true, 37, 0)]
    public void The_first_card_says_whether_cards_are_shown(bool shown, params int[] cards) =>
        Assert.Equal(shown, new Player { cards = [.. cards] }.cards_shown);

    [Theory]
    [InlineData(1 | 2 | 4 | 1 << 16 | 1 << 17, true)]
    [InlineData(8, false)]
    public void Privileges_are_bits(int privs, bool all)
    {
        var player = new Player { privs = privs };
        Assert.All([player.is_stealth, player.is_admin, player.is_moderator, player.is_manual_op, player.is_celeb], has => Assert.Equal(all, has));
    }

    [Fact]
    public void States_travel_as_their_positions()
    {
        var player = new Player();
        Assert.Equal(4, player.stateToInt(PlayerState.PLAYING));
        Assert.Equal(PlayerState.PLAYING, player.intToState(4));
        Assert.Null(player.intToState(5));
        Assert.Null(player.intToState(-1));
    }

    [Fact]
    public void A_timer_counts_pauses_and_goes_on()
    {
        var player = new Player();
        var events = new Events(player);
        player.set_timer_total(PlayerTimerType.NORMAL, 30);
        player.start_timer(PlayerTimerType.NORMAL);
        Clock.Advance(10);
        Assert.Equal((10, 20), (player.timer!.elapsed, player.timer.left));

        player.pause_timer(PlayerTimerType.NORMAL);
        Clock.Advance(100);
        Assert.Equal(10, player.timer.elapsed);

        player.start_timer(PlayerTimerType.NORMAL);
        Clock.Advance(25);
        Assert.Equal((35, 0), (player.timer.elapsed, player.timer.left));
        Assert.Equal(["TIMER_START", "TIMER_START"], events.Take());

        // A new allowance stops the timer; one at rest is stopped in silence.
        player.set_timer_total(PlayerTimerType.NORMAL, 15);
        player.stop_timer(PlayerTimerType.NORMAL);
        Assert.Equal((0, 15), (player.timer.elapsed, player.timer.left));
        Assert.Equal(["TIMER_STOP"], events.Take());
    }

    [Fact]
    public void Time_used_can_be_set_and_a_second_start_drops_the_running_stretch()
    {
        var player = new Player();
        player.set_timer_elapsed(PlayerTimerType.SHOW, 12.5);
        Assert.Equal(12.5, player.get_timer_elapsed(PlayerTimerType.SHOW));
        player.start_timer(PlayerTimerType.SHOW);
        Clock.Advance(5);
        Assert.Equal(17.5, player.get_timer_elapsed(PlayerTimerType.SHOW));
        player.start_timer(PlayerTimerType.SHOW);
        Assert.Equal(12.5, player.timer!.elapsed);
        Assert.Equal(PlayerTimerType.SHOW, player.timer_state);
    }

    [Theory]
    [InlineData(19, PlayerTimerType.NORMAL, 1)]
    [InlineData(20, PlayerTimerType.POOL, 30)]
    [InlineData(37, PlayerTimerType.POOL, 13)]
    [InlineData(60, PlayerTimerType.POOL, 0)]
    public void The_time_bank_counts_from_the_end_of_the_turn_whoever_looks_first(int after, PlayerTimerType running, int left)
    {
        var player = new Player();
        player.set_timer_total(PlayerTimerType.NORMAL, 20);
        player.set_timer_total(PlayerTimerType.POOL, 30);
        player.start_timer(PlayerTimerType.NORMAL);
        Clock.Advance(after);
        player.use_time_bank();
        player.use_time_bank();
        Assert.Equal((running, left), (player.timer_state, player.timer!.left));
    }

    [Fact]
    public void Only_force_stops_the_time_bank()
    {
        var player = new Player();
        foreach (var type in Enum.GetValues<PlayerTimerType>()) player.start_timer(type);
        player.stop_timers(PlayerTimerType.NORMAL);
        player.stop_timer(PlayerTimerType.POOL);
        Assert.Equal([PlayerTimerType.NORMAL, PlayerTimerType.POOL], player.timers.Where(timer => timer.Value.running).Select(timer => timer.Key));
        player.stop_timer(PlayerTimerType.POOL, true);
        player.stop_timers();
        Assert.DoesNotContain(player.timers.Values, timer => timer.running);
    }
}
