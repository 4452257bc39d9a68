namespace tests.play;

/// <summary>Finds texts that leave the screen or lie over each other.</summary>
public static class Neatness
{
    private const float Touch = 2;

    /// <summary>What is wrong, in words; nothing when all can be read.</summary>
    public static List<string> Faults()
    {
        var faults = new List<string>();
        var seen = new List<(Label Label, Box Box)>();
        foreach (var label in Scenes.All<Label>())
        {
            if (!label.IsLive || label.Text.Trim() == "" || label.Color.A < 0.05f || IsFaded(label) || label.Node.Above<Mask>() != null) continue;
            var box = Box.Of(label);
            if (box.Left < -Touch || box.Bottom < -Touch || box.Right > Screen.Width + Touch || box.Top > Screen.Height + Touch)
                faults.Add($"\"{label.Text}\" leaves the screen");
            foreach (var (other, its) in seen)
                if (SheetOf(other) == SheetOf(label) && box.Meets(its)) faults.Add($"\"{label.Text}\" lies over \"{other.Text}\"");
            seen.Add((label, box));
        }
        return faults;
    }

    private static Canvas? SheetOf(Label label) => label.Node.Above<Canvas>();

    private static bool IsFaded(Label label)
    {
        for (var node = label.Node; node != null; node = node.Parent)
            if (node.Get<Group>() is { Alpha: < 0.05f }) return true;
        return false;
    }

    // The letters themselves, which may be narrower or wider than the room they were given.
    private readonly record struct Box(float Left, float Bottom, float Right, float Top)
    {
        public static Box Of(Label label)
        {
            var (x, y, width, height) = label.Rect.Pixels;
            var scale = Screen.PixelsPerUnit;
            var (wide, high) = ((label.Wrap ? MathF.Min(label.Wish.X, label.Rect.Width) : label.Wish.X) * scale, label.LineCount * label.Size * 0.8f * scale);
            var at = label.Align.Point();
            float left = x + (width - wide) * at.X, bottom = y + (height - label.LineCount * label.LineHeight * scale) * at.Y + (label.LineCount * label.LineHeight * scale - high) / 2;
            return new Box(left, bottom, left + wide, bottom + high);
        }

        public bool Meets(Box other) => Left + Touch < other.Right && other.Left + Touch < Right && Bottom + Touch < other.Top && other.Bottom + Touch < Top;
    }
}
