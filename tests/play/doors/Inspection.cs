using System.Text.RegularExpressions;

namespace tests.play.doors;

/// <summary>
/// What must not be on a screen: texts that are cut, overlap or are unfinished, and
/// buttons that nobody listens to.
/// </summary>
internal static partial class Inspection
{
    public static List<string> Faults(IReadOnlySet<string> names) =>
        [.. Neatness.Faults(), .. Neatness.Cuts(names), .. Neatness.Collisions(), .. Unfinished(), .. DeadButtons(), .. DeadSpots()];

    private static IEnumerable<string> Unfinished() => Neatness.Shown()
        .Where(label => label.Node.Above<TextInput>()?.Label != label)
        .Where(label => Leftover().IsMatch(label.Markup ? Colour().Replace(label.Text, "") : label.Text))
        .Select(label => $"\"{label.Text}\" is unfinished ({label.Node.Path})");

    // Switches, sliders and fields may be read when their form is sent; a button has
    // nothing but its listeners.
    private static IEnumerable<string> DeadButtons() => Scenes.All<Button>()
        .Where(button => button is { IsLive: true, IsUsable: true, Clicked.Count: 0 } && HitTest.Reaches(button))
        .Where(button => !button.Node.AllBelow<IPointerClick>().Any(other => other != button && other is Component it && it.Node == button.Node))
        .Select(button => $"{button.Node.Path} does nothing");

    // A picture on a button that isn't part of it takes the clicks away from there unless told otherwise.
    private static IEnumerable<string> DeadSpots()
    {
        foreach (var picture in Scenes.All<Image>().Where(picture => picture is { IsLive: true, TakesClicks: true }))
        {
            var (x, y, width, height) = picture.Node.Rect.Pixels;
            var middle = new Vector2(x + width / 2, y + height / 2);
            if (HitTest.At(middle) != picture.Node || ClickedBy(picture.Node) != null) continue;
            picture.TakesClicks = false;
            var button = ClickedBy(HitTest.At(middle));
            picture.TakesClicks = true;
            // Whatever lies on a sheet over the whole screen may cover it.
            if (button?.Rect.Pixels is { } all && all.Width < Screen.Width
                && x >= all.X && y >= all.Y && x + width <= all.X + all.Width && y + height <= all.Y + all.Height)
                yield return $"{picture.Node.Path} takes the clicks from {button.Path}";
        }
    }

    private static Node? ClickedBy(Node? node)
    {
        while (node != null && node.Get<IPointerClick>() == null) node = node.Parent;
        return node;
    }

    // A missing text, a value that wasn't filled in, a key, markup, or what a text holds until it is written.
    [GeneratedRegex(@"#\w+#|%\(|\{\w+\}|\b[A-Z]{2,}_[A-Z_]+\b|</?color|^…$|\bNaN\b|\bnull\b|\bSystem\.")]
    private static partial Regex Leftover();

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex Colour();
}
