namespace core.state.catalogue;

/// <summary>The one list of slot machines, which the catalogue, achievements, skins and the practice server share.</summary>
public static class SlotMachines
{
    public static readonly IReadOnlyList<SlotMachine> All = read();

    /// <summary>How many of them, from the first, have achievements for their rounds.</summary>
    public const int WithAchievements = 8;

    private static readonly Dictionary<string, SlotMachine> ByManager = All.ToDictionary(machine => machine.Manager);

    /// <summary>The machine of a manager name; null when it is not one of ours.</summary>
    public static SlotMachine? Find(string? manager) => manager == null ? null : ByManager.GetValueOrDefault(manager);

    internal static string managerOf(string id) => All.First(machine => machine.Id == id).Manager;

    private static SlotMachine[] read()
    {
        using var stream = typeof(SlotMachines).Assembly.GetManifestResourceStream("slots.json")!;
        using var reader = new StreamReader(stream);
        return [.. Record.Parse(reader.ReadToEnd()).Records("machines").Select((machine, skin) => new SlotMachine(machine, skin))];
    }
}
