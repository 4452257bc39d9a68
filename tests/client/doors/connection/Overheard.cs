/*
 * Listens to both directions of the protocol and keeps the answers whose request was not sent
 * since this object began to listen. A request is remembered for good, so after one of its kind
 * that answer no longer counts as unasked. Disposing ends both subscriptions.
 */
using core.api;
using core.net;

namespace tests.client.doors.connection;

/// <summary>Hears which answers the house gives without having been asked: they are meant for somebody else.</summary>
internal sealed class Overheard : IDisposable
{
    private readonly GameServerProtocol protocol = ConnectionManager.Instance.Protocol;
    private readonly HashSet<string> asked = [];

    public Overheard()
    {
        Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, OnSend);
        Callback.subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, OnInbound);
    }

    /// <summary>The commands of the answers.</summary>
    public HashSet<string> Answers { get; } = [];

    public void Dispose()
    {
        Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, OnSend);
        Callback.unsubscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, OnInbound);
    }

    private void OnSend(Message message)
    {
        // The command is the second word, after the one it is addressed to.
        if (API.methods_by_msg.GetValueOrDefault(((string[])message.data!)[1]) is { msg_ack: { } answer }) asked.Add(API.MSG_PREFIX + answer);
    }

    private void OnInbound(Message message)
    {
        // Only the acknowledgement passes, not a refusal, and answers to mere questions are left
        // out.
        if (message.data is InboundMessage { command: { } command } && API.methods_by_msg.GetValueOrDefault(command) is { } request
            && command == API.MSG_PREFIX + request.msg_ack && !asked.Contains(command) && !Deeds.IsQuestion(request.msg)) Answers.Add(request.msg_ack!);
    }
}
