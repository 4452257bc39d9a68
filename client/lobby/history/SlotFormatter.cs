using System.Text;

namespace client.lobby.history;

/// <summary>The rounds of the slot machines are known, and have nothing to tell.</summary>
public sealed class SlotFormatter : RoundDataFormatter
{
    protected override void ProcessEventNode(Record node, StringBuilder builder) { }
}
