using client.games.menu;
using static tests.client.doors.Visitor;

namespace tests.client.doors;

/// <summary>
/// Every window is left by the back button and by Escape, and both lead to where the player came from.
/// </summary>
public sealed class WayBackTests : IDisposable
{
    // Only a login through a social account leads to the first, and the second is
    // switched off. The third lies over the lobby.
    private static readonly WindowID[] withoutDoor = [WindowID.RegisterSocialUsername, WindowID.BackgroundChooser, WindowID.Ad];

    private readonly Visitor visitor = new();

    public void Dispose() => visitor.Dispose();

    [Fact]
    public void Back_and_Escape_lead_to_the_same_window_and_in_a_game_Escape_is_the_menu()
    {
        var doors = Wings.SelectMany<string, Door>(visitor.DoorsOf).DistinctBy(door => (door.Window, door.Back)).ToList();
        foreach (var door in doors)
        {
            visitor.Enter(door);
            if (door.Back is { } back) GoBackBothWays(door, back);
            else if (InGameMenu.instance is { IsLive: true } menu) LeaveGame(door, menu);
            else Stay(door);
        }

        var windows = Enum.GetValues<WindowID>().Where(id => WindowManager.Instance.GetWindow(id) != null);
        Assert.Empty(windows.Except(withoutDoor).Except(doors.Select(door => door.Window)));
        Assert.DoesNotContain(visitor.Client.Lines, line => line.StartsWith("Exception"));
    }

    [Fact]
    public void Escape_closes_what_lies_over_a_window_and_does_nothing_else()
    {
        foreach (var (door, open, sign) in visitor.Panels())
        {
            visitor.Enter(door);
            open();
            visitor.Look(1);
            var shown = visitor.Client.Eyes.Find(sign);
            Escape();
            Assert.Equal((sign, false, door.Window), (sign, shown.ActiveInScene, Current));
            Assert.False(InGameMenu.instance?.Bar.IsLive == true, $"Escape at {sign} also opens the game's menu");
        }
    }

    private void GoBackBothWays(Door door, WindowID back)
    {
        visitor.Client.Eyes.Click(WindowManager.Instance.Header.HeaderBackButton);
        visitor.Look(1);
        Assert.True(Current == back, $"Back leads from {door.Name} to {Current}");
        visitor.Enter(door);
        // In a field that is typed in, a first press only ends the typing.
        if (Focus.Current?.Get<TextInput>() is { IsEditing: true }) Escape();
        Escape();
        Assert.True(Current == back, $"Escape leads from {door.Name} to {Current}");
        Assert.False(InGameMenu.instance?.Bar.IsLive == true, $"Escape from {door.Name} also opens the game's menu");
    }

    private void LeaveGame(Door door, InGameMenu menu)
    {
        foreach (var isOpen in (bool[])[true, false, true])
        {
            Escape();
            Assert.Equal((door.Window, isOpen), (Current, menu.Bar.IsLive));
        }
        visitor.Client.Eyes.Click(Localized.Get("menu", "BACK_GAME_CHOOSER"));
        Assert.Equal(WindowID.GameChooser, Current);
    }

    // Nothing lies behind the login and the lobby.
    private void Stay(Door door)
    {
        Assert.False(WindowManager.Instance.IsBackButtonVisible());
        Escape();
        Escape();
        Assert.Equal(door.Window, Current);
    }

    private void Escape()
    {
        visitor.Client.Eyes.Press(Key.Escape);
        visitor.Look(1);
    }
}
