/*
 * Checks how a window that needs data behaves between its request and the answer: content hidden,
 * the old picture kept briefly, then a loading sign, and at last giving up. AskingWindow stands in
 * for such a window. Its Asked action runs as the request starts and may answer at once through
 * DataReady, while leaving it null means that no answer comes. Time passes only through Robot, in
 * frames of 0.1 seconds, so the limits can be tested from both sides.
 */
namespace tests.client.ui;

public sealed class DataDisplayWindowTests : UiTest
{
    private const string Short = "One moment…", Long = "This is taking a little longer. Please stay with us.";

    private readonly AskingWindow window = new();

    public DataDisplayWindowTests()
    {
        // The game chooser is shown first, so that there is a window to fall back on when the
        // request fails or the player goes back.
        Open(new NotedWindow(WindowID.GameChooser, []), window);
        Windows.ShowWindow(WindowID.GameChooser);
        Robot.Frame = 0.1f;
    }

    [Fact]
    public void Data_at_hand_is_shown_at_once()
    {
        // The answer comes from inside StartDataRequest, before ShowWindow has returned.
        window.Asked = window.DataReady;
        Windows.ShowWindow(WindowID.Profile);
        Assert.True(window.Content.Active);
        // Revealing the content must not switch on a node that the window itself had built as
        // hidden.
        Assert.False(window.Hidden.Active);
        Robot.Wait(2);
        Assert.False(Windows.LoadingPanel.Active);
    }

    [Fact]
    public void A_slow_answer_is_waited_for_with_the_content_hidden()
    {
        Windows.ShowWindow(WindowID.Profile);
        // The sign comes up between 0.8 and 1.2 seconds, so a quick answer never makes it flash.
        Robot.Wait(0.8f);
        Assert.False(window.Content.Active || Windows.LoadingPanel.Active);
        Robot.Wait(0.4f);
        Assert.Equal((true, Short), (Windows.LoadingPanel.Active, Windows.LoadingText.Text));
        window.DataReady();
        Assert.True(window.Content.Active && !Windows.LoadingPanel.Active);
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.6f, false)]
    public void The_picture_from_before_stays_until_the_answer_but_only_for_a_moment(float seconds, bool stays)
    {
        Windows.ShowWindow(WindowID.Profile);
        Robot.Wait(seconds);
        Assert.Equal(stays, App.Current.IsPictureKept);
        window.DataReady();
        Robot.Step();
        Assert.False(App.Current.IsPictureKept);
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 30)]
    public void Without_an_answer_the_window_gives_up(bool patient, int seconds)
    {
        if (patient) window.Asked = window.EnableLongTimeout;
        Windows.ShowWindow(WindowID.Profile);
        // Half a second before the limit the window must still be there, and half a second after
        // it must be gone. EnableLongTimeout moves that limit from 10 to 30 seconds and changes
        // the words.
        Robot.Wait(seconds - 0.5f);
        Assert.Equal((window, patient ? Long : Short), (Windows.CurrentWindow, Windows.LoadingText.Text));
        Robot.Wait(1);
        Assert.Equal(WindowID.GameChooser, Windows.CurrentWindow?.ID);
        Assert.NotNull(Robot.TryFind("No answer came. Please try again."));
        Assert.False(Windows.LoadingPanel.Active);
    }

    [Fact]
    public void Coming_back_asks_again()
    {
        var asked = 0;
        window.Asked = () => asked++;
        Windows.ShowWindow(WindowID.Profile);
        Robot.Wait(3);
        Windows.Back();
        Assert.False(Windows.LoadingPanel.Active);
        // With the 3 seconds from before this makes 12, past the limit of 10: the timeout of a
        // window that was left must not raise a message.
        Robot.Wait(9);
        Assert.False(Windows.HasPopup);
        Windows.ShowWindow(WindowID.Profile);
        Assert.Equal(2, asked);
    }

    private sealed class AskingWindow : DataDisplayWindow
    {
        public Node Content = null!, Hidden = null!;

        public Action? Asked { get; set; }

        protected override void StartDataRequest() => Asked?.Invoke();

        protected override void Build()
        {
            ID = WindowID.Profile;
            Compose(Content = Ui.Box(), Hidden = Ui.Box().Show(false));
        }
    }
}
