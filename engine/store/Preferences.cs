using System.Text.Json;

namespace engine.store;

/// <summary>Small values that outlive the program: texts, integers and floats by name.</summary>
public sealed class Preferences : IDisposable
{
    private const string FileName = "preferences.json";
    private const string DamagedName = "preferences.damaged.json";
    private static readonly JsonSerializerOptions indented = new() { WriteIndented = true };

    // A text, or any number as a double: that holds every int and every float exactly.
    private readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    private DataFolder? folder;
    private bool changed;

    private static Preferences Its => App.Current.Part<Preferences>();

    public static bool Has(string name) => Its.values.ContainsKey(name);

    public static string GetText(string name, string otherwise = "") =>
        Its.values.GetValueOrDefault(name) as string ?? otherwise;

    public static int GetInteger(string name, int otherwise = 0) =>
        Its.values.GetValueOrDefault(name) is double number ? (int)number : otherwise;

    public static float GetFloat(string name, float otherwise = 0) =>
        Its.values.GetValueOrDefault(name) is double number ? (float)number : otherwise;

    public static void Set(string name, string value) => Its.Put(name, value);
    public static void Set(string name, int value) => Its.Put(name, (double)value);

    public static void Set(string name, float value) => Its.Put(name, float.IsFinite(value)
        ? (double)value
        : throw new ArgumentOutOfRangeException(nameof(value), $"'{name}' can't hold {value}."));

    public static void Delete(string name) => Its.changed |= Its.values.Remove(name);

    /// <summary>Writes the values out when any has changed. The program's end does so too.</summary>
    public static void Save() => Its.Write();

    /// <summary>Takes the values from a folder, and writes them there from now on.</summary>
    internal static void Open(DataFolder folder)
    {
        Its.folder = folder;
        Its.values.Clear();
        Its.changed = false;
        Its.Read(folder);
    }

    void IDisposable.Dispose() => Write();

    private void Put(string name, object value)
    {
        if (values.TryGetValue(name, out var old) && old.Equals(value))
            return;
        values[name] = value;
        changed = true;
    }

    private void Write()
    {
        if (!changed || folder is null)
            return;
        try
        {
            folder.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(values, indented));
            changed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be written to {folder.Root}: {e.Message}");
        }
    }

    private void Read(DataFolder from)
    {
        try
        {
            if (from.Has(FileName))
                Take(from.Read(FileName));
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            values.Clear();
            File.Move(from.PathOf(FileName), from.PathOf(DamagedName), overwrite: true);
            Log.Error($"The preferences were damaged, so the game starts with defaults. The old file is now {DamagedName}.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences in {from.Root} can't be read: {e.Message}");
        }
    }

    private void Take(byte[] json)
    {
        using var file = JsonDocument.Parse(json);
        foreach (var entry in file.RootElement.EnumerateObject())
            values[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number
                ? entry.Value.GetDouble()
                : entry.Value.GetString() ?? "";
    }
}
