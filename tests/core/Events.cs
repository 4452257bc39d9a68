using core.runtime;

namespace tests.core;

/// <summary>Notes the events of some emitters, in order.</summary>
internal sealed class Events : List<Message>
{
    public Events(params object[] emitters)
    {
        foreach (var emitter in emitters) Callback.subscribe(emitter, (string?)null, Add);
    }

    public IEnumerable<string?> Names => this.Select(message => message.type);

    /// <summary>The payload of the last event.</summary>
    public Record? Data => (Record?)this.LastOrDefault()?.data;

    /// <summary>The names noted since the last look.</summary>
    public string[] Take()
    {
        string[] names = [.. this.Select(message => message.type!)];
        Clear();
        return names;
    }
}
