using client.ui.kit;

namespace tests.client.restless;

/// <summary>What a player can see and reach on the screen.</summary>
internal static class Sight
{
    public static WindowManager Manager => WindowManager.Instance;

    public static WindowID? Current => Manager.CurrentWindow?.ID;

    /// <summary>Parts that are on the screen now.</summary>
    public static IEnumerable<T> Seen<T>() where T : Component => Scenes.All<T>().Where(part => part.IsLive);

    /// <summary>Everything that a click on its middle would reach and that would take it.</summary>
    public static List<Node> Controls()
    {
        Layout.Now();
        return [.. Scenes.All<Component>().Where(TakesInput).Select(part => part.Node).Distinct().Where(HitTest.Reaches)];
    }

    public static bool CanUse(Widget? widget) =>
        widget is { IsLive: true, IsUsable: true } && HitTest.Reaches(widget);

    /// <summary>The signs that tell the player to wait.</summary>
    public static List<Node> WaitingSigns()
    {
        var signs = Scenes.All<Throbber>().Select(throbber => throbber.Node).ToList();
        if (Manager.ProgressPanel.ActiveInScene) signs.Add(Manager.ProgressPanel);
        return signs;
    }

    /// <summary>The control that carries a text.</summary>
    public static Node? WithText(string module, string key) =>
        Controls().Find(control => TextOf(control) == Localized.Get(module, key));

    public static string TextOf(Node control) =>
        control.AllBelow<Label>().FirstOrDefault(label => label.IsLive && label.Text != "")?.Text ?? "";

    public static string Describe(Node control) =>
        $"{control.Name} '{TextOf(control)}' {control.AllBelow<Image>().LastOrDefault(image => image.IsLive)?.SpriteName}";

    private static bool TakesInput(Component part) =>
        part is Widget widget ? widget.IsUsable : part is IPointerClick or IPointerPress or IDrag;
}
