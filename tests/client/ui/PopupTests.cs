/*
 * Checks message boxes, questions, the waiting sign and the progress bar: who comes next, who has
 * the keyboard, and what happens to boxes whose player or window is gone. Boxes are asked for in a
 * row through Windows and shown one at a time, and Robot clicks and types as a player would. The
 * list said collects the answers in their order. Before pressing Enter on a fresh box the tests
 * let half a second pass, because an Enter that comes too early is not taken as an answer.
 */
using client.ui.kit;
using client.ui.popups.payment;
using core.models.players;

namespace tests.client.ui;

public sealed class PopupTests : UiTest
{
    private readonly List<string> said = [];

    /// <summary>
    /// One frame passes before any test asks for a box.
    /// </summary>
    public PopupTests() => Robot.Step();

    [Fact]
    public void Boxes_wait_for_their_turn_and_none_blocks_the_next()
    {
        Windows.MessageBox("first");
        Windows.MessageBoxEx("second", () => said.Add("second closed"));
        Windows.MessageBoxEx("third", () => said.Add("third closed"));
        Windows.MessageBox("fourth");
        Assert.NotNull(Robot.TryFind("first"));
        Assert.Null(Robot.TryFind("second"));

        // Hiding removes only the box that is open. Those that wait keep their place, and the
        // second one comes up next.
        Windows.HideMessages();
        Robot.Step(10).Click("OK");
        Assert.Equal(["second closed"], said);
        Robot.Step(10).Click("OK");
        Assert.Equal(["second closed", "third closed"], said);
        Assert.NotNull(Robot.TryFind("fourth"));
        Robot.Press(Key.Escape);
        Assert.Null(Robot.TryFind("fourth"));
        // Closing when nothing is open is not an error that throws. It leaves a line in the log.
        Windows.ClosePopup();
        Assert.Contains(Lines, line => line.Contains("ClosePopup called with no open popup"));
    }

    [Fact]
    public void An_answer_belongs_to_its_own_question()
    {
        // The next box is already up when the answer to this one is handed over. The callback
        // looks for "Milk?" to prove it, so code in a callback cannot count on an empty screen.
        Windows.PromptYesNo("Tea?", () => said.Add("tea" + (Robot.TryFind("Milk?") != null ? ", while milk is asked" : "")));
        Windows.PromptYesNo("Milk?", () => said.Add("milk"), () => said.Add("no milk"));
        Windows.PromptText("Your name?", "Moha", name => said.Add(name), null, Short);
        Robot.Step(10).Click("Yes").Step(10).Click("No").Step(10);
        // An Enter for the question before is no answer to the one that has just come.
        Robot.Press(Key.Enter).Step();
        Assert.Equal(["tea, while milk is asked", "no milk"], said);

        // The text now has more than five letters, so the check fails and its message appears
        // while typing, before Enter is pressed.
        Robot.Type("Mohamed");
        Assert.NotNull(Robot.TryFind("Too long"));
        // Selecting everything first makes "Wren" replace the old text instead of being added to
        // it.
        Robot.Press(Key.LeftControl, Key.A).Type("Wren");
        Assert.Null(Robot.TryFind("Too long"));
        Robot.Wait(0.5f).Press(Key.Enter);
        Assert.Equal("Wren", said[^1]);
        Assert.False(Windows.HasPopup && Robot.TryFind("Your name?") != null);

        // Five letters pass and six do not. The message is set in either case but is shown only
        // when the result is false.
        static bool Short(string value, out string message)
        {
            message = "Too long";
            return value.Length < 6;
        }
    }

    [Fact]
    public void A_box_takes_the_keyboard_and_gives_it_back()
    {
        var field = Ui.Input();
        field.Ended.Add(_ => said.Add("ended"));
        Scenes.Add(Ui.Canvas(field));
        Robot.Step(2);
        field.Edit();
        Windows.MessageBox("Stop!");
        Robot.Wait(0.5f).Type("x").Press(Key.Enter);
        Assert.False(Windows.HasPopup && Robot.TryFind("Stop!") != null);
        Robot.Step().Type("y");
        // The "x" and the Enter went to the box, not to the field, and losing the keyboard for a
        // while did not count as the end of editing. Only the "y" typed afterwards arrives.
        Assert.Equal(("y", 0), (field.Text, said.Count));
    }

    [Fact]
    public void The_waiting_sign_keeps_the_keyboard_and_typing_goes_on_afterwards()
    {
        var field = Ui.Input();
        Scenes.Add(Ui.Canvas(field));
        Robot.Step(2).Click(field).Type("Dear ");
        Windows.ShowLoading(true);
        Robot.Type("lost").Press(Key.Enter);
        Windows.MessageBox("Stop!");
        // Closing the box while the sign is still up must not hand the keyboard to the field, so
        // this last "lost" has to vanish as well.
        Robot.Wait(0.5f).Type("lost").Press(Key.Enter).Step().Type("lost");
        Windows.ShowLoading(false);
        Robot.Type("Wren");
        Assert.Equal("Dear Wren", field.Text);
    }

    [Fact]
    public void A_box_that_Enter_has_caused_gives_the_keyboard_back_to_the_form()
    {
        var field = Ui.Input().OnEnter(() => Windows.MessageBox("No!"));
        Scenes.Add(Ui.Canvas(field));
        // The first Enter opens the box from within the form. The second one, half a second later,
        // closes it and must not reach the form, which would open another.
        Robot.Step(2).Click(field).Type("a").Press(Key.Enter).Wait(0.5f).Press(Key.Enter).Step().Type("b");
        Assert.Equal("ab", field.Text);
    }

    [Fact]
    public void Boxes_go_with_the_player_whom_they_were_for()
    {
        Open(new NotedWindow(WindowID.GameChooser, []));
        Windows.MessageBoxFirstVIP("Welcome to VIP!", "");
        Windows.MessageBox("first");
        Windows.MessageBox("second");
        // Besides the open box, those still waiting must go too, or the next player would see them
        // in the lobby.
        Player.onSelfGone();
        Windows.ShowWindow(WindowID.GameChooser);
        Robot.Step(5);
        Assert.False(Windows.HasPopup);
    }

    [Fact]
    public void Word_from_the_cashier_waits_for_the_lobby()
    {
        Open(new NotedWindow(WindowID.Login, []), new NotedWindow(WindowID.GameChooser, []));
        Windows.ShowWindow(WindowID.Login);
        Windows.MessageBoxCashier("You have a bonus.");
        Robot.Step(5);
        // The message is held back at the login, not dropped: it appears once the game chooser is
        // shown.
        Assert.Null(Robot.TryFind("You have a bonus."));
        Windows.ShowWindow(WindowID.GameChooser);
        Robot.Step(2);
        Assert.NotNull(Robot.TryFind("You have a bonus."));
    }

    [Theory]
    [InlineData("12345615", true)]
    [InlineData("12345651", false)]
    [InlineData("1234561", false)]
    [InlineData("123456150", false)]
    [InlineData("1234.615", false)]
    [InlineData("", false)]
    public void A_carrier_code_is_checked_by_its_last_digits(string code, bool fine) => Assert.Equal(fine, DimocoPanel.ValidateDimocoCode(code));

    /// <summary>
    /// Values outside 0 to 100 are refused before anything is changed, so the bar still stands at
    /// its full part of 1 after both failed calls.
    /// </summary>
    [Fact]
    public void The_progress_bar_takes_percent_only()
    {
        Windows.ShowProgressbar(true);
        Windows.UpdateProgressbar(100);
        Assert.Equal("100%", Windows.ProgressText.Text);
        Assert.Throws<InvalidOperationException>(() => Windows.UpdateProgressbar(101));
        Assert.Throws<InvalidOperationException>(() => Windows.UpdateProgressbar(-1));
        Assert.Equal(1, Windows.ProgressBar.Part);
    }
}
