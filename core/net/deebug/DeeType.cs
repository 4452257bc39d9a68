namespace core.net.deebug;

/// <summary>What a command to the debug host carries.</summary>
public enum DeeType { Trace, Screenshot, AppInfo }
