namespace core.net.socket;

/// <summary>A name that builds for the browser know; their connection is a <see cref="cs_ext.CsWebSocket"/>.</summary>
[Given]
public sealed class WebSocket;
