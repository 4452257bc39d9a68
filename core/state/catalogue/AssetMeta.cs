namespace core.state.catalogue;

/// <summary>Where an asset lies and what it is.</summary>
public sealed record AssetMeta(string path, AssetType type);
