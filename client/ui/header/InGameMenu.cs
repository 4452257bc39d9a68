namespace client.ui.header;

/// <summary>The menu over a running game. Each game fills it anew when its window becomes current.</summary>
public sealed class InGameMenu : MenuBar
{
    /// <summary>Null until its scene has come up.</summary>
    public static InGameMenu? instance { get; private set; }

    public static InGameMenu Instance => instance!;

    /// <summary>Leads to all open games, and blinks when one of them waits.</summary>
    public TablesButton MultiTableButton = new();
}
