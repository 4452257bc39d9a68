namespace client.ui.kit;

/// <summary>What lies on a button beside its own text: it fades while the button is dead.</summary>
public sealed class ButtonContent : Component
{
    private const float Faded = 0.45f;

    private readonly Group group = new();
    private Button? button;

    protected override void Build() => Node.Add(group);

    protected override void OnCreated() => button = Node.Parent?.Get<Button>();

    protected override void OnFrame() => group.Alpha = button is { State: WidgetState.Disabled } ? Faded : 1;
}
