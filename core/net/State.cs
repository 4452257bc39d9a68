namespace core.net;

/// <summary>How far a connection to the game server has come; messages flow in <see cref="HANDSHAKE"/>.</summary>
public enum State { CONNECTED, DISCONNECTED, HANDSHAKE }
