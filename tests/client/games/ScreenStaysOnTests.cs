/*
 * Checks when Screen.StaysOn ends, by giving the client single long frames: at a machine it
 * outlasts 601 seconds, after a logout it does not.
 */
using tests.client.games.casino;

namespace tests.client.games;

public sealed class ScreenStaysOnTests
{
    [Fact]
    public void The_screen_may_go_dark_ten_minutes_after_the_last_touch_but_not_in_a_game()
    {
        using var player = new MachinePlayer();
        player.Sit(MachinePlayer.Garden);
        Assert.True(StaysOnAfter(601));

        LoginController.Instance.Logout();
        player.Client.Until(() => MachinePlayer.Current == WindowID.Login);
        Assert.False(StaysOnAfter(601));
        App.Current.Input.KeyDown(Key.LeftShift);
        Assert.True(StaysOnAfter(0));
        // The key has started the count anew: 590 seconds are within the ten minutes, 20 more make
        // 610.
        Assert.True(StaysOnAfter(590));
        Assert.False(StaysOnAfter(20));
    }

    // One long frame: what is said to the house has no time in it.
    private static bool StaysOnAfter(float seconds)
    {
        App.Current.Step(seconds);
        return Screen.StaysOn;
    }
}
