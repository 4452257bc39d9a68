namespace client.ui.kit;

/// <summary>
/// Keeps an amount whole in the room that its label has, whoever writes it there: a larger one has smaller digits. While it counts,
/// they change their size only with their number.
/// </summary>
public sealed class WholeFigure : Component, IMoves
{
    private (int Length, float Room) fitted;
    private float full;

    void IMoves.Move()
    {
        var label = Node.Get<Label>()!;
        var now = (label.Text.Length, label.Rect.Width);
        if (now == fitted || now.Width <= 0) return;
        fitted = now;
        if (full == 0) full = label.Size;
        var widest = label.Letters.Measure(string.Concat(label.Text.Select(static sign => char.IsAsciiDigit(sign) ? '0' : sign)), full);
        label.Size = widest <= now.Width ? full : MathF.Floor(full * now.Width / widest * 4) / 4;
        if (label.Align.Point().Y == 0) label.Lowered();
    }
}
