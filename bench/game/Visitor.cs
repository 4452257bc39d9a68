using client.shell.startup;
using client.ui.start;
using client.ui.windows;

namespace bench.game;

/// <summary>Lives in the running game, notes its frames, and closes it when all is measured.</summary>
internal sealed partial class Visitor : Component
{
    public const string TaskVariable = "BENCH_TASK", StartOnly = "start", WholeTour = "tour", WindowOnly = "window";

    private const float Patience = 60, Stay = 1.2f;

    private readonly HashSet<WindowID> seen = [WindowID.Login];
    private TimeSpan longest;

    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    /// <summary>Waits beside the starting game for its first picture, and goes in.</summary>
    public static void Enter()
    {
        // It stays out of the way while the runtime begins; nothing can be seen yet.
        Thread.Sleep(100);
        while (App.Running?.Display is not DisplaySdl { Pictures: > 0 }) Thread.Sleep(2);
        Figures.Mark(Figures.FirstPicture);
        App.Post(() => Scenes.Add(new Visitor()));
    }

    protected override void OnStarted() => Run(Visit());

    protected override void OnFrame()
    {
        if (App.Current.LastFrame > longest) longest = App.Current.LastFrame;
    }

    private static Wait Await(Func<bool> holds, string what)
    {
        var end = Figures.Now + Patience;
        return Wait.Until(() => holds() || Figures.Now > end && GiveUp(what));
    }

    private static bool GiveUp(string what)
    {
        Console.Error.WriteLine($"{what} did not come; the game shows {Current}.");
        Environment.Exit(1);
        return false;
    }

    private Steps Visit()
    {
        yield return Await(() => SceneLoader.instance is { progress: 1 }, "The end of the loading");
        longest = TimeSpan.Zero;
        yield return Await(() => Current == WindowID.Login, "The login window");
        do yield return Wait.EndOfFrame;
        while (!LoadingScreen.Instance.isFinished);
        Figures.Mark(Figures.LoginWindow);
        TellOpening(WindowID.Login);
        var steps = Environment.GetEnvironmentVariable(TaskVariable) switch
        {
            WholeTour => Tour(),
            WindowOnly => AtTheWindow(),
            _ => []
        };
        foreach (var step in steps) yield return step;
        App.Current.Quit();
    }

    /// <summary>
    /// Does what leads to a window. The first time there, it stays until the window
    /// has filled, and tells its longest frame.
    /// </summary>
    private Wait Open(WindowID window, Action way, float stay = Stay)
    {
        return Wait.For(Go());

        Steps Go()
        {
            longest = TimeSpan.Zero;
            way();
            yield return Await(() => Current == window, window.ToString());
            var isNew = seen.Add(window);
            yield return Wait.Seconds(isNew ? stay : 0.3f);
            if (isNew) TellOpening(window);
        }
    }

    private void TellOpening(WindowID window) =>
        Figures.Tell(Figures.Opening + window, longest.TotalMilliseconds);

    private Wait Show(WindowID window) => Open(window, () => WindowManager.Instance.ShowWindow(window));

    private Wait Click(string name, WindowID window) => Open(window, () => Run(Press(name)));

    private static Steps Press(string name)
    {
        Button? button = null;
        yield return Await(() => (button = Scenes.Find(name)?.Below<Button>()) is { IsUsable: true }, name);
        button!.Clicked.Invoke();
    }
}
