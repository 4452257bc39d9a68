using System.Globalization;

namespace client.games.casino.roulette.board;

/// <summary>An amount that counts to each new value, from whatever it shows at that moment.</summary>
public sealed class Counter : Component
{
    // Larger amounts are written smaller, so that two counters fit beside the chips on the narrowest screen.
    private const float Room = 112, Gap = 8;

    private const float Seconds = 1, Size = 34;

    private Routine? counting;

    public Label Text { get; } = new() { Text = "0", Size = Size, Font = FontName.Amount };

    public double Value
    {
        get;
        set
        {
            if (value == field) return;
            var digits = string.Concat(Text.Text.Where(char.IsAsciiDigit));
            var start = double.TryParse(digits, CultureInfo.InvariantCulture, out var shown) ? shown : field;
            field = value;
            Stop(counting);
            Text.Text = Math.Max(start, value).WholeChips();
            Text.FitInto(Room - Gap, Size);
            if (IsLive) counting = Run(MoneyIterator.IterMoney(Seconds, start, value, Text));
        }
    }

    protected override void Build() => Node.Add(Text).Size(Room, 40);

    // A count that was cut off doesn't go on.
    protected override void OnEnabled() => Text.Text = Value.WholeChips();
}
