using client.games.poker;
using core.models;

namespace client.diagnostics.panels;

/// <summary>Sits on the poker window and keeps its sidebar shown, which the window hides with every new menu.</summary>
internal sealed class SidebarKeeper : Component
{
    private GameCore? bound;

    private PokerSidebar Sidebar => Node.Get<PokerGameWindow>()!.Sidebar;

    protected override void OnFrame()
    {
        Sidebar.Show();
        if (bound == PokerGameWindow.game) return;
        bound = PokerGameWindow.game;
        Sidebar.InitializeTable(bound);
    }

    protected override void OnDisabled()
    {
        Sidebar.DetachTable();
        bound = null;
    }
}
