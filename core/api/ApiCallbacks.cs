namespace core.api;

/// <summary>The events of a request API.</summary>
public enum ApiCallbacks { HANDSHAKE, DISCONNECT, ERROR }
