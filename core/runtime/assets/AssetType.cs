namespace core.runtime.assets;

/// <summary>What an archive is for.</summary>
public enum AssetType { MAIN, GAME }
