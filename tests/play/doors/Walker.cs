using client.lobby.rewards;
using client.shell.texts;
using client.social.achievements;
using client.ui.windows;

namespace tests.play.doors;

/// <summary>
/// A patient and critical person at the game: clicks only what can be reached and stands still, scrolls to
/// what is out of sight, puts away what comes in between, and writes down what is wrong with each screen.
/// </summary>
internal sealed class Walker(WindowedGame game, string album)
{
    private const double Patience = 90, SettlingTime = 4;

    private int pictures;

    /// <summary>The windows that were looked at.</summary>
    public HashSet<WindowID> Visited { get; } = [];

    public List<string> Faults { get; } = [];

    /// <summary>What people and tables are called may end in an ellipsis; nothing else may.</summary>
    public IReadOnlySet<string> Names { get; set; } = new HashSet<string>();

    public static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    /// <summary>A text in the language of the game.</summary>
    public static string Text(string section, string key) => Localized.Get(section, key);

    /// <summary>Everything on the screen that has this name or shows this text.</summary>
    public static IEnumerable<Node> All(string what) => Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(Active)
        .Where(node => node.Name == what || node.Get<Label>()?.Text == what);

    public void Until(Func<bool> holds, string what) => game.Await(holds, what, Patience);

    public Node See(string what) => game.See(what, Patience);

    /// <summary>Lets seconds of the game's own time pass, which is slower than the wall's on a busy machine.</summary>
    public void Pause(double seconds)
    {
        var end = Clock.Now + seconds;
        Until(() => Clock.Now >= end, "the end of a pause");
    }

    public void Click(string what) => Click(() => All(what), what);

    public void Click(IHasNode it) => Click(() => [it.Node], it.Node.Path);

    /// <summary>Clicks the first row, tile or other part of this kind.</summary>
    public void Click<T>(Func<T, bool>? which = null) where T : Component =>
        Click(() => Scenes.All<T>().Where(it => which?.Invoke(it) != false).Select(it => it.Node), typeof(T).Name);

    /// <summary>
    /// Clicks the first of these that can be clicked, and again if it got away while
    /// the pointer was on its way.
    /// </summary>
    public void Click(Func<IEnumerable<Node>> candidates, string what)
    {
        for (var tries = 0; tries < 5; tries++)
        {
            var target = Aim(candidates, what);
            var button = HitTest.At(WindowedGame.Middle(target))?.Above<Button>();
            var heard = button == null;
            void Hear() => heard = true;
            button?.Clicked.Add(Hear);
            game.Click(target);
            var end = Clock.Now + 1;
            Until(() => heard || Clock.Now > end, "the click's arrival");
            button?.Clicked.Remove(Hear);
            if (heard) return;
        }
        throw new InvalidOperationException($"{what} takes no click.");
    }

    /// <summary>Types into a field, in place of what it holds.</summary>
    public void Fill(string field, string text)
    {
        TextInput? input = null;
        Until(() => (input = All(field).Select(node => node.Below<TextInput>()).FirstOrDefault()) != null, field);
        Click(input!);
        Until(() => input!.IsEditing, "the caret in " + field);
        if (input!.Text != "") game.Press("ctrl+a");
        game.Type(text);
        Until(() => input.Text == text, $"\"{text}\" in {field}");
    }

    /// <summary>Clicks something that leads to a window, and looks at that.</summary>
    public void Open(string what, WindowID window, string? picture = null)
    {
        Click(what);
        Arrive(window, picture);
    }

    /// <summary>Waits for a window; with a name for its picture it is looked at.</summary>
    public void Arrive(WindowID window, string? picture = null)
    {
        // One that first asks for its data shows nothing until then.
        Until(() => Current == window && WindowManager.Instance.CurrentWindow!.Node.Children.Any(part => part.Active), window.ToString());
        if (picture != null) Look(picture);
    }

    /// <summary>The header's back button leads to this window.</summary>
    public void Back(WindowID to) => Open("HeaderBackButton", to);

    /// <summary>
    /// The Escape key leads to this window. In a field that is typed in, a first press only ends the typing.
    /// </summary>
    public void Escape(WindowID to)
    {
        MakeWay();
        if (Focus.Current?.Get<TextInput>() is { IsEditing: true } field)
        {
            game.Press("Escape");
            Until(() => !field.IsEditing, "the end of the typing");
        }
        Pause(0.1);
        game.Press("Escape");
        Arrive(to);
    }

    /// <summary>Looks at the message box that comes, and closes it with the Escape key.</summary>
    public void Read(string picture)
    {
        Until(() => WindowManager.Instance.HasPopup, "a message");
        Look(picture);
        game.Press("Escape");
        Until(() => !WindowManager.Instance.HasPopup, "the end of the message");
    }

    /// <summary>
    /// Inspects the screen and keeps its picture. Things in motion may cross; what stays wrong is a fault.
    /// </summary>
    public void Look(string picture)
    {
        Pause(0.3);
        Until(() => !WindowManager.Instance.LoadingPanel.ActiveInScene, "the end of the waiting sign");
        var end = Clock.Now + SettlingTime;
        var faults = Inspection.Faults(Names);
        Until(() => faults.Count == 0 || (faults = [.. faults.Intersect(Inspection.Faults(Names))]).Count == 0 || Clock.Now > end, "a quiet screen");
        Faults.AddRange(faults.Select(fault => $"{picture}: {fault}"));
        Visited.Add(Current!.Value);
        game.Picture($"{album}-{++pictures:00}-{picture}");
    }

    /// <summary>Puts away a reward or a medal that has come by itself.</summary>
    public void MakeWay()
    {
        if (AchievementPanel.instance?.Node.Below<Button>() is { IsLive: true } medal) game.Click(medal);
        if (ChestPanel.instance is not { IsShowing: true }
            && JackpotPanel.instance is not { IsShowing: true })
            return;
        if (All("Close").FirstOrDefault() is { } close) game.Click(close);
    }

    private Node Aim(Func<IEnumerable<Node>> candidates, string what)
    {
        Node? target = null;
        var (place, frame) = (Vector2.Zero, 0L);
        Until(() =>
        {
            if (frame == Clock.Frame) return false;
            frame = Clock.Frame;
            var usable = candidates().Where(node => node.ActiveInScene && Pressed(node)?.IsUsable != false).ToList();
            var last = target;
            target = usable.Find(CanBeReached);
            if (target == null)
            {
                MakeWay();
                if (usable.Count > 0) ScrollTo(usable[0]);
                return false;
            }
            var before = place;
            place = WindowedGame.Middle(target);
            return target == last && place == before;
        }, what);
        return target!;
    }

    private void ScrollTo(Node node)
    {
        if (node.Destroyed || node.Above<ScrollView>() is not { } list
            || HitTest.At(WindowedGame.Middle(list))?.Above<ScrollView>() != list)
            return;
        var way = (WindowedGame.Middle(node) - WindowedGame.Middle(list)) / Screen.PixelsPerUnit;
        var notches = (int)((list.Vertical ? -way.Y : way.X) / 60);
        if (notches == 0) return;
        game.Point(list);
        game.Wheel(notches);
    }

    private static Widget? Pressed(Node node) => node.Above<Widget>();

    // A text takes no clicks itself: its button does, or one that lies behind it.
    private static bool CanBeReached(Node node) => HitTest.At(WindowedGame.Middle(node)) is { } hit
        && (Pressed(node) is { } widget ? HitTest.Reaches(widget)
            : HitTest.Reaches(node) || node.Get<Label>() != null && hit.Parent == node.Parent?.Parent);

    private static IEnumerable<Node> Active(Node node) =>
        node.ActiveInScene ? node.Children.SelectMany(Active).Prepend(node) : [];
}
