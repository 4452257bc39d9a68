/*
 * Follows the sidebar of the table window from before a seat is taken until it is detached.
 * InitializeTable is called again after sitting down, since the chat input is hidden from those
 * without a chair.
 */
namespace tests.client.games.poker;

public sealed class SidebarTests
{
    [Fact]
    public void Bound_to_a_table_it_shows_chat_and_log_and_lets_only_the_seated_write()
    {
        using var player = new SeatedPlayer();
        var sidebar = SeatedPlayer.Window.Sidebar;
        Assert.False(sidebar.Node.Active);
        sidebar.InitializeTable(SeatedPlayer.Table);
        Assert.False(sidebar.tableChatInput.Node.Active);
        player.Sit();
        sidebar.InitializeTable(SeatedPlayer.Table);
        player.Until(() => sidebar.tableHistoryText.Text.Contains("player"));

        sidebar.Show().tableChatInput.Text = "good evening";
        player.Wait(1);
        // Enter without focus must send nothing, so the text stays. After a click on the input the
        // same key sends it, empties the field and keeps it in editing.
        player.Client.Eyes.Press(Key.Enter);
        Assert.Equal("good evening", sidebar.tableChatInput.Text);
        player.Client.Eyes.Click(sidebar.tableChatInput).Press(Key.Enter);
        player.Until(() => sidebar.tableChatText.Text.Contains("good evening"), 2);
        Assert.Equal(("", true), (sidebar.tableChatInput.Text, sidebar.tableChatInput.IsEditing));

        var scroll = sidebar.tableHistoryText.Node.Above<ScrollView>()!;
        player.Until(() => scroll.Content!.Rect.Height > sidebar.Rect.Height / 2);
        Assert.True(scroll.Rect.Height < sidebar.Rect.Height / 2);
        Assert.Equal(0, scroll.Position.Y, 0.001);

        sidebar.DetachTable();
        // Once detached, the log must stay unchanged for ten seconds while the table plays on.
        var log = sidebar.tableHistoryText.Text;
        SeatedPlayer.Window.ShowMenu();
        player.Wait(10);
        Assert.Equal((log, false), (sidebar.tableHistoryText.Text, sidebar.Node.Active));
        Assert.Empty(player.Complaints);
    }
}
