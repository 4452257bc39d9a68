using System.Text.RegularExpressions;
using client.games.poker.seats;
using client.lobby.chooser;
using client.shop.ads;
using client.social;
using client.social.achievements;
using client.ui.header;
using client.ui.notices;
using client.ui.popups;

namespace tests.client.doors;

/// <summary>
/// Presses every control behind a door, also those that only another press brings into sight, and watches
/// whether anything comes of it. Of the rows of a list one stands for all.
/// </summary>
internal sealed partial class Presser(Visitor visitor)
{
    private const int Neighbours = 3;

    // Each control that was seen, with the presses that brought it into sight.
    private readonly Dictionary<string, string[]> ways = [];
    private readonly HashSet<string> pressed = [];

    public List<string> Faults { get; } = [];

    public void PressAll(Door door)
    {
        visitor.Enter(door);
        if (!NoticesADeadButton()) Faults.Add($"{door.Name}: a dead button would pass");
        Discover(door, []);
        var idle = new List<string>();
        while (Next(door) is { } name)
        {
            pressed.Add(name);
            if (ComesAndGoes(name))
            {
                PressInPassing(door, name);
                continue;
            }
            if (Reach(door, name) is not { } control) Faults.Add($"{door.Name}: {name} can't be found again");
            else if (!HasEffect(control)) idle.Add(name);
            Discover(door, [.. ways[name], name]);
        }
        Faults.AddRange(idle.Where(name => !HasEffectAfterANeighbour(door, name)).Select(name => $"{door.Name}: {name} does nothing"));
    }

    // What is in sight comes first, and of that what was found last: a panel is
    // worked through while it is open.
    private string? Next(Door door)
    {
        var inSight = Controls(door);
        var waiting = ways.Keys.Where(name => !pressed.Contains(name)).ToList();
        return waiting.FindLast(inSight.ContainsKey) ?? waiting.LastOrDefault();
    }

    private void PressInPassing(Door door, string name)
    {
        if (Find(door, name) is not { } control) return;
        control.Get<Button>()!.Clicked.Invoke();
        visitor.Look(0.5);
        if (Visitor.Current == door.Window && AdWindow.Instance?.IsLive != true && control.ActiveInScene)
            Faults.Add($"{door.Name}: {name} leads nowhere");
        visitor.Enter(door);
    }

    private void Discover(Door door, string[] way)
    {
        foreach (var name in Controls(door).Keys) ways.TryAdd(name, way);
    }

    private Node? Reach(Door door, string name)
    {
        if (Find(door, name) is { } inSight) return inSight;
        visitor.Enter(door);
        foreach (var step in ways[name])
        {
            if (Find(door, name) is { } early) return early;
            if (Find(door, step) is { } opener) Press(opener);
            visitor.Look(2);
        }
        return Find(door, name);
    }

    // The chosen tab, the smallest amount and their like can only do something once another has been chosen.
    private bool HasEffectAfterANeighbour(Door door, string name)
    {
        for (var i = 0; i < Neighbours; i++)
        {
            if (Reach(door, name) is not { } control) return false;
            var nearest = Reachable().Where(other => other != control)
                .OrderBy(other => NameOf(other) != name).ThenBy(other => Vector3.Distance(other.WorldPosition, control.WorldPosition));
            if (nearest.ElementAtOrDefault(i) is not { } neighbour) return false;
            Press(neighbour);
            visitor.Look(0.75);
            if (Find(door, name) is { } again && HasEffect(again)) return true;
        }
        return false;
    }

    private bool NoticesADeadButton()
    {
        var dead = Ui.Button("Dead");
        var sheet = Ui.Canvas(CanvasOrder.Popups + 1, dead).Node;
        sheet.SetParent(Visitor.Windows.Node);
        // Something that the door has set off may still be coming.
        var isNoticed = Enumerable.Range(0, 3).Any(_ => !HasEffect(dead));
        sheet.Destroy();
        visitor.Look(0.25);
        return isNoticed;
    }

    private bool HasEffect(Node control)
    {
        var effect = new Effect(visitor.Client, () => visitor.OpenedOutside, control);
        // The row of games scrolls back to its open category.
        if (!effect.Follows(() => Press(control), reach: () => !HitTest.Reaches(control) && ScrollTo(control))) return false;
        effect.AwaitRest();
        return true;
    }

    private void Press(Node control)
    {
        if (control.Get<Slider>() is { } slider)
            visitor.Client.Eyes.Drag(control, (slider.Part < 0.5f ? 0.4f : -0.4f) * control.Rect.Width, 0);
        else visitor.Client.Eyes.Click(control);
    }

    private static Node? Find(Door door, string name) =>
        Controls(door).GetValueOrDefault(name) is { } control && ScrollTo(control) ? control : null;

    private static bool ScrollTo(Node control)
    {
        for (var part = 0f; part <= 1 && !HitTest.Reaches(control) && control.Above<ScrollView>() is { } list; part += 0.125f)
        {
            list.Position = new Vector2(part);
            Layout.Now();
        }
        return HitTest.Reaches(control);
    }

    private static Dictionary<string, Node> Controls(Door door)
    {
        var controls = new Dictionary<string, Node>();
        if (Visitor.Current != door.Window) return controls;
        foreach (var control in Reachable()) controls.TryAdd(NameOf(control), control);
        return controls;
    }

    private static List<Node> Reachable()
    {
        Layout.Now();
        return [.. Scenes.All<Component>().Where(TakesPresses).Select(part => part.Node)
            .Where(node => node.Above<ToastView>() == null && (HitTest.Reaches(node) || IsScrolledAway(node)))];
    }

    private static bool TakesPresses(Component part) => part switch
    {
        // It ends clicks that come too late, and nothing else should come of them.
        { Node.Name: nameof(UserListItem.AnswerPlace) } => false,
        Widget widget => widget.IsUsable,
        _ => part is IPointerClick or IPointerPress,
    };

    private static bool IsScrolledAway(Node node)
    {
        if (node.Above<ScrollView>() is not { } list || list is RecyclingList || !HitTest.Reaches(list))
            return false;
        if (node.Above<global::engine.draw.Group>() is { Alpha: 0 }) return false;
        var (x, y, width, height) = node.Rect.Pixels;
        return !HitTest.Covers(list, new Vector2(x + width / 2f, y + height / 2f));
    }

    // The header's parts, the news and a new medal are pressed when they are there, and not looked for.
    private static bool ComesAndGoes(string name) =>
        name.Contains("/ProfileHeader/") || name.EndsWith("/Marquee") || name.Contains("/AchievementPanel/");

    private static string NameOf(Node control)
    {
        var isShared = control.Above<HeaderBar>() != null || control.Above<LobbyMenu>() != null
            || control.Above<PopupPanels>() != null;
        var place = isShared ? control.Path : $"{Visitor.Current} {control.Path}";
        if (control.Above<AchievementItem>() != null) return "a medal";
        if (control.Above<RecyclingList>() != null || control.Above<PokerPlayerComponent>() != null
            || place.Contains("/Dropdown/"))
            return Figures().Replace(place, "");
        // What shares its name with others is told apart by its caption.
        if (control.Get<Button>() == null) return place;
        var twin = control.Above<MenuEntry>()?.Node ?? control.Above<SubGameTile>()?.Node ?? control;
        if (twin.Name != "Button" && twin.Parent!.Children.Count(other => other.Name == twin.Name) == 1)
            return place;
        var caption = twin.AllBelow<Label>().FirstOrDefault(label => label.IsLive)?.Text ?? control.Get<Button>()!.Image?.SpriteName;
        return $"{place} '{Figures().Replace(caption ?? "", "")}'";
    }

    [GeneratedRegex(@"\d[\d,.:K]*")]
    private static partial Regex Figures();
}
