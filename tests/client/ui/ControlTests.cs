/*
 * Tries single controls on a bare canvas: tabs, sort captions, switches, rows, counting amounts,
 * wandering text, folding panels, translated texts and colours. Nearly every test builds its
 * control, hands it to Show, which puts it on a canvas and lets two frames pass, and then works it
 * through Robot. Where callbacks or hover effects matter, they are written to the list told, so
 * that one comparison checks both what happened and in which order. Tests about motion set
 * Robot.Frame first, since their expected values depend on the length of a step.
 */
using client.ui.controls;
using client.ui.kit;
using client.ui.notices;
using client.ui.texts;
using core.state;

namespace tests.client.ui;

public sealed class ControlTests : UiTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts out empty every time.
    /// </summary>
    private readonly List<string> told = [];

    [Fact]
    public void Hidden_tabs_have_no_number()
    {
        var tabs = TabSimple.Of("lobby", "A", "B", "C");
        Show(tabs);
        tabs.OnTabDeselect.Add(idx => told.Add("-" + idx));
        tabs.OnTabSelect.Add(idx => told.Add("+" + idx));
        // The second click hits the tab that is already selected and must report nothing. The
        // first one reports the tab that is left before the tab that is entered.
        Robot.Click(tabs.Node.Children[2]).Click(tabs.Node.Children[2]);
        Assert.Equal(["-0", "+2"], told);

        // Positions count visible tabs only: with B hidden, C moves from 2 to 1 and B itself has
        // -1.
        tabs.Node.Children[1].Active = false;
        Assert.Equal((1, -1), (tabs.GetSiblingIndex(tabs.Node.Children[2]), tabs.GetSiblingIndex(tabs.Node.Children[1])));
        // Position 1 now means C. The count in told stays at 2, because this way of selecting
        // calls no listener.
        tabs.ResetAndSelect(1);
        Assert.Equal((2, 1), (told.Count, tabs.SelectedTabIndex));
        Assert.Throws<ArgumentOutOfRangeException>(() => tabs.SelectTab(3));
    }

    [Fact]
    public void A_second_click_on_a_caption_turns_the_order_round()
    {
        var header = new SortedHeader();
        var columns = new Columns(0, 0.3f, 0.6f);
        foreach (var (column, key) in ((string[])["A", "B", "C"]).Index()) header.Compose(columns.Put(column, SortCaption.Of("lobby", key)));
        Show(header.Size(400, 40));
        header.OnSortedHeaderChange += (idx, up) => told.Add(idx + (up ? " up" : " down"));
        // The second click on column 0 turns the order to down, and column 2 then starts with down
        // as well: a new column takes over the direction last used.
        foreach (var column in new[] { 0, 0, 2 }) Robot.Click(header.Node.Children[column]);
        header.SelectTabAndOrder(1, true);
        Assert.Equal(["0 up", "0 down", "2 down", "1 up"], told);
        Assert.Equal([false, true, false], header.Node.Children.Select(caption => caption.Get<SortCaption>()!.Arrow.Node.Active));
    }

    [Fact]
    public void Words_beside_a_switch_belong_to_it()
    {
        var toggle = Ui.Toggle();
        Show(Kit.SwitchLine(Kit.Line("Four colours"), toggle));
        Robot.Click("Four colours");
        Assert.True(toggle.IsOn);
        // A switch that is locked must ignore its words too, so it stays on instead of being
        // turned off.
        toggle.Interactable = false;
        Robot.Click("Four colours");
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void Only_rows_that_do_something_when_clicked_light_up()
    {
        var (plain, clickable, notice) = (new ListRow(), new ListRow().OnClick(() => { }), new NotificationRow());
        Show(Ui.Column(4, plain.Size(400, 100), clickable.Size(400, 100), notice.Size(400, 100)));
        Point("plain", plain);
        Point("clickable", clickable);
        notice.Setup(new Notification());
        Point("mere notice", notice);
        // The pointer leaves the notice before it is set up again, so that the next Point is a
        // fresh entry and not a hover left over from before.
        Robot.Point(plain);
        notice.Setup(new Notification { OnClick = () => { } });
        Point("notice that leads somewhere", notice);
        Assert.Equal(["clickable", "notice that leads somewhere"], told);

        void Point(string name, ListRow row)
        {
            Robot.Point(row);
            if (row.Ground.SpriteName == "row-hover") told.Add(name);
        }
    }

    [Fact]
    public void An_amount_counts_slowly_at_both_ends()
    {
        var label = Kit.Amount();
        Show(label);
        // Four steps of 0.25 cover the whole count. The values fit a fifth-power curve that is the
        // same at both ends: after a quarter, 16 × 0.25^5 = 0.0156 of the 1,000 is gone, which
        // gives 1,016, and the last quarter begins at 1,984.
        Robot.Frame = 0.25f;
        Windows.Run(MoneyIterator.IterMoney(1, 1000, 2000, label, false, false, true));
        var seen = new List<string> { label.Text };
        for (var i = 0; i < 4; i++)
        {
            Robot.Step();
            seen.Add(label.Text);
        }
        Assert.Equal(["1,000", "1,016", "1,500", "1,984", "2,000"], seen);
    }

    [Fact]
    public void A_long_text_wanders_to_its_end_and_back()
    {
        var text = Kit.Line("A text that has no room here");
        var scroller = LongTextScroller.Of(text, 100, 30);
        Show(scroller);
        // The part of the text that sticks out of the 100 wide window, and so the farthest it has
        // to move to the left.
        var spare = text.Rect.Width - 100;
        Assert.True(spare > 20);
        Robot.Frame = 0.1f;
        // Both start at the opposite end of the range, so the final comparison holds only if the
        // text really reached -spare and came back to 0.
        float least = 0, most = -spare;
        for (var i = 0; i < 80; i++)
        {
            Robot.Step();
            least = Math.Min(least, text.Rect.AnchoredPosition.X);
            most = Math.Max(most, text.Rect.AnchoredPosition.X);
        }
        Assert.Equal((-spare, 0), (least, most));
        scroller.Text = "Short";
        Robot.Step(2);
        // A text that fits does not wander but stands in the middle, with half of the free width
        // on its left.
        Assert.Equal((100 - text.Rect.Width) / 2, text.Rect.AnchoredPosition.X, 0.1f);
    }

    [Fact]
    public void Open_parts_share_what_the_folded_ones_leave()
    {
        var parts = Enumerable.Range(0, 3).Select(_ => Ui.Box().Size(200, 200)).ToArray();
        var buttons = parts.Select(part => Ui.Button("fold").At(Edge.Top)).ToArray();
        for (var i = 0; i < 3; i++) parts[i].Holding(buttons[i]);
        var panel = new SegmentedPanel { panels = [.. parts.Select((part, i) => new SegmentedPanel.Panel(buttons[i], part))] };
        panel.Node.Add(new RowColumn { Vertical = true });
        panel.Compose(parts);
        Show(panel.Size(200, 600));
        Robot.Wait(1);
        panel.TogglePanel(1);
        panel.TogglePanel(0);
        Assert.Throws<ArgumentException>(() => panel.TogglePanel(3));
        Robot.Wait(1);
        // Of the height of 600 the folded middle part keeps 60, and the two open ones get half of
        // the other 540 each.
        Assert.Equal([270f, 60f, 270f], parts.Select(part => part.Rect.Height));
        panel.SetPanelVisibility(0, false);
        Robot.Wait(1);
        // A part that is made invisible gives up its whole height, unlike a folded one, so the
        // last open part gets all 540.
        Assert.Equal([0f, 60f, 540f], parts.Select(part => part.Rect.Height));
    }

    [Fact]
    public void Fixed_texts_follow_the_language_also_hidden_ones()
    {
        var shown = Kit.Line().Key("generic", "CANCEL");
        var hidden = Ui.Button("…").Key("generic", "BACK").Show(false);
        Show(Ui.Column(4, shown, hidden));
        Assert.Equal("Cancel", shown.Text);
        Localization.changeLanguage("hu_HU");
        // The database comes into the scene after the change of language and is told to localize
        // on start, so the new language is in force when it does.
        Scenes.Add(new Node("Texts").Add(new UILocalizationDatabase { LocalizeOnStart = true }).Node);
        // Switching the parent off and on puts the visible text through a reactivation, while the
        // button is shown for the first time only after the language has changed. Both must end up
        // translated.
        shown.Node.Parent!.Active = false;
        shown.Node.Parent.Active = true;
        hidden.Show();
        Robot.Step(2);
        Assert.Equal(("Mégse", "Vissza"), (shown.Text, hidden.Text!.Text));
    }

    [Theory]
    [InlineData("1F5488", "6EA6DE")]
    [InlineData("F17D00", "E7A155")]
    [InlineData("0000FF", "9898F0")]
    [InlineData("8C8C8C", "9E9E9E")]
    public void Colours_that_come_as_data_become_readable(string given, string shown)
    {
        // Readable is not simply lighter: F17D00 gains green and blue but loses a little red. The
        // tolerance of 0.01 allows about two and a half steps of 255 in each channel.
        var (wanted, made) = (Color.Hex(shown), Look.Legible(Color.Hex(given)));
        Assert.Equal(wanted.R, made.R, 0.01f);
        Assert.Equal(wanted.G, made.G, 0.01f);
        Assert.Equal(wanted.B, made.B, 0.01f);
    }

    private void Show(IHasNode it)
    {
        Scenes.Add(Ui.Canvas(99, it.Node));
        Robot.Step(2);
    }
}
