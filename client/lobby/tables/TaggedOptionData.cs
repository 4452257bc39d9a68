namespace client.lobby.tables;

/// <summary>An option that stands for a value of the program.</summary>
public sealed class TaggedOptionData(string text, string tag) : Option(text)
{
    public string Tag => tag;
}
