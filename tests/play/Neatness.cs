using client.games.casino.slots;

namespace tests.play;

/// <summary>Finds texts that leave the screen, lie over each other or are cut.</summary>
public static class Neatness
{
    private const float Touch = 2;

    /// <summary>The texts that can be seen, unless something covers them.</summary>
    public static IEnumerable<Label> Shown() =>
        Scenes.All<Label>().Where(label => label.IsLive && label.Text.Trim() != "" && label.Color.A >= 0.05f && !IsFaded(label));

    /// <summary>What is wrong, in words; nothing when all can be read.</summary>
    public static List<string> Faults()
    {
        var faults = new List<string>();
        var seen = new List<(Label Label, Box Box)>();
        foreach (var label in Shown())
        {
            var box = Box.Of(label);
            if (label.Node.Above<Mask>() == null && !new Box(0, 0, Screen.Width, Screen.Height).Holds(box))
                faults.Add($"\"{label.Text}\" leaves the screen");
            foreach (var (other, its) in seen)
                if (SheetOf(other) == SheetOf(label) && box.Meets(its))
                    faults.Add($"\"{label.Text}\" lies over \"{other.Text}\"");
            seen.Add((label, box));
        }
        return faults;
    }

    /// <summary>Texts that end in an ellipsis, reach beyond their button or plate, or beyond a list's side.</summary>
    /// <param name="names">What may end in an ellipsis.</param>
    public static IEnumerable<string> Cuts(IReadOnlySet<string>? names = null)
    {
        foreach (var label in Shown())
        {
            var box = Box.Of(label);
            if (label.IsShortened && names?.Contains(label.Text) != true) yield return $"\"{label.Text}\" is shortened";
            if (label.Node.Above<TextInput>() != null && label.Rect.Height < label.Size)
                yield return $"\"{label.Text}\" has too low a field";
            if (GroundOf(label) is { } ground && !Box.Of(ground).Holds(box))
                yield return $"\"{label.Text}\" reaches beyond {ground.Path}";
        }
    }

    /// <summary>Texts that run into a button that isn't theirs, under it or over it.</summary>
    public static IEnumerable<string> Collisions()
    {
        var buttons = Scenes.All<Button>().Where(button => button is { IsLive: true, Look: not "" }).Select(button => (button.Node, Box: Box.Of(button.Node))).ToList();
        foreach (var label in Shown())
            foreach (var (button, box) in buttons)
                if (!Around(label).Contains(button) && SheetOf(label) == SheetOf(button) && Box.Of(label) is var text && text.Meets(box) && !box.Holds(text))
                    yield return $"\"{label.Text}\" runs into {button.Path}";
    }

    // What scrolls, and what has a plate of its own, may lie over the rest.
    private static Node? SheetOf(IHasNode it) =>
        Around(it).FirstOrDefault(node => node.Get<Canvas>() != null || node.Get<Mask>() != null || IsPlate(node));

    private static Node? GroundOf(Label label)
    {
        foreach (var node in Around(label))
        {
            // What is typed scrolls in its field.
            if (node.Get<TextInput>()?.Label == label) return null;
            if (node.Get<ScrollView>() is { } list) return list.Content;
            if (IsPlate(node) || node.Get<Button>() is { Look: not "" } || node.Get<Dropdown>() != null
                || node.Get<TextInput>() != null)
                return node;
            if (node.Get<Mask>() != null && node.Above<TextInput>() == null
                && node.Parent?.Get<ScrollView>() == null)
                return null;
        }
        return null;
    }

    private static bool IsPlate(Node node) =>
        node.Get<Image>()?.SpriteName is "plate" or "speech" || node.Get<SlotPayPages>() != null;

    private static bool IsFaded(Label label) =>
        Around(label).Any(node => node.Get<Group>() is { Alpha: < 0.05f });

    private static IEnumerable<Node> Around(IHasNode it)
    {
        for (var node = it.Node; node != null; node = node.Parent) yield return node;
    }

    private readonly record struct Box(float Left, float Bottom, float Right, float Top)
    {
        public static Box Of(Node node)
        {
            var (x, y, width, height) = node.Rect.Pixels;
            return new Box(x, y, x + width, y + height);
        }

        // The letters themselves, which may be narrower or wider than the room they were given.
        public static Box Of(Label label)
        {
            var (x, y, width, height) = label.Rect.Pixels;
            var scale = label.Rect.Width > 0 ? width / label.Rect.Width : Screen.PixelsPerUnit;
            var wide = (label.Wrap ? MathF.Min(label.Wish.X, label.Rect.Width) : label.Wish.X) * scale;
            var high = label.LineCount * label.Size * 0.8f * scale;
            var lines = label.LineCount * label.LineHeight * scale;
            var at = label.Align.Point();
            var left = x + (width - wide) * at.X;
            var bottom = y + (height - lines) * at.Y + (lines - high) / 2;
            return new Box(left, bottom, left + wide, bottom + high);
        }

        public bool Meets(Box other) =>
            Left + Touch < other.Right && other.Left + Touch < Right && Bottom + Touch < other.Top && other.Bottom + Touch < Top;

        public bool Holds(Box other) =>
            Left - Touch <= other.Left && other.Right <= Right + Touch && Bottom - Touch <= other.Bottom && other.Top <= Top + Touch;
    }
}
