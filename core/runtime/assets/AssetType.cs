namespace core.runtime.assets;

/// <summary>What an archive is for.</summary>
[Given]
public enum AssetType { MAIN, GAME }
