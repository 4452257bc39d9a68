using client.ui.kit;

namespace tests.client.ui;

public sealed class WindowManagerTests : UiTest
{
    private readonly List<string> notes = [];
    private readonly NotedWindow lobby, tables, info;

    public WindowManagerTests()
    {
        lobby = new NotedWindow(WindowID.GameChooser, notes);
        tables = new NotedWindow(WindowID.PokerLobby, notes);
        info = new NotedWindow(WindowID.PokerInfo, notes);
        Open(lobby, tables, info);
        Windows.OnBeforeWindowChange += (from, to) => notes.Add($"before {from?.ID}>{to.ID}");
        Windows.OnAfterWindowChange += (from, to) => notes.Add($"after {from?.ID}>{to.ID}");
    }

    [Fact]
    public void Windows_come_and_go_in_order_and_the_way_back_is_remembered()
    {
        Windows.ShowWindow(WindowID.GameChooser);
        Robot.Step();
        Windows.ShowWindow("PokerLobby");
        Assert.Equal(
            ["before >GameChooser", "+GameChooser", "after >GameChooser", "before GameChooser>PokerLobby", "-GameChooser", "+PokerLobby"], notes);
        Robot.Step();
        Assert.True(Windows.IsBackButtonVisible());
        Assert.False(lobby.Node.Active);
        notes.Clear();

        Windows.Back();
        Assert.True(Windows.IsGoingBack && Windows.ActivatedFromBack);
        Robot.Step();
        Assert.Equal(["before PokerLobby>GameChooser", "-PokerLobby", "+GameChooser", "after PokerLobby>GameChooser"], notes);
        Assert.False(Windows.IsGoingBack || Windows.IsBackButtonVisible());
        notes.Clear();
        Windows.Back();
        Assert.Empty(notes);
    }

    [Fact]
    public void A_window_begins_anew_only_when_somebody_opens_it()
    {
        ShowAll();
        Windows.Refresh();
        Assert.Equal(["+PokerInfo"], notes);
        Windows.Back();
        Assert.Equal((1, 1, 1), (lobby.TimesOpened, tables.TimesOpened, info.TimesOpened));
        Windows.ShowWindow(WindowID.PokerLobby);
        Windows.ShowWindow(WindowID.GameChooser);
        Assert.Equal((2, 2, 1), (lobby.TimesOpened, tables.TimesOpened, info.TimesOpened));
    }

    [Fact]
    public void A_window_further_down_closes_all_above_it()
    {
        ShowAll();
        Windows.ShowWindow(WindowID.GameChooser);
        Assert.Same(lobby, Windows.CurrentWindow);
        Assert.True(Windows.IsGoingBack);
        Assert.False(Windows.ActivatedFromBack);
        Assert.Equal(["-PokerInfo", "-PokerLobby", "before PokerInfo>GameChooser", "-PokerInfo", "+GameChooser"], notes);
        Assert.Equal("UNKNOWN", Windows.PreviousWindowName);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_window_that_another_opens_as_it_closes_goes_with_it(bool all)
    {
        Windows.ShowWindow(WindowID.GameChooser);
        Windows.ShowWindow(WindowID.PokerInfo);
        info.Deactivating = () => Windows.ShowWindow(WindowID.PokerLobby);
        if (all) Windows.HideAllWindows();
        else Windows.ShowWindow(WindowID.GameChooser);
        Robot.Step();
        Assert.Same(all ? null : lobby, Windows.CurrentWindow);
        Assert.False(tables.Node.Active);
    }

    [Fact]
    public void Closing_and_the_back_button_respect_whoever_took_it_over()
    {
        ShowAll();
        Windows.CloseWindow(WindowID.PokerLobby);
        Assert.Equal("GameChooser", Windows.PreviousWindowName);
        var asked = 0;
        Windows.OverrideBackButton((_, to) => asked += to == lobby ? 1 : 100);
        Windows.Back();
        Windows.CloseWindow(WindowID.PokerInfo);
        Assert.Equal((2, info), (asked, Windows.CurrentWindow));
        Windows.RestoreBackButton();
        Windows.CloseWindow(WindowID.PokerInfo);
        Assert.Same(lobby, Windows.CurrentWindow);
    }

    [Fact]
    public void Escape_goes_back_once_and_never_past_what_it_closes()
    {
        var (field, list) = (Ui.Input(), Ui.Dropdown("6", "10"));
        info.Compose(Ui.Column(10, field, list));
        ShowAll();

        Windows.MessageBox("Stop!");
        Robot.Step(5);
        Stays(() => Robot.TryFind("Stop!") == null);
        Windows.ToggleMenuBar();
        Robot.Wait(0.5f);
        Stays(() => !Windows.MenuBar.Bar.Node.Active);
        Robot.Click(field);
        Stays(() => !field.IsEditing);
        Robot.Click(list);
        Assert.True(list.IsOpen);
        Stays(() => !list.IsOpen);

        Robot.Press(Key.Escape).Step(2);
        Assert.Same(tables, Windows.CurrentWindow);

        void Stays(Func<bool> closed)
        {
            Robot.Press(Key.Escape).Wait(0.5f);
            Assert.True(closed());
            Assert.Same(info, Windows.CurrentWindow);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Under_the_sign_for_waiting_only_a_header_can_be_clicked(bool hasHeader)
    {
        var clicks = 0;
        tables.HeaderSettings.IsHeaderVisible = info.HeaderSettings.IsHeaderVisible = hasHeader;
        var corner = Kit.FlatIcon("icons/menu", () => clicks++);
        info.Compose(corner.At(Edge.TopRight));
        ShowAll();
        Windows.ShowLoading(true);
        Robot.Wait(1).Click(hasHeader ? Windows.Header.HeaderBackButton : corner).Step();
        Assert.Equal((0, hasHeader ? tables : info), (clicks, Windows.CurrentWindow));
    }

    [Fact]
    public void A_failing_window_or_listener_keeps_nothing_away()
    {
        Windows.OnBeforeWindowChange += (_, _) => throw new InvalidOperationException("listener");
        lobby.Activating = () => throw new InvalidOperationException("window");
        Windows.ShowWindow(WindowID.GameChooser);
        Assert.True(lobby.Node.ActiveInScene);
        Assert.Contains(Lines, line => line.Contains("Error while initializing window GameChooser") && line.Contains("window"));

        foreach (var wrong in new[] { "gamechooser", "10", "Slot" }) Windows.ShowWindow(wrong);
        Windows.ShowWindow(WindowID.Profile);
        Open(new NotedWindow(WindowID.GameChooser, notes));
        Assert.Same(lobby, Windows.GetWindow(WindowID.GameChooser));
        Assert.Contains(Lines, line => line.Contains("Undefined window ID \"10\""));
        Assert.Contains(Lines, line => line.Contains("Unregistered window Profile"));
        Assert.Contains(Lines, line => line.Contains("Window id registered twice: GameChooser"));
    }

    [Fact]
    public void Other_threads_hand_over_their_calls()
    {
        var main = Environment.CurrentManagedThreadId;
        var ran = 0;
        var worker = new Thread(() => Windows.ThreadSafeCall(() =>
        {
            ran = Environment.CurrentManagedThreadId;
            Windows.ThreadSafeCall(() => ran *= -1);
        }));
        worker.Start();
        worker.Join();
        Robot.Step();
        Assert.Equal(-main, ran);
    }

    [Fact]
    public void The_side_menu_opens_again_after_it_was_hidden_in_mid_slide()
    {
        Windows.ShowWindow(WindowID.GameChooser);
        Windows.ToggleMenuBar();
        Robot.Wait(0.1f);
        Windows.MenuBar.Show(false);
        Robot.Wait(0.5f);
        Windows.MenuBar.Show();
        Windows.MenuBar.CloseImmediate();
        Windows.ShowMenuBar(true, 2);
        Robot.Wait(0.5f);
        Assert.True(Windows.MenuBar.Bar.Node.ActiveInScene);
        var at = Windows.MenuBar.Bar.Rect.Pixels;
        Assert.Equal(0, at.X);
        // The sheet behind the menu isn't seen.
        Robot.Press(Key.Tab);
        Assert.Same(Windows.MenuBar.MenuButtons.First(entry => entry.IsLive).Node, Focus.Current);
        Windows.ToggleMenuBar();
        Robot.Wait(0.5f);
        Assert.False(Windows.MenuBar.Bar.Node.Active);
    }

    private void ShowAll()
    {
        foreach (var id in new[] { WindowID.GameChooser, WindowID.PokerLobby, WindowID.PokerInfo })
        {
            Windows.ShowWindow(id);
            Robot.Step();
        }
        notes.Clear();
    }
}
