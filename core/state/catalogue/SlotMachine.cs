namespace core.state.catalogue;

/// <summary>A slot machine of the built-in catalogue; its skin is its place there.</summary>
public sealed class SlotMachine(Record source, int skin) : CoreObject
{
    /// <summary>Begins every slot machine's manager name.</summary>
    public const string ManagerPrefix = "slot_vantor_jp_";

    public string Id { get; } = source.Text("id", "");

    public int Skin { get; } = skin;

    public string Manager => ManagerPrefix + Id.ToLowerInvariant();

    /// <summary>What its symbols and background show.</summary>
    public string Theme { get; } = source.Text("theme", "");

    private readonly Dictionary<string, string> titles = new() { ["en_US"] = source.Text("en", ""), ["hu_HU"] = source.Text("hu", "") };

    /// <summary>Its name on the machine; English where a language has none.</summary>
    public string Title(string lang) => titles.GetValueOrDefault(lang) ?? titles["en_US"];
}
