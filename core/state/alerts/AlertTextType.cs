namespace core.state.alerts;

/// <summary>An alert's message: a text, or the key of one.</summary>
public sealed record AlertTextType
{
    private readonly string tag;

    private AlertTextType(string tag, string text) => (this.tag, this.text) = (tag, text);

    public string text { get; }

    public static AlertTextType TEXT(string text) => new(nameof(TEXT), text);

    [Given] public static AlertTextType LOCALIZED(string key) => new(nameof(LOCALIZED), key);

    public string getTag() => tag;

    public override string ToString() => tag;
}
