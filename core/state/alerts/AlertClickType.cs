namespace core.state.alerts;

/// <summary>What an alert's button does: close it, or do something first.</summary>
public sealed record AlertClickType
{
    public static readonly AlertClickType CLOSE = new(nameof(CLOSE), null);

    private readonly string tag;

    private AlertClickType(string tag, Action? operation) => (this.tag, this.operation) = (tag, operation);

    public Action? operation { get; }

    [Given] public static AlertClickType CUSTOM(Action operation) => new(nameof(CUSTOM), operation);

    public string getTag() => tag;

    public override string ToString() => tag;
}
