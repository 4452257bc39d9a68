using client.lobby.chooser;
using client.shell.behaviours;
using client.social.achievements;
using client.ui.notices;

namespace tests.client.doors;

/// <summary>What a player could tell apart on the screen: each thing with how it looks.</summary>
internal sealed class Impression
{
    private readonly Dictionary<object, object?> looks = [];

    /// <param name="openedOutside">How often the desktop was asked for something.</param>
    /// <param name="pressed">Its own ground and colours only tell that it is pressed.</param>
    public Impression(int openedOutside, Node pressed)
    {
        looks["window"] = Visitor.Current;
        looks["outside"] = openedOutside;
        looks["full screen"] = Screen.IsFull;
        // These change by themselves, now and then.
        Node?[] restless =
        [
            Visitor.Windows.Header.HeaderProfileContainer, NotificationManager.Instance.NotificationObject,
            (Visitor.Windows.CurrentWindow as GameChooserWindow)?.Marquee, AchievementPanel.instance?.Node,
        ];
        foreach (var root in Scenes.Loaded.SelectMany(scene => scene.Roots)) Take(root, isPressed: false);

        void Take(Node node, bool isPressed)
        {
            if (!node.ActiveInScene || restless.Contains(node) || node.Get<UIParticles>() != null) return;
            isPressed |= node == pressed;
            if (node.Get<Label>() is { } label)
                looks[label] = (label.Text, isPressed ? default : label.Color);
            if (node.Get<Image>() is { Enabled: true } image && node != pressed
                && image.SpriteName != "focus-ring")
                looks[image] = (image.SpriteName, isPressed ? default : (image.Color, image.FadeAlpha));
            if (node.Get<Widget>() is { } widget) looks[widget] = (widget.IsUsable, StateOf(widget));
            if (node.Get<Group>() is { } group) looks[group] = group.Alpha;
            if (node.Get<ScrollView>() is { } list) looks[list] = Vector2.Round(list.Offset);
            if (node.Get<MeshRenderer>() is { } mesh) looks[mesh] = true;
            if (node.Get<Camera>() is { } camera) looks[camera] = Vector3.Round(node.WorldPosition * 100);
            foreach (var child in node.Children) Take(child, isPressed);
        }
    }

    /// <summary>The things that have come, gone or changed since an earlier one.</summary>
    public IEnumerable<object> Since(Impression before) =>
        looks.Keys.Union(before.looks.Keys).Where(thing => !Equals(looks.GetValueOrDefault(thing), before.looks.GetValueOrDefault(thing)));

    private static object? StateOf(Widget widget) => widget switch
    {
        Toggle toggle => toggle.IsOn,
        Slider slider => slider.Value,
        TextInput field => field.IsEditing,
        _ => null,
    };
}
