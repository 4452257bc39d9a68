using System.Collections;

namespace client.shell.texts;

/// <summary>The named values of a text, filled in where it says "%(name)".</summary>
/// <example><code>Localized.Get("errors", "SHUTDOWN", new LParams { ["time"] = 300 })</code></example>
public sealed class LParams : IEnumerable<KeyValuePair<string, object?>>
{
    private readonly List<KeyValuePair<string, object?>> values = [];

    public object? this[string name]
    {
        get => values.Find(entry => entry.Key == name).Value;
        set
        {
            var at = values.FindIndex(entry => entry.Key == name);
            if (at < 0) values.Add(new(name, value));
            else values[at] = new(name, value);
        }
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
