using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Every number in a JSON object is a text.</summary>
internal sealed class NumbersAsTexts : Habit
{
    protected override IEnumerable<Said> Tell(Guest guest, Said said) =>
        // What a pot's winners get is always a number.
        said.Members == null || said.IsOfPoker && said.Is("WINNINGS", "ONE_WINS_ALL")
            ? [said]
            : [said with { Members = (Record)InTexts(said.Members)! }];

    private static object? InTexts(object? value)
    {
        if (value is IReadOnlyList<object?> list) return list.Select(InTexts).ToList();
        if (value is not Record record) return value is int or long or double ? Values.Text(value) : value;
        var texts = new Record();
        foreach (var (name, part) in record) texts[name] = InTexts(part);
        return texts;
    }
}
