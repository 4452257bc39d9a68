namespace core.state.alerts;

/// <summary>The label of an alert's button: a usual one, a text, or the key of a text.</summary>
public sealed record AlertButtonType
{
    public static readonly AlertButtonType OK = new(nameof(OK));
    public static readonly AlertButtonType CANCEL = new(nameof(CANCEL));
    public static readonly AlertButtonType CLOSE = new(nameof(CLOSE));
    public static readonly AlertButtonType YES = new(nameof(YES));
    public static readonly AlertButtonType NO = new(nameof(NO));

    private readonly string tag;

    private AlertButtonType(string tag, string? text = null) => (this.tag, this.text) = (tag, text);

    public string? text { get; }

    [Given] public static AlertButtonType LOCALIZED(string key) => new(nameof(LOCALIZED), key);

    [Given] public static AlertButtonType CUSTOM(string text) => new(nameof(CUSTOM), text);

    public string getTag() => tag;

    public override string ToString() => tag;
}
