using System.Collections;
using System.Text;

namespace core.runtime;

/// <summary>
/// The one type for messages, request definitions, configuration and event payloads: fields by name, in the
/// order they came. Values are texts, numbers (int, long, double), flags, nested records, lists
/// (<c>List&lt;object?&gt;</c>), any core object, or null.
/// </summary>
/// <example><c>new Record { ["chair"] = 3, ["name"] = "Wren" }</c></example>
public sealed class Record : CoreObject, IEnumerable<KeyValuePair<string, object?>>
{
    // Most records are small: they are searched in order. Only larger ones carry an index.
    private const int Indexed = 12;

    private KeyValuePair<string, object?>[] fields = [];
    private Dictionary<string, int>? index;

    public int Count { get; private set; }

    public IEnumerable<string> Keys => this.Select(entry => entry.Key);

    /// <summary>
    /// The value of a field, null when absent; writing adds the field at the end or
    /// replaces its value in place.
    /// </summary>
    public object? this[string name]
    {
        get => Find(name) is >= 0 and var at ? fields[at].Value : null;
        set
        {
            var at = Find(name);
            if (at < 0)
            {
                at = Count++;
                if (at == fields.Length) Array.Resize(ref fields, Math.Max(4, at * 2));
                if (index != null) index[name] = at;
                else if (Count > Indexed) MakeIndex(name);
            }
            fields[at] = new(name, value);
        }
    }

    public override bool Has(string name) => Find(name) >= 0;

    public override object? Get(string name) => this[name];

    public override bool Set(string name, object? value)
    {
        this[name] = value;
        return true;
    }

    /// <summary>Removes a field; the others keep their order.</summary>
    public bool Remove(string name)
    {
        var at = Find(name);
        if (at < 0) return false;
        Array.Copy(fields, at + 1, fields, at, --Count - at);
        fields[Count] = default;
        index = null;
        if (Count > Indexed) MakeIndex(null);
        return true;
    }

    /// <summary>The text form of a field; null when absent.</summary>
    public string? Text(string name) => Values.Text(this[name]);

    /// <summary>The text form of a field, or another text when absent.</summary>
    public string Text(string name, string otherwise) => Values.Text(this[name]) ?? otherwise;

    /// <summary>The integer at the start of a field; null when absent or not a number.</summary>
    public int? Integer(string name) => Values.Integer(this[name]);

    /// <summary>The integer at the start of a field, or another one when absent or not a number.</summary>
    public int Integer(string name, int otherwise) => Values.Integer(this[name]) ?? otherwise;

    /// <summary>The number at the start of a field; not a number when absent.</summary>
    public double Number(string name) => Values.Number(this[name]);

    /// <summary>The number at the start of a field, or another one when absent or not a number.</summary>
    public double Number(string name, double otherwise) =>
        Values.Number(this[name]) is var number && double.IsNaN(number) ? otherwise : number;

    /// <summary>Whether a server's flag is set: the text "1".</summary>
    public bool Flag(string name) => Values.Flag(this[name]);

    /// <summary>A nested record; null when the field is absent or something else.</summary>
    public Record? Nested(string name) => this[name] as Record;

    /// <summary>A nested list; empty when the field is absent or something else.</summary>
    public IReadOnlyList<object?> List(string name) => this[name] as IReadOnlyList<object?> ?? [];

    /// <summary>The records of a nested list.</summary>
    public IEnumerable<Record> Records(string name) => Values.Only<Record>(List(name), name);

    /// <summary>A new record with the same fields; their values are shared.</summary>
    public Record Copy()
    {
        var copy = new Record { fields = [.. fields], Count = Count };
        if (Count > Indexed) copy.MakeIndex(null);
        return copy;
    }

    /// <summary>Reads a JSON object; anything else raises a <see cref="FormatException"/>.</summary>
    public static Record Parse(string json) =>
        Json.Read(json) as Record ?? throw new FormatException("The JSON text is not an object");

    /// <inheritdoc cref="Parse(string)"/>
    public static Record Parse(ReadOnlySpan<byte> json) =>
        Json.Read(json) as Record ?? throw new FormatException("The JSON text is not an object");

    public string ToJson() => Json.Write(this);

    public override string ToString()
    {
        var text = new StringBuilder("{");
        foreach (var (name, value) in this)
            text.Append(text.Length > 1 ? ", " : "").Append(name).Append(" : ").Append(Values.Text(value) ?? "null");
        return text.Append('}').ToString();
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator()
    {
        for (var i = 0; i < Count; i++) yield return fields[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private int Find(string name)
    {
        if (index != null) return index.GetValueOrDefault(name, -1);
        for (var i = 0; i < Count; i++)
            if (fields[i].Key == name) return i;
        return -1;
    }

    // The last field is still being written when a setter asks for the index, so its name is given.
    private void MakeIndex(string? last)
    {
        index = new Dictionary<string, int>(Count * 2);
        for (var i = 0; i < Count; i++) index[fields[i].Key ?? last!] = i;
    }
}
