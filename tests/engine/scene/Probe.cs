namespace tests.engine.scene;

/// <summary>Writes down which of its hooks were called, and does something in one of them if asked.</summary>
public sealed class Probe : Component
{
    public List<string> Diary = [];
    public string? In;
    public Action? Then;

    protected override void Build() => Note("build");
    protected override void OnCreated() => Note("created");
    protected override void OnEnabled() => Note("enabled");
    protected override void OnStarted() => Note("started");
    protected override void OnFrame() => Note("frame");
    protected override void OnDisabled() => Note("disabled");
    protected override void OnDestroyed() => Note("destroyed");

    private void Note(string hook)
    {
        Diary.Add($"{Node.Name} {hook}");
        if (In == hook) Then?.Invoke();
    }
}
