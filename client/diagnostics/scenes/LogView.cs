namespace client.diagnostics.scenes;

/// <summary>Shows the beginning of each of the log's latest entries.</summary>
internal sealed class LogView : Component
{
    private const int MostLines = 8, MostLetters = 100;

    private readonly Queue<string> lines = new();
    private Label text = null!;

    protected override void Build() => Compose(Kit.Well(text = Kit.Note().Named("Log").Align(Edge.TopLeft).Stretch(14, 10, 14, 10)).Stretch());

    protected override void OnCreated() => Log.Hook += Hear;

    protected override void OnDestroyed() => Log.Hook -= Hear;

    // Any thread may log.
    private void Hear(LogEntry entry) => App.Post(() =>
    {
        if (!this.Exists()) return;
        var line = entry.Text[..Math.Min(entry.Text.Length, MostLetters)].ReplaceLineEndings(" ");
        lines.Enqueue(entry.Kind == LogKind.Plain ? line : $"{entry.Kind}: {line}");
        if (lines.Count > MostLines) lines.Dequeue();
        text.Text = string.Join('\n', lines);
    });
}
