namespace core.net.socket;

/// <summary>What a hosting page reports of a socket it holds.</summary>
public enum CallbackType { LOADED, IO_ERROR, SECURITY_ERROR, CLOSED, CONNECTED, DATA }
