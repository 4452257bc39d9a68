namespace core.runtime.assets;

/// <summary>The events of the archives in memory.</summary>
public enum AssetCallbacks { PROGRESS, LOADED, FAILED }
