/*
 * Drives a real desktop window with xdotool and checks what reaches the engine and what the
 * desktop then shows. Most tests run inside InWindow, which opens an App on the display thread,
 * adds a canvas and brings window and pointer to known places. Frame is one turn of waiting,
 * polling and stepping, and it is handed to Xdotool.Run so that the window can go on while
 * commands are sent. Await repeats Frame until a condition holds, as input arrives at no fixed
 * time. The helpers reach the window through App.Current, so they can only be used while an App
 * exists.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using SDL;

namespace tests.engine.desktop;

/// <summary>The real window, with the screen's own pointer and keyboard.</summary>
public sealed class WindowTests
{
    /// <summary>
    /// Looked up anew at each use, because each test has its own App. The cast throws if the
    /// current display is not an SDL window.
    /// </summary>
    private static DisplaySdl Display => (DisplaySdl)App.Current.Display;

    // A search for its title would fail whenever some other window closes meanwhile.
    private static unsafe string Window =>
        $"{SDL3.SDL_GetNumberProperty(SDL3.SDL_GetWindowProperties(Display.Window.Handle), SDL3.SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0)}";

    [DisplayFact]
    public void Another_thread_can_end_the_wait_for_the_player() => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 800, 600));
        // The window's own opening events have to be used up first, or one of them could end the
        // measured wait early.
        for (var i = 0; i < 9; i++)
        {
            app.Display.Poll(app.Input);
            app.Display.Wait(TimeSpan.FromMilliseconds(20));
        }
        var began = Stopwatch.GetTimestamp();
        // Fires once, after 100 ms, on a thread of the pool, while this thread is held in Wait.
        using var alarm = new Timer(_ => app.Display.Wake(), null, 100, Timeout.Infinite);
        app.Display.Wait(TimeSpan.FromSeconds(20));
        // At least 0.05 s shows that Wait did block, and less than 10 s that Wake ended it rather
        // than the limit of 20 s.
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0.05, 10);
        // The wake-up itself must not appear as input of the player, so polling afterwards may not
        // change the count.
        var heard = app.Input.Count;
        app.Display.Poll(app.Input);
        Assert.Equal(heard, app.Input.Count);
        return true;
    });

    [DisplayFact]
    public void What_is_typed_during_a_long_frame_arrives_once_and_in_order() => InWindow(canvas =>
    {
        TextInput name = Field().At(Edge.Top), password = Field().At(Edge.Bottom);
        canvas.Compose(name, password);
        name.Edit();
        Frame();

        // Tab leads from the name to the password. There, three BackSpaces take "Garden7777" down
        // to "Garden7", and Return ends the editing, which the condition below waits for.
        Xdotool.RunWhileStopped("type Juniper", "key Tab", "type Garden7777", "key BackSpace BackSpace BackSpace Return");

        Await(() => password.Text != "" && !password.IsEditing);
        Assert.Equal(("Juniper", "Garden7"), (name.Text, password.Text));
    });

    [DisplayFact]
    public void Letters_and_accents_are_typed_though_the_chosen_input_method_never_answers()
    {
        // Made before the window opens, so that the window meets it from the start, and disposed
        // only after InWindow has returned.
        using var silent = DisplayThread.Run(() => new SilentInputMethod());
        InWindow(canvas =>
        {
            var field = Field();
            canvas.Compose(field);
            field.Edit();
            // This changes the layout of the whole X server, not just of this window, so the
            // finally block has to set it back even when the test fails.
            Process.Start("setxkbmap", "hu").WaitForExit();
            try
            {
                Xdotool.Run(Frame, "type", "Juniper");
                // The first three keys give ő, ű and Ő, the dead accent joins with s to ś, and the
                // third level of v gives @. The chords alt+x and ctrl+1 must leave no text.
                Xdotool.Run(Frame, "key", "odoubleacute", "udoubleacute", "Odoubleacute", "dead_acute", "s", "ISO_Level3_Shift+v", "alt+x", "ctrl+1");
                Xdotool.Run(Frame, "key", "aacute");

                // The whole text is compared, so a letter that is lost, doubled or wrongly added
                // by a chord ends in the time limit.
                Await(() => field.Text == "JuniperőűŐś@á");
            }
            finally
            {
                Process.Start("setxkbmap", "us").WaitForExit();
            }
        });
    }

    [DisplayFact]
    public void Clicks_of_no_length_and_wheel_steps_during_a_long_frame_all_arrive() => InWindow(canvas =>
    {
        // The listener sits on an image as large as the canvas, so the place of the pointer does
        // not decide whether it hears.
        var listener = new Image().Stretch().Node.Add(new Listener());
        canvas.Compose(listener);
        Frame();

        // Button 1 is the left one, 4 a wheel step up and 5 a step down, which are heard as "1"
        // and "-1".
        Xdotool.RunWhileStopped($"mousemove --window {Window} 100 50", "click --repeat 20 --delay 1 1",
            "click --repeat 3 --delay 1 4", "click 5", "key Escape Escape ctrl+s End");

        // End is sent last, so once it is heard the earlier input should have been heard too.
        Await(() => listener.Heard.Contains("End"));
        string[] clicks = [.. Enumerable.Repeat("click", 20)];
        Assert.Equal([.. clicks, "1", "1", "1", "-1", "Escape", "Escape", "Control S", "End"], listener.Heard);
        // Although the clicks pile up while the program is stopped, each press needs a frame of
        // its own, or components that ask WentDown once a frame would miss some.
        Assert.Equal(20, listener.FramesWithPress);
        Assert.True(listener.DoubleClicked);
        // xdotool counts y from the top and the engine from the bottom, so 50 becomes the height
        // less 50.
        Assert.Equal(new Vector2(100, Screen.Height - 50), Pointer.Position);
    });

    [DisplayFact]
    public unsafe void Frames_go_on_while_the_desktop_keeps_the_thread() => InWindow(_ =>
    {
        var frames = 0;
        var exposed = new SDL_Event();
        exposed.window.type = SDL_EventType.SDL_EVENT_WINDOW_EXPOSED;
        // The callback is in force only inside this block. Pushing reaches it at once, without a
        // poll. Of the three pushes only the second counts: the first has data1 at 0, and the
        // third comes after the block.
        using (Display.WhileHeld(() => frames++))
        {
            SDL3.SDL_PushEvent(&exposed);
            Assert.Equal(0, frames);
            exposed.window.data1 = 1;
            SDL3.SDL_PushEvent(&exposed);
        }
        SDL3.SDL_PushEvent(&exposed);
        Assert.Equal(1, frames);
    });

    [DisplayFact]
    public void A_field_takes_what_is_pasted() => InWindow(canvas =>
    {
        var field = Field();
        canvas.Compose(field);
        field.Edit();
        Clipboard.Text = "Őrült ű";

        Xdotool.Run(Frame, "key", "ctrl+v");

        Await(() => field.Text == "Őrült ű");
    });

    [DisplayFact]
    public void A_picture_is_drawn_when_the_caret_blinks_or_the_window_is_uncovered_and_else_not() => InWindow(canvas =>
    {
        var field = Field();
        canvas.Compose(field);
        field.Edit();
        // About two pictures a second, one for each time the caret appears or disappears.
        Assert.InRange(PicturesIn(seconds: 10), 18, 24);

        Focus.Set(null);
        // This second is not counted. It lets the picture without the caret be drawn before the
        // quiet time is measured.
        PicturesIn(seconds: 1);
        Assert.Equal(0, PicturesIn(seconds: 10));

        var before = Display.Pictures;
        Xdotool.Run(Frame, "windowunmap", "--sync", Window, "windowmap", "--sync", Window);
        Await(() => Display.Pictures > before);
    });

    [DisplayFact]
    public void A_line_that_grows_now_and_then_takes_one_picture_each_time_and_leaves_the_game_at_rest() => InWindow(canvas =>
    {
        var (line, amount, usual) = (new Label("Players"), new Label(""), TimeSpan.FromSeconds(1 / 30f));
        var row = new RowColumn { Gap = 10 };
        canvas.Compose(row.At(Edge.Left));
        row.Compose(line, amount);
        foreach (var isPlanned in new[] { true, false })
        {
            PicturesIn(seconds: 1);
            // One and a half frames, so the change falls clearly between two steps and rounding
            // cannot move it to another one.
            line.After(1.5f / 30, () =>
            {
                line.Text += " online";
                if (isPlanned) App.Current.StayAtRest();
            });
            var before = Display.Pictures;
            while (Display.Pictures == before) App.Current.Step(1 / 30f);
            // After StayAtRest the idle frame stays longer than the usual one. Without that call
            // the same change brings the usual length back.
            Assert.Equal(isPlanned, App.Current.Idle.FrameLength(App.Current, usual) > usual);
            Assert.Equal(0, PicturesIn(seconds: 1));
        }
    });

    [DisplayFact]
    public void A_tap_that_the_window_manager_holds_back_counts_once() => InWindow(canvas =>
    {
        var clicks = 0;
        var field = Field().At(Edge.Bottom);
        // The button covers the top left 300 by 200, so the pointer at (100, 50) is on it. The
        // field is 50 high at the bottom, where the later click at (512, 745) hits it.
        canvas.Compose(Button("Tap", () => clicks++).Size(300, 200).At(Edge.TopLeft), field);
        Xdotool.Run(Frame, "mousemove", "100", "50");

        using (new HeldPointer()) Xdotool.Run(Frame, "click", "1");

        // What is typed afterwards comes after all that the tap has caused.
        Xdotool.Run(Frame, "mousemove", "512", "745", "click", "1", "type", "x");
        Await(() => field.Text == "x");
        Assert.Equal(1, clicks);
    });

    [DisplayFact]
    public void The_picture_follows_the_size_of_the_window() => InWindow(canvas =>
    {
        canvas.Compose(new Image { Color = Color.White }.Stretch());

        Xdotool.Run(Frame, "windowsize", Window, "960", "1050");

        Await(() => Screen.Height == 1050);
        // Every pixel has to be white, so a strip left over from the old size would be found.
        Assert.All(Pixels.From(Screen.Capture()).Colors.Distinct(), color => Assert.Equal(Color.White, color));
    });

    [DisplayFact]
    public void A_picture_that_is_only_kept_is_not_shown() => InWindow(canvas =>
    {
        var menu = new Image { Color = Color.Red }.Size(200, 300).At(Edge.Left);
        canvas.Compose(new Image { Color = Color.White }.Stretch(), menu);
        Frame();
        var shown = ServerPicture.Of(Display.Window);

        // The capture has to see the screen without the menu, while the desktop goes on showing
        // the menu. Display.Show is called afterwards, as it would bring out a kept picture that
        // had wrongly taken the place of the shown one.
        menu.Show(false);
        Assert.All(Pixels.From(Screen.Capture()).Colors.Distinct(), color => Assert.Equal(Color.White, color));
        menu.Show();
        Display.Show();
        Assert.Equal(shown, ServerPicture.Of(Display.Window));
        Frame();
        Assert.Equal(shown, ServerPicture.Of(Display.Window));
    });

    [DisplayFact]
    public void The_desktop_shows_what_was_drawn_also_in_parts_and_while_the_edge_is_dragged() => InWindow(canvas =>
    {
        var label = new Label("one").Size(300, 40).At(Edge.TopRight, -13.5f, 60);
        canvas.Compose(new Image { Color = new Color(0.9f, 0.5f, 0.1f), Corners = 200 }.Stretch(), label,
            new Image { Color = new Color(0, 0, 1) }.Size(90, 70).At(Edge.BottomLeft));
        Frame();
        // Only the label changes between the two frames, so most of the window can stay as it was.
        label.Text = "another";
        Frame();
        AssertShown();

        foreach (var (width, height) in new[] { (1500, 1001), (901, 613) })
        {
            // Only polls here, with no step, so the new size is taken up by the loop below.
            Xdotool.Run(() => Display.Poll(App.Current.Input), "windowsize", "--sync", Window, $"{width}", $"{height}");
            // Steps of no length let no game time pass, so the window still counts as being
            // resized when it is compared.
            for (var watch = Stopwatch.StartNew(); Screen.Height != height; App.Current.Step(0))
            {
                Assert.True(watch.Elapsed.TotalSeconds < 30, "The size did not come.");
                Display.Poll(App.Current.Input);
            }
            Assert.True(Screen.IsResizing);
            AssertShown();
        }

        static void AssertShown()
        {
            var shown = ServerPicture.Of(Display.Window);
            var drawn = Screen.Capture().Data;
            // Counts the bytes that differ by more than 2, which leaves room for rounding of
            // colours. Both pictures must have the same layout of bytes.
            Assert.Equal(0, Enumerable.Range(0, drawn.Length).Count(i => Math.Abs(shown[i] - drawn[i]) > 2));
        }
    });

    [DisplayFact]
    public void A_desktop_without_a_file_dialog_says_so() => InWindow(_ =>
    {
        FileChoice? choice = null;
        // Has to be set before the dialog is opened, as SDL then looks for a driver.
        SDL.SDL3.SDL_SetHint(SDL.SDL3.SDL_HINT_FILE_DIALOG_DRIVER, "none");

        FileDialog.Open("Pictures", ["png"], answer => choice = answer);

        Await(() => choice != null);
        Assert.True(choice is { IsUnavailable: true, Path: null });
    });

    private static TextInput Field() => Input("").Size(400, 50);

    private static void InWindow(Action<Canvas> test) => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 1024, 768));
        var canvas = new Canvas();
        Scenes.Add(canvas);
        // The focus makes typed keys go to this window, and the corner of the screen lets tests
        // aim with screen coordinates.
        Xdotool.Run(Frame, "windowfocus", "--sync", Window, "windowmove", Window, "0", "0", "mousemove", "5", "400");
        test(canvas);
        return true;
    });

    // Without a look at the desktop, which may ask for a picture at any time.
    private static int PicturesIn(int seconds)
    {
        // Steps follow each other without waiting, so the seconds are game time: 10 of them are
        // 300 steps.
        var before = Display.Pictures;
        for (var i = 0; i < seconds * 30; i++) App.Current.Step(1 / 30f);
        return Display.Pictures - before;
    }

    private static void Await(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string awaited = "")
    {
        // The condition is tested before the first frame, so one that already holds costs none.
        // The limit is real time, and the message carries the source text of the condition.
        for (var watch = Stopwatch.StartNew(); !holds(); Frame())
            Assert.True(watch.Elapsed.TotalSeconds < 30, "Not in 30 s: " + awaited);
    }

    private static void Frame()
    {
        // An event can end this wait early. Polling comes before the step, so that the step
        // already sees the new input.
        Display.Wait(TimeSpan.FromMilliseconds(5));
        Display.Poll(App.Current.Input);
        App.Current.Step(1 / 30f);
    }

    private sealed class Listener : Component, IPointerClick, IWheel
    {
        public List<string> Heard { get; } = [];
        public int FramesWithPress { get; private set; }
        public bool DoubleClicked { get; private set; }

        public void OnPointerClick(PointerEvent e)
        {
            Heard.Add("click");
            // Stays true once a second click in a row was seen, whatever follows.
            DoubleClicked |= e.Clicks == 2;
        }

        public void OnWheel(PointerEvent e) => Heard.Add($"{(int)e.Moved.Y}");

        protected override void OnFrame()
        {
            // Counts frames and not presses: two presses within one frame would add only one.
            if (Pointer.WentDown()) FramesWithPress++;
            foreach (var key in new[] { Key.Escape, Key.S, Key.End }.Where(Keys.WentDown))
                Heard.Add(Keys.Command ? $"Control {key}" : $"{key}");
        }
    }
}
