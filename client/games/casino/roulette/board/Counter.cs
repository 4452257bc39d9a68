using System.Globalization;

namespace client.games.casino.roulette.board;

/// <summary>An amount that counts to each new value, from whatever it shows at that moment.</summary>
public sealed class Counter : Component
{
    private const float Seconds = 1;

    private Routine? counting;

    public Label Text { get; } = new() { Text = "0", Size = 34, Font = FontName.Amount };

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
            if (IsLive) counting = Run(MoneyIterator.IterMoney(Seconds, start, value, Text, false, false, true));
        }
    }

    protected override void Build() => Node.Add(Text);

    // A count that was cut off doesn't go on.
    protected override void OnEnabled() => Text.Text = Value.MoneyFormat(false, false, true);
}
