namespace core.net.socket;

/// <summary>The kinds of socket errors.</summary>
public enum ErrorType { IO_ERROR, SECURITY_ERROR }
