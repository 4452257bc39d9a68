namespace tests.engine.input;

/// <summary>A click is for what the player saw when deciding on it.</summary>
public sealed class AimTests : SceneTest, IListSource
{
    private const float Frame = 1f / 30;

    private readonly List<string> heard = [], names = ["first", "next", "last"];
    private Action? afterFirst;

    public static TheoryData<string> Surprises =>
        ["another appears", "a sheet covers it", "the next moves up", "the next row moves up", "it says something else"];

    [Theory]
    [MemberData(nameof(Surprises))]
    public void The_second_half_of_a_double_click_belongs_to_what_the_first_hit(string surprise)
    {
        Aim(Stage(surprise, atClick: true).Button);
        Click();
        Wait(0.05f);
        Click();
        Wait(0.3f);
        Click();
        Assert.Equal(["first"], heard);

        Wait(0.1f);
        Click();
        Assert.Equal(["first", "next"], heard);
    }

    [Theory]
    [MemberData(nameof(Surprises))]
    public void What_comes_by_itself_takes_no_click_before_it_can_be_read(string surprise)
    {
        var (button, happen) = Stage(surprise, atClick: false);
        Aim(button);
        Wait(1);
        happen();
        Wait(0.2f);
        Click();
        Assert.Empty(heard);

        Wait(0.1f + Frame);
        Click();
        Assert.Equal(["next"], heard);
    }

    [Theory]
    [InlineData(300, 0.25f, true, true)]
    [InlineData(300, 0.1f, true, false)]
    [InlineData(300, 0.25f, false, false)]
    [InlineData(20, 0.8f, true, false)]
    [InlineData(20, 1, true, true)]
    public void Whoever_waits_where_a_press_will_bring_something_means_that(float way, float seconds, bool isAwaited, bool counts)
    {
        var sheet = Put(Canvas(1, Button("Accept", () => Hear("next")).Stretch())).Show(false);
        var menu = Button("Accept", () =>
        {
            Hear("menu");
            if (isAwaited) Pointer.Brings(sheet, new Vector2(50));
        }).Size(200, 60);
        Put(Canvas(menu));
        Aim(menu);
        Click();
        App.Input.Move(Pointer.Position.X + way, Pointer.Position.Y);
        Wait(Frame);
        sheet.Show();
        Wait(seconds);
        Click();
        Assert.Equal(counts ? ["menu", "next"] : ["menu"], heard);
    }

    [Theory]
    [MemberData(nameof(Surprises))]
    public void A_press_that_began_before_the_change_does_nothing(string surprise)
    {
        var (button, happen) = Stage(surprise, atClick: false);
        Aim(button);
        App.Input.Press();
        Wait(Frame);
        happen();
        Wait(2);
        App.Input.Release();
        Wait(Frame);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_pointer_that_goes_somewhere_aims_anew()
    {
        var (button, happen) = Stage("another appears", atClick: false);
        Wait(1);
        happen();
        // Like a finger, which has no way there. What has only just come can't be what it was sent for.
        Aim(button, wait: false);
        Click();
        Assert.Empty(heard);

        Wait(0.3f);
        Click();
        App.Input.Move(Pointer.Position.X + 11, Pointer.Position.Y);
        Click();
        Assert.Equal(["next", "next"], heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_comes_in_a_long_frame_or_behind_an_older_picture_is_new_until_it_has_been_seen(bool isKept)
    {
        var (button, happen) = Stage("another appears", atClick: false);
        var keeper = new Keeper { Enabled = isKept };
        Put(Canvas(1, keeper));
        Wait(1);
        App.Post(happen);
        if (isKept) Wait(1);
        keeper.Enabled = false;
        Wait(Frame);
        // Made while the frame before this one was still at work.
        var made = Clock.RealNow + 0.25;
        Aim(button, wait: false);
        App.Input.Add(new InputEvent(InputKind.Press, Time: made));
        App.Input.Release();
        App.LastFrame = TimeSpan.FromSeconds(0.3);
        Step(seconds: 0.3f);
        Wait(0.1f);
        Click();
        Assert.Empty(heard);

        Wait(0.1f);
        Click();
        Assert.Equal(["next"], heard);
    }

    [Fact]
    public void After_a_frame_that_hangs_what_was_there_before_takes_every_click()
    {
        var (button, _) = Stage("another appears", atClick: false);
        Wait(1);
        App.LastFrame = TimeSpan.FromSeconds(2);
        Step(seconds: 2);
        Aim(button, wait: false);
        Click();
        Assert.Equal(["first"], heard);
    }

    [Fact]
    public void What_says_something_else_by_now_was_not_waited_for()
    {
        var (button, happen) = Stage("it says something else", atClick: false);
        Pointer.Brings(button.Parent!, new Vector2(50));
        Aim(button);
        Wait(0.3f);
        happen();
        Wait(Frame);
        Click();
        Assert.Empty(heard);
    }

    [Fact]
    public void Fast_clicks_on_one_button_all_count()
    {
        var spins = 0;
        Button spin = null!;
        var balance = Text("1000");
        spin = Button("Spin", () =>
        {
            balance.Text = $"{1000 - ++spins}";
            spin.Interactable = false;
        });
        Put(Canvas(Column(0, balance, spin)));
        Aim(spin);
        for (var i = 0; i < 20; i++)
        {
            Click();
            spin.Interactable = true;
        }
        Assert.Equal(20, spins);
    }

    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(3, true)]
    public void What_is_covered_only_for_a_moment_or_by_a_waiting_sign_is_still_aimed_at(float seconds, bool isSign)
    {
        var (button, _) = Stage("another appears", atClick: false);
        var sheet = Put(Canvas(1, Picture("").Stretch())).Show(false);
        if (isSign) sheet.Node.Add(new FocusScope());
        Aim(button);
        Wait(1);
        sheet.Show();
        Wait(seconds);
        if (isSign) Click();
        sheet.Show(false);
        Wait(Frame);
        Click();
        Assert.Equal(["first"], heard);
    }

    [Theory]
    [InlineData(false, "first")]
    [InlineData(true)]
    public void One_aims_through_a_waiting_sign_at_what_stays_there(bool changes, params string[] expected)
    {
        var (button, happen) = Stage("another appears", atClick: false);
        var sheet = Picture("").Stretch();
        sheet.Node.Add(new FocusScope());
        Put(Canvas(1, sheet));
        Wait(1);
        Aim(button);
        Wait(1);
        if (changes) happen();
        // A hand that rests trembles.
        App.Input.Move(Pointer.Position.X + 3, Pointer.Position.Y);
        Wait(1);
        sheet.Show(false);
        Wait(Frame);
        Click();
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void While_the_old_picture_stays_a_click_is_for_what_it_shows()
    {
        var (button, happen) = Stage("another appears", atClick: false);
        Aim(button);
        Wait(1);
        happen();
        for (var i = 0; i < 20; i++)
        {
            App.KeepPicture();
            App.Input.Move(Pointer.Position.X + i % 2 * 2 - 1, Pointer.Position.Y);
            if (i == 15) Click();
            else Wait(Frame);
        }
        Assert.Equal(["first"], heard);

        Wait(0.2f);
        Click();
        Assert.Equal(["first"], heard);
        Wait(0.3f);
        Click();
        Assert.Equal(["first", "next"], heard);
    }

    [Fact]
    public void Elsewhere_on_the_old_picture_a_click_is_for_nothing()
    {
        var (button, happen) = Stage("another appears", atClick: false);
        Aim(button);
        Wait(1);
        happen();
        App.KeepPicture();
        App.Input.Move(Pointer.Position.X, Pointer.Position.Y + 200);
        Click();
        Assert.Empty(heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_field_that_the_first_click_has_opened_keeps_the_keyboard_through_the_second(bool buttonStays)
    {
        var field = Input("");
        Node button = null!;
        Put(Canvas(button = Button("Write", () =>
        {
            if (buttonStays) button.Get<Button>()!.Interactable = false;
            else button.Show(false);
            field.Edit();
        }).Size(200, 60), field.Size(200, 40).At(Edge.Bottom)));
        Aim(button);
        Click();
        Wait(0.05f);
        Click();
        Assert.Equal(field.Node, Focus.Current);

        Wait(1);
        Click();
        Assert.Equal(buttonStays ? button : null, Focus.Current);
    }

    [Fact]
    public void A_key_is_for_what_the_button_said_when_the_player_decided_on_it()
    {
        Button button = null!;
        Put(Canvas(button = Button("Deal", () => heard.Add(button.Text!.Text))));
        Wait(1);
        Press(Key.Tab);
        Press(Key.Enter);
        Press(Key.Enter);
        button.Text!.Text = "Draw";
        Press(Key.Enter);
        Wait(0.4f);
        Press(Key.Enter);
        Assert.Equal(["Deal", "Deal"], heard);

        // Only who pauses has looked.
        Wait(0.5f);
        Press(Key.Enter);
        button.Show(false).Show();
        Press(Key.Tab);
        Press(Key.Enter);
        Assert.Equal(["Deal", "Deal", "Draw"], heard);
    }

    [Fact]
    public void Who_turns_the_wheel_chooses_the_row_and_a_new_list_can_be_dragged()
    {
        Action[] acts = [.. Enumerable.Range(0, 20).Select(i => (Action)(() => heard.Add($"row {i}")))];
        var list = Scroll(Column(0, [.. acts.Select((act, i) => Button($"row {i}", act).Size(200, 60).Node)])).Size(200, 200);
        var canvas = Put(Canvas(list));
        Aim(list);
        App.Input.Wheel(0, -1);
        Wait(Frame);
        Click();
        Assert.Equal(["row 2"], heard);

        canvas.Show(false);
        Wait(1);
        canvas.Show();
        Wait(Frame);
        App.Input.Press();
        for (var i = 0; i < 10; i++)
        {
            App.Input.Move(Pointer.Position.X, Pointer.Position.Y + 10);
            Wait(Frame);
        }
        App.Input.Release();
        Wait(Frame);
        Assert.InRange(list.Offset.Y, 155, 175);
        Assert.Single(heard);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => names.Count;
    float IListSource.GetCellViewSize(RecyclingList list, int number) => 60;

    IHasNode IListSource.GetCellView(RecyclingList list, int number)
    {
        var row = list.Take(static () => new Row());
        row.Name.Text = names[number];
        row.Accept = Hear;
        return row;
    }

    private void Hear(string name)
    {
        heard.Add(name);
        if (name == "first") afterFirst?.Invoke();
    }

    // A button, and what puts something else under a pointer that rests on it.
    private (Node Button, Action Happen) Stage(string surprise, bool atClick)
    {
        Node first = Say("first"), next = Say("next");
        Action happen;
        switch (surprise)
        {
            case "another appears":
                Put(Canvas(first, next.Show(false)));
                happen = () => next.Show();
                break;
            case "a sheet covers it":
                var sheet = Picture("").Stretch();
                sheet.Node.Add(new PointerTriggers()).Add(PointerKind.Press, _ => Hear("next"));
                var cover = Put(Canvas(1, sheet)).Show(false);
                Put(Canvas(first));
                happen = () => cover.Show();
                break;
            case "the next moves up":
                Put(Canvas(Column(0, first, next, Say("last")).Align(Edge.Top).Size(200, 300)));
                happen = first.Destroy;
                break;
            case "the next row moves up":
                var list = List(this).Size(200, 300);
                Put(Canvas(list));
                Wait(Frame);
                first = list.Visible[0];
                happen = () =>
                {
                    names.RemoveAt(0);
                    list.Reload(keepPlace: true);
                };
                break;
            default:
                Button button = null!;
                button = Button("first", () => Hear(button.Text!.Text)).Size(200, 60);
                Put(Canvas(first = button.Node));
                happen = () => button.Text!.Text = "next";
                break;
        }
        if (atClick) afterFirst = happen;
        return (first, happen);
    }

    private Node Say(string name) => Button("Accept", () => Hear(name)).Size(200, 60).Node;

    private void Aim(IHasNode it, bool wait = true)
    {
        Layout.Now();
        if (wait) Wait(0.3f);
        var (x, y, width, height) = it.Node.Rect.Pixels;
        App.Input.Move(x + width / 2f, y + height / 2f);
        if (wait) Wait(Frame);
    }

    private void Click()
    {
        App.Input.Press();
        App.Input.Release();
        Wait(Frame);
    }

    private void Press(Key key)
    {
        App.Input.KeyDown(key);
        App.Input.KeyUp(key);
        Wait(Frame);
    }

    private void Wait(float seconds) => Step((int)MathF.Round(seconds / Frame), Frame);

    private sealed class Keeper : Component
    {
        protected override void OnFrame() => App.Current.KeepPicture();
    }

    private sealed class Row : Component
    {
        public Label Name = null!;
        public Action<string>? Accept;

        protected override void Build() =>
            Compose(Name = Text(), Button("Accept", () => Accept?.Invoke(Name.Text)).Stretch());
    }
}
