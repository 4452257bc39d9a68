namespace core.net;

/// <summary>The events of a connection to the game server.</summary>
public enum GameServerProtocolCallbacks { HANDSHAKE, INBOUND_DATA, CLOSE, ERROR, SEND }
