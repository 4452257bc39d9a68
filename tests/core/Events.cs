using core.runtime;

namespace tests.core;

/// <summary>Notes the events of one emitter, in order.</summary>
internal sealed class Events : List<Message>
{
    public Events(object emitter) => Callback.subscribe(emitter, (string?)null, Add);

    public IEnumerable<string?> Names => this.Select(message => message.type);

    /// <summary>The payload of the last event.</summary>
    public Record? Data => (Record?)this.LastOrDefault()?.data;
}
