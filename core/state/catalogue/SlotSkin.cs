namespace core.state.catalogue;

/// <summary>
/// One title of the slot machine: a manager of its own, and drawings in a folder named after it. The
/// catalogue, the achievements, the machine's window and the practice server share this list.
/// </summary>
public sealed class SlotSkin : CoreObject
{
    /// <summary>Begins every slot machine's manager name.</summary>
    public const string ManagerPrefix = "slot_vantor_jp_";

    /// <summary>How many of them, from the first, have achievements for their rounds.</summary>
    public const int WithAchievements = 8;

    public static readonly IReadOnlyList<SlotSkin> All = read();

    private static readonly Dictionary<string, SlotSkin> ByManager = All.ToDictionary(skin => skin.Manager);

    private SlotSkin(Record source, int number)
    {
        Id = source.Text("id", "");
        Number = number;
        Name = source.Text("name", "");
    }

    public string Id { get; }

    /// <summary>In English; the texts have it in each language.</summary>
    public string Name { get; }

    /// <summary>Its place in the list, from 0.</summary>
    public int Number { get; }

    public string Manager => ManagerPrefix + Id.ToLowerInvariant();

    /// <summary>The skin of a manager name; null when it is not one of ours.</summary>
    public static SlotSkin? Find(string? manager) =>
        manager == null ? null : ByManager.GetValueOrDefault(manager);

    internal static string managerOf(string id) => All.First(skin => skin.Id == id).Manager;

    private static SlotSkin[] read()
    {
        using var stream = typeof(SlotSkin).Assembly.GetManifestResourceStream("slots.json")!;
        using var reader = new StreamReader(stream);
        return [.. Record.Parse(reader.ReadToEnd()).Records("machines").Select((skin, number) => new SlotSkin(skin, number))];
    }
}
