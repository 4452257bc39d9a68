using static gallery.Parts;

namespace gallery.pages;

/// <summary>What happens when something is wrong: one line in the log, and everything else goes on.</summary>
public sealed class ErrorsPage : Component
{
    private const int MostLines = 12;

    private readonly Queue<string> lines = new();

    public Label Told = null!;

    protected override void Build() => Compose(Sheet(36,
        Column(18,
            Section("A picture that is missing", Row(16, Picture("icons/nothing").Size(72, 72), Picture("icons/check").Size(72, 72)).Loosely()),
            Section("A letter that no font has", Line("Before 中 after", 18)),
            Section("A handler that fails", Button("Fail", () => throw new InvalidOperationException("this button always fails"))),
            Section("A routine that fails", Button("Fail in a moment", () => Run(Fail()))),
            Section("An address that is none", Button("Open", () => OpenAddress.Open("file:///etc/passwd"))))
            .Align(Edge.TopLeft).Size(320, 0),
        Section("The log", Picture("tabs-well",
            Told = new Label { Size = 14, Wrap = true, Color = Second, Align = Edge.TopLeft }.Stretch(14, 12, 14, 12)).Size(600, 520))
            .Size(600, 0)));

    protected override void OnCreated() => Log.Hook += Tell;

    protected override void OnDestroyed() => Log.Hook -= Tell;

    private static Steps Fail()
    {
        yield return Wait.Seconds(0.5f);
        throw new InvalidOperationException("this routine always fails");
    }

    private void Tell(LogEntry entry)
    {
        lines.Enqueue($"{entry.Kind}: {entry.Text}");
        if (lines.Count > MostLines) lines.Dequeue();
        Told.Text = string.Join("\n", lines);
    }
}
