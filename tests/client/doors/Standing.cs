using System.Globalization;
using client.lobby.chooser;
using client.shell.behaviours;
using client.social.achievements;
using client.ui.kit;
using client.ui.notices;

namespace tests.client.doors;

/// <summary>
/// How everything stands: what was entered, chosen and scrolled to, and what can be read and seen. Things are known by their
/// place, so what was built anew meanwhile counts as the same.
/// </summary>
internal sealed class Standing
{
    private readonly Dictionary<string, string> looks = [];

    /// <param name="onlyChoices">What was entered, chosen and scrolled to, and nothing that others have a part in.</param>
    public Standing(bool onlyChoices = false)
    {
        looks["window"] = $"{Visitor.Current}";
        looks["keyboard"] = Focus.Current?.Get<TextInput>()?.Node.Path ?? "";
        // These change by themselves, now and then.
        Node?[] restless =
        [
            Visitor.Windows.Header.HeaderProfileContainer, NotificationManager.Instance.NotificationObject,
            (Visitor.Windows.CurrentWindow as GameChooserWindow)?.Marquee, AchievementPanel.instance?.Node,
        ];
        Layout.Now();
        foreach (var root in Scenes.Loaded.SelectMany(scene => scene.Roots)) Take(root, "");

        void Take(Node node, string place)
        {
            if (!node.ActiveInScene || restless.Contains(node) || node.Name is "Caret" or "Timer") return;
            if (node.Get<UIParticles>() != null || node.Get<Throbber>() != null) return;
            // A dealt card lies where it was laid or where it has flown, which looks the same.
            if (node.Name == "CardPrefab") place = place.Split("/Cards")[0];
            // A card's name tells how it came.
            place = $"{place}/{node.Name.Split(" (")[0]}";
            for (var twin = 2; !looks.TryAdd(place, ""); twin++) place = $"{place.Split('#')[0]}#{twin}";
            looks[place] = string.Join(' ', (onlyChoices ? ChoiceAt(node) : [.. LookOf(node), .. ChoiceAt(node)]).Where(look => look != ""));
            // The rows of a long list are used again in any order.
            var hasRows = (node.Above<ScrollView>() as RecyclingList)?.Content == node;
            var children = hasRows ? node.Children.OrderByDescending(row => row.WorldPosition.Y) : node.Children.AsEnumerable();
            foreach (var child in children) Take(child, place);
        }
    }

    /// <summary>What is different now, in words.</summary>
    public IEnumerable<string> Since(Standing before) => looks.Keys.Union(before.looks.Keys)
        .Select(place => (Place: place, Then: before.looks.GetValueOrDefault(place), Now: looks.GetValueOrDefault(place)))
        .Where(change => change.Then != change.Now && (change.Then ?? change.Now) != "")
        .Select(change => $"{change.Place}: {change.Then ?? "nothing"} -> {change.Now ?? "nothing"}");

    private static IEnumerable<string> LookOf(Node node)
    {
        if (node.Get<Label>() is { } label) yield return $"\"{label.Text}\" {Tone(label.Color)}";
        if (node.Get<Image>() is { Enabled: true, SpriteName: not "focus-ring" } image) yield return $"{image.SpriteName} {Tone(image.Color)}";
        if (node.Get<Widget>() is { IsUsable: false }) yield return "locked";
        if (node.Get<Slider>() is { IsUsable: false } bar) yield return bar.Value.ToString(CultureInfo.InvariantCulture);
    }

    private static IEnumerable<string> ChoiceAt(Node node)
    {
        if (node.Get<ScrollView>() is { } list) yield return $"at {Vector2.Round(list.Offset)}";
        yield return node.Get<Widget>() switch
        {
            Toggle toggle => toggle.IsOn ? "on" : "off",
            Slider { IsUsable: true } slider => slider.Value.ToString(CultureInfo.InvariantCulture),
            Dropdown choice => $"number {choice.Value}",
            TextInput field => $"'{field.Text}'",
            _ => "",
        };
    }

    private static string Tone(Color color) => string.Concat(new[] { color.R, color.G, color.B, color.A }.Select(part => $"{(int)(part * 255):x2}"));
}
