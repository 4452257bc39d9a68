using System.Diagnostics;
using System.Globalization;
using client;
using client.shell.brand;
using client.shell.login;
using client.shell.texts;
using client.ui.windows;
using core.state;
using house;
using house.accounts;
using house.web;

namespace tests.play;

/// <summary>
/// A person at the real game in a real window: finds things by the name or the text they carry, and moves the screen's
/// own pointer and keyboard. Pictures of what was seen stay in <c>out/pictures/</c>.
/// </summary>
public sealed partial class WindowedGame : IDisposable
{
    private readonly App app;
    private readonly Robot eyes;
    private readonly House? house;
    private readonly string home = "";
    private long last = Stopwatch.GetTimestamp();

    /// <summary>Starts the game and its house, both new to each other.</summary>
    /// <param name="trialAccounts">Without them the house has never had a guest.</param>
    public WindowedGame(int width = 1366, int height = 768, string language = "en_US", bool trialAccounts = true)
    {
        CoreState.Reset();
        home = Directory.CreateTempSubdirectory("game").FullName;
        house = House.Start(new HouseOptions { Seed = 7, TrialAccounts = trialAccounts, TicketsFolder = Path.Combine(home, "tickets") });
        var build = BrandFile.Read(Path.Combine(AppContext.BaseDirectory, "brand", "brand.json"));
        build.Client.APIURL = House.WebAddress;
        build.Client.AssetURL = House.WebAddress + "assets/";
        var tracker = House.Tracker!;
        build.Client.Tracker.LeadToHouse(tracker.Address, Tracker.Username, tracker.Password, tracker.PublicKey, tracker.Folder);
        build.Client.DefaultLanguage = language;
        CultureInfo.CurrentUICulture = new CultureInfo(language.Replace('_', '-'));
        app = new App(new DisplaySdl(build.Client.AppName, width, height));
        eyes = new Robot(app);
        Log.Output = NoteError;
        Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
        Assets.AddText("tarvokapi_pubkey", House.Certificate);
        global::client.shop.practice.PracticeServices.Install();
        Game.Begin(build, Path.Combine(AppContext.BaseDirectory, "brand"));
        TakeFocus(build.Client.AppName);
    }

    public House House => house ?? throw new InvalidOperationException("The program's own house can't be reached.");

    /// <summary>What the game complained about.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Starts the game, plays a story and closes it, on the one thread that may open windows.</summary>
    public static void Play(Action<WindowedGame> story, int width = 1366, int height = 768, string language = "en_US",
        bool trialAccounts = true) => DisplayThread.Run(() =>
    {
        using var game = new WindowedGame(width, height, language, trialAccounts);
        story(game);
        return true;
    });

    /// <summary>Logs in without the form, and opens the account if nobody has that name.</summary>
    public void LogIn(string name = "player", string password = "Player1")
    {
        House.Ask(casino => casino.Accounts.Find(name) ?? casino.OpenAccount(name, Passwords.Hash(password), 20_000));
        LoginController.Instance.Login(name, password);
    }

    /// <summary>Lets the game run for some seconds.</summary>
    public void Watch(double seconds)
    {
        var start = Stopwatch.GetTimestamp();
        do Frame(); while (Stopwatch.GetElapsedTime(start).TotalSeconds < seconds);
    }

    /// <summary>Watches until something holds; fails after these seconds, with a picture.</summary>
    public void Await(Func<bool> holds, string what, double seconds = 30)
    {
        var start = Stopwatch.GetTimestamp();
        while (!holds())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds)
            {
                Picture("waiting-for-" + string.Concat(what.Select(c => char.IsAsciiLetterOrDigit(c) ? c : '-')));
                throw new TimeoutException($"{what} did not come within {seconds} s. Errors: {string.Join("; ", Errors)}");
            }
            Frame();
        }
    }

    /// <summary>Waits for an object by name, path or shown text.</summary>
    public Node See(string what, double seconds = 30)
    {
        Await(() => eyes.TryFind(what) != null, what, seconds);
        return eyes.Find(what);
    }

    public bool Sees(string what) => eyes.TryFind(what) != null;

    public void Click(string what) => Click(See(what));

    public void Click(IHasNode it) => Click(Middle(it));

    /// <summary>Clicks a pixel, counted from the lower left.</summary>
    public void Click(Vector2 pixel)
    {
        Point(pixel);
        Await(() => Pointer.IsSettled, "something that stays under the pointer");
        Tool("mousedown", "1");
        Watch(0.07);
        Tool("mouseup", "1");
        Watch(0.12);
    }

    /// <summary>Takes a free chair. Somebody else may be quicker, and then another one is free.</summary>
    public void SitDown() => Await(() =>
    {
        if (eyes.TryFind("EmptySeatState") is { } free) Click(free);
        Watch(0.5);
        return WindowManager.Instance.CurrentWindow?.ID == WindowID.BuyIn;
    }, "the buy-in");

    /// <summary>
    /// Leaves a table by its menu. The question before that goes when the hand is over, and then the way out must be chosen again.
    /// </summary>
    /// <param name="choose">Opens the menu and clicks the entry.</param>
    public void LeaveTable(WindowID to, Action choose)
    {
        while (WindowManager.Instance.CurrentWindow?.ID != to)
        {
            choose();
            Await(IsOutOrAsked, "the way out");
            Await(() =>
            {
                if (eyes.TryFind(Localized.Get("menu", "BTN_LEAVE")) is { } yes) Click(yes);
                return !WindowManager.Instance.HasPopup;
            }, "the end of the question");
            var end = Clock.Now + 1;
            Await(() => WindowManager.Instance.CurrentWindow?.ID == to || Clock.Now > end, "the way out");
        }

        bool IsOutOrAsked() => WindowManager.Instance.CurrentWindow?.ID == to || WindowManager.Instance.HasPopup;
    }

    public void Point(IHasNode it) => Point(Middle(it));

    public void Point(Vector2 pixel)
    {
        // On a larger screen the window stands in its middle.
        Tool("search", "--name", ClientConfig.Current.AppName, "mousemove", "--window", "%1", $"{(int)pixel.X}", $"{Screen.Height - (int)pixel.Y}");
        Watch(0.07);
    }

    /// <summary>Turns the wheel where the pointer is: towards the end of a list, or by negative notches back.</summary>
    public void Wheel(int notches)
    {
        Tool("click", "--repeat", $"{Math.Abs(notches)}", "--delay", "10", notches > 0 ? "5" : "4");
        Watch(0.07);
    }

    public void Type(string text)
    {
        Tool("type", "--delay", "15", text);
        Watch(0.1);
    }

    /// <summary>Presses a key by its name on the screen's keyboard: Tab, Return, Escape, F1.</summary>
    public void Press(string key)
    {
        Tool("key", "--delay", "40", key);
        Watch(0.1);
    }

    /// <summary>Keeps a picture of the window.</summary>
    public void Picture(string name)
    {
        Frame();
        var folder = Path.Combine(Top, "out", "pictures");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), Screen.Capture().ToPng());
    }

    /// <summary>The pixel in the middle of an object.</summary>
    public static Vector2 Middle(IHasNode it)
    {
        var (x, y, width, height) = it.Node.Rect.Pixels;
        return new Vector2(x + width / 2, y + height / 2);
    }

    public void Dispose()
    {
        app.Dispose();
        house?.Dispose();
        CoreState.Reset();
        Directory.Delete(home, recursive: true);
    }

    private static string Top
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "casino.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    private void NoteError(string line)
    {
        if (!line.StartsWith("Warning") && line.Contains("Error: ") || line.StartsWith("Exception")) Errors.Add(line);
    }

    private void TakeFocus(string title) => Tool("search", "--sync", "--name", title, "windowfocus", "windowmove", "0", "0");

    private void Frame()
    {
        app.Display.Poll(app.Input);
        var seconds = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
        if (seconds < 1f / app.FrameRate)
        {
            app.Display.Wait(TimeSpan.FromSeconds(1f / app.FrameRate - seconds));
            return;
        }
        last = Stopwatch.GetTimestamp();
        app.Step(seconds);
    }

    private void Tool(params string[] words) => Xdotool.Run(Frame, words);
}
