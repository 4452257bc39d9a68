using client.social;

namespace client.diagnostics.scenes;

/// <summary>
/// The frame of a developer's scene: a stage for the behaviour, its buttons, and
/// what has been logged since it opened.
/// </summary>
internal static class SceneSheet
{
    private const float Width = 960, Height = 700;

    public static void Show(string title, Component behaviour,
        params (string Caption, Action Click)[] buttons)
    {
        var stage = Kit.Well().Named("Stage").Size(0, 250).Grow();
        stage.Node.Add(new Mask());
        var row = Grid(5, 168, 44, 10).Named("Buttons").Align(Edge.TopLeft).Show(buttons.Length > 0);
        foreach (var (caption, click) in buttons) row.Holding(Button(caption, click).Pad(0));
        var root = new Node("SceneSheet");
        var content = Column(14, stage, row, new LogView().Size(0, 160)).Fill();
        Scenes.Add(root.Holding(Dialog.Of(Kit.Title(title), content, Width, Height, root.Destroy).Show()));
        // Only now, so that the view hears what the behaviour logs as it is created.
        behaviour.Stretch(16, 16, 16, 16).Node.SetParent(stage);
    }

    /// <summary>For a behaviour that has nothing to show: its stage says what it does.</summary>
    public static T Explained<T>(this T behaviour, string text) where T : Component =>
        behaviour.Holding(Kit.Line(text, 18).In(Look.Mist).Wrap(640).Align(Edge.Centre).Airy());

    public static string RandomText(string letters, int length) =>
        new(Random.Shared.GetItems<char>(letters, length));
}
