using System.Globalization;

namespace client.ui.notices.alerts;

/// <summary>The values that came with an alert. One that is missing reads as an empty text.</summary>
public sealed class AlertValues(IReadOnlyDictionary<string, string> values)
{
    public string this[string name] => values.GetValueOrDefault(name) ?? "";

    public string Reason => this["reason"];

    public bool Has(string name) => values.ContainsKey(name);

    /// <summary>There, and neither empty nor nought.</summary>
    public bool Counts(string name) => this[name] is not ("" or "0");

    public double Number(string name) => double.TryParse(this[name], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public int Integer(string name) => (int)Math.Clamp(Number(name), int.MinValue, int.MaxValue);

    /// <summary>An amount of chips as the player reads it.</summary>
    public string Money(string name) => Number(name).WholeChips();

    /// <summary>A date and time as the player reads it; no line ends in the middle of it.</summary>
    public string Date(string name) => Localized.DateAndTime(this[name]).Replace(' ', '\u00A0');

    /// <summary>Seconds as minutes and seconds.</summary>
    public string Clock(string name) =>
        TimeFormatter.formatSecs(Integer(name), TimeFormatter.PAD_ALL, TimeFormatter.INCL_SECONDS | TimeFormatter.INCL_MINUTES);

    public override string ToString() =>
        string.Join(",", values.Select(value => value.Key + "=" + value.Value));
}
