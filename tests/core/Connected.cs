using System.Security.Cryptography;
using core.api;
using core.net;
using core.runtime;
using core.state;

namespace tests.core;

/// <summary>
/// A connection that has shaken hands with nobody in particular: what the core asks is noted as pipe text,
/// and a test answers by saying what the server would. All process-wide state starts anew.
/// </summary>
internal sealed class Connected
{
    private static readonly RSAParameters Key = RSA.Create(1024).ExportParameters(true);

    private readonly GameServerProtocol conn;
    private readonly List<string> sent = [];

    public Connected()
    {
        CoreState.Reset();
        var acceptor = new HandshakeAcceptor(Convert.ToHexString(Key.Modulus!), Convert.ToHexString(Key.D!));
        conn = new GameServerProtocol();
        conn.CsSetupConnection("host", [7000], Convert.ToHexString(Key.Modulus!), request =>
        {
            if (acceptor.Accept(request) is { } hands) conn!.socket.onDataReceived(hands.Answer);
        });
        conn.socket.onConnected();
        conn.sendBytesWrap = _ => { };
        Callback.subscribe(conn, GameServerProtocolCallbacks.SEND, message =>
            sent.Add(string.Join('|', (string[])message.data!).Replace("CA_MSG_", "")));
    }

    public API Api => conn.api;

    /// <summary>What was asked since the last look, as "@manager|COMMAND|parameters".</summary>
    public string[] Sent
    {
        get
        {
            string[] texts = [.. sent];
            sent.Clear();
            return texts;
        }
    }

    /// <summary>A message of the server, as pipe text or as JSON.</summary>
    public void Says(string text) =>
        Api.onReceive(
            new(conn, GameServerProtocolCallbacks.INBOUND_DATA.getTag(), InboundMessage.Read(conn.id, System.Text.Encoding.UTF8.GetBytes(text))));
}
