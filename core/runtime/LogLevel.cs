namespace core.runtime;

/// <summary>How much a line of the core's log matters.</summary>
public enum LogLevel { Info, Warning, Error }
