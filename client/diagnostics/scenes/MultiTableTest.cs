using core.models;

namespace client.diagnostics.scenes;

/// <summary>Holds the tile that the overview of all games is tried with.</summary>
public sealed class MultiTableTest : Component
{
    public Node PreviewWindow = null!;

    public static void Open()
    {
        var test = new MultiTableTest { PreviewWindow = new Image { Color = Look.Felt, Corners = 14 }.Named("TestTile") };
        test.PreviewWindow.Holding(Picture("icons/blossom").In(Look.Brass).Size(22, 22).Named("Test"));
        Scenes.Add(test);
        MultiTable.Instance.RegisterGame(new TestMultitableEntry(new GameCore { iname = "test" }, test.PreviewWindow));
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
    }
}
