using core.runtime.utils;
using core.state.alerts;

namespace core.messages.poker;

/// <summary>Tells the player why the server refused something: the reason, and the figures that belong to it.</summary>
internal static class Refusal
{
    private const int Reason = 2;

    /// <summary>
    /// One figure of a reason: its name in the alert's text, the field it comes from, and how to write it.
    /// </summary>
    public readonly record struct Figure(string Name, int Item, Func<string, string>? Write = null);

    public static void Show(InboundMessage message, AlertID alert,
        IReadOnlyDictionary<string, Figure[]>? reasons = null)
    {
        var values = new Record { ["reason"] = message.Text(Reason) };
        if (reasons != null && reasons.TryGetValue(message.Text(Reason), out var figures))
            foreach (var (name, item, write) in figures)
                if (message.Has(item))
                    values[name] = write == null ? message.Text(item) : write(message.Text(item));
        Alert.basicAlert(alert, values, AlertIconType.ERROR);
    }

    public static string Money(string amount) => runtime.Money.formatStr(amount, false);

    public static string TwoDecimals(string number) => FloatUtils.toFixed(Values.Number(number), 2);
}
