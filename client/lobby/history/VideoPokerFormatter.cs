using System.Text;

namespace client.lobby.history;

/// <summary>The rounds of video poker are known, and have nothing to tell.</summary>
public sealed class VideoPokerFormatter : RoundDataFormatter
{
    protected override void ProcessEventNode(Record node, StringBuilder builder) { }
}
