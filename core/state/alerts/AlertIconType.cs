namespace core.state.alerts;

/// <summary>An alert's icon, or a title of its own: a text, or the key of one.</summary>
public sealed record AlertIconType
{
    public static readonly AlertIconType INFO = new(nameof(INFO));
    public static readonly AlertIconType WARNING = new(nameof(WARNING));
    public static readonly AlertIconType ERROR = new(nameof(ERROR));
    public static readonly AlertIconType CRITICAL = new(nameof(CRITICAL));

    private readonly string tag;

    private AlertIconType(string tag, string? text = null) => (this.tag, this.text) = (tag, text);

    public string? text { get; }

    public static AlertIconType CUSTOM(string text) => new(nameof(CUSTOM), text);

    [Given] public static AlertIconType LOCALIZED(string key) => new(nameof(LOCALIZED), key);

    public string getTag() => tag;

    public override string ToString() => tag;
}
