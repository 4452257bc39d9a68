using client.diagnostics.panels;
using client.games.poker;
using client.games.poker.chat;
using client.social.chat;
using client.social.chat.panels;
using core.models.players;

namespace tests.client.social;

/// <summary>The chat panels that are switched off, kept and connected as a developer would.</summary>
public sealed class ChatPanelTests : SocialTest
{
    private static PrivateChatHandler Store => PrivateChatHandler.Instance;

    [Fact]
    public void Panels_that_nobody_keeps_remove_themselves()
    {
        var unified = new UnifiedChatPanel();
        var floating = new FloatingChatPanel();
        Scenes.Add(Ui.Canvas(unified, floating));
        Assert.False(unified.Exists());
        Settle();
        Assert.False(floating.Exists());
        Assert.Null(UnifiedChatPanel.Instance);
        Assert.DoesNotContain(Game.Lines, line => line.StartsWith("Exception"));
    }

    [Fact]
    public void The_unified_panel_begins_a_talk_with_a_friend_and_follows_the_table_only_while_it_is_shown()
    {
        var panel = Keep<UnifiedChatPanel>(TableScenes.OpenUnifiedChat);
        Game.Until(() => panel.tableHistoryText.Text != "");
        Assert.False(panel.tableChatInput.Interactable);
        Do("friend online");
        Game.Until(() => Player.getFriends().Count == 1);
        // The friend may be one of those at the table, with whom the scene has begun a talk.
        Store.OnLogin(null!);
        Click(panel.panelHandler.panels[2].HeaderButton);
        Game.Pass(1);

        panel.ShowNewConversation();
        panel.HideConversation();
        Game.Pass(1);
        Assert.Equal(new Vector2(-panel.Rect.Width, -58), panel.privateChatInnerContent.Rect.AnchoredPosition);
        Click(Assert.Single(panel.privateChatNewMessageContainer.Children));
        Game.Pass(1);
        var talk = panel.activeConversation!;
        Write(panel.privateChatInput, "<b>evening");
        Assert.StartsWith("player: <b>evening", panel.privateChatText.Text);
        Assert.Equal((talk.Username, ""), (panel.privateChatConversationHeader.Text, panel.privateChatInput.Text));

        panel.HideConversation();
        Game.Pass(1);
        Do("friend chat still there?");
        Assert.Equal($"({talk.UnreadCount})", panel.GetConversationButton(talk, false).UnreadText.Text);
        Assert.True(talk.UnreadCount > 0);
        Click("NewMessageButton");
        Assert.True(panel.privateChatNewMessageNoFriends.ActiveInScene);

        TableChatWindow.ShowTableChat(PokerGameWindow.game);
        Settle();
        var log = panel.tableHistoryText.Text;
        var entries = PokerGameWindow.game.game_log.Count;
        Game.Until(() => PokerGameWindow.game.game_log.Count != entries, 120, 0.5);
        Game.Pass(1);
        Assert.Equal((log, 0), (panel.tableHistoryText.Text, panel.panelHandler.panels[2].Part.Rect.Height));
    }

    [Fact]
    public void The_floating_panel_talks_while_open_raises_toasts_while_closed_and_opens_again()
    {
        const string Long = "123456789 123456789 123456789.";
        var panel = Keep<FloatingChatPanel>(TableScenes.OpenFloatingChat);
        Do("friend chat hello");
        Game.Pass(1);
        var talk = Store.GetConversations(ConversationOrder.LastMessage)[0];
        Click(panel.GetConversationButton(talk, false));
        Write(panel.privateChatInput, "hi");
        Assert.Equal([talk.UserId + "|hi"], Sent("PRIVATE_CHAT"));
        Assert.Contains("hello\nplayer: hi", panel.privateChatText.Text);

        panel.ToggleConversationPanelSize();
        Game.Pass(0.3);
        panel.ToggleConversationPanelSize();
        Game.Pass(1);
        Assert.Equal((panel.leftPanelMinSize, -panel.leftPanelMinSize), (panel.leftPanel.Rect.Width, panel.rightPanel.Rect.SizeDelta.X));

        Click(panel.closeButton);
        Do("friend chat " + Long);
        Assert.Contains("Wren: " + Long, Toasts);
        Assert.Equal(Long[..22] + "...", panel.GetConversationButton(talk, false).LastMessageText.Text);
        Assert.True(panel.indicator.ActiveInScene);

        Click(panel.headerButton);
        Assert.Contains(Long, panel.privateChatText.Text);
        Assert.False(panel.indicator.Active);
        Do("friend offline");
        Assert.Equal((false, true), (panel.inputPanel.Active, panel.offlinePanel.Active));
    }

    [Fact]
    public void The_segmented_panel_shares_its_height_and_only_talks_to_itself()
    {
        var panel = Keep<ChatPanelSegmented>(TableScenes.OpenSegmentedChat);
        panel.Rect.Size = panel.Rect.Size with { Y = 300 };
        panel.TogglePanel(1);
        panel.TogglePanel(0);
        Game.Pass(1);
        Assert.Equal([60, 180, 60], panel.subpanels.Select(part => part.Rect.Height));
        Assert.Equal("idx", Assert.Throws<ArgumentException>(() => panel.TogglePanel(3)).Message);

        Write(panel.tableChatField, "  hello ");
        Write(panel.tableChatField, " ");
        Assert.False(panel.emoticonDropdown.IsOpen);
        for (var i = 0; i < 2; i++) Game.Eyes.Click(panel.tableChatField, 1).Click(":)");
        Assert.Equal("\nYOU: hello\nYOU: :)\nYOU: :)", panel.tableChatText.Text);
        Assert.Empty(Sent("CHAT"));

        Game.Eyes.Click(panel.tableChatField, 1);
        Assert.True(panel.emoticonDropdown.IsLive);
        panel.emoticonDropdown.Close();
        Game.Pass(0.1);
        Assert.False(panel.emoticonDropdown.IsLive);
    }

    private T Keep<T>(Action open) where T : Component
    {
        open();
        Game.Until(() => Scenes.All<T>().Any());
        Settle();
        Game.Pass(1.5);
        Settle();
        return Game.Eyes.Find<T>();
    }

    private void Write(TextInput input, string text)
    {
        Game.Eyes.Click(input).Type(text).Press(Key.Enter);
        Settle();
    }
}
