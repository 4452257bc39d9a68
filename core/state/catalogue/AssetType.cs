namespace core.state.catalogue;

/// <summary>What an asset is, with what belongs to that kind.</summary>
[Given]
public abstract record AssetType
{
    public string getTag() => GetType().Name;

    public sealed record None : AssetType;

    public sealed record Image(string name, int xpos, int ypos) : AssetType;

    public sealed record Sound(string name) : AssetType;

    public sealed record Background(string name, string group) : AssetType;

    public sealed record SlotSymbol(string symbol) : AssetType;
}
