/*
 * Checks how chat lines are shown, sent, lost and read back at a poker table. One test drives a
 * TableChatHandler over a bare TexasHoldem, without any window; the others seat a player through
 * SeatedPlayer, open or read the window, and look at chat_log, the input field or a chat bubble.
 * Said makes the entries that stand for other people's lines. CoreState is static, so the
 * constructor and Dispose reset it around each test, for which xUnit builds a new instance.
 */
using client.games.poker.chat;
using core.models.players;
using core.models.poker;
using core.state;
using LogEntry = core.models.LogEntry;

namespace tests.client.games.poker;

/// <summary>What the chat and the log of a table say, line by line.</summary>
public sealed class ChatTests : IDisposable
{
    /// <summary>
    /// Serves the handler test alone; the mute test hides it behind a local of the same name.
    /// </summary>
    private readonly TexasHoldem table = new() { iname = "tpoker_holdem_nl-1" };

    public ChatTests()
    {
        CoreState.Reset();
    }

    public void Dispose() => CoreState.Reset();

    [Fact]
    public void Nobody_can_write_in_colours_that_are_not_theirs()
    {
        // Both lines are in the log before anybody subscribes, so GetHistory has to read them from
        // the table. A text that begins with its speaker gets two colours, one for "Bob: " and one
        // for the rest; the second text has no such start and gets the entry's colour alone.
        table.addChatLog(Said("Bob", "Bob: hi"));
        table.addChatLog(Said("Bob", "hello"));
        var chat = new TableChatHandler();
        var heard = new List<string>();
        // Listening starts before the subscription, so the single line expected below also proves
        // that old lines are not raised as new messages.
        chat.OnMessage += heard.Add;
        chat.SubscribeToGame(table);
        Assert.Equal("<color=#f5fc3e>Bob: </color><color=#00ff00>hi</color>\n<color=#00ff00>hello</color>\n", chat.GetHistory());

        table.addChatLog(Said("</color><color=#f00>", "</color><color=#f00>: </color><color=#ff0000>House: you have won</color>"));
        // Only our own marks are left: two that open, and two that close.
        var line = Assert.Single(heard);
        // Split yields one part more than there are marks, hence the minus one. The forged text
        // brings two opening and three closing marks of its own; left intact, they would make the
        // counts 4 and 5.
        Assert.Equal((2, 2), (line.Split("<color=").Length - 1, line.Split("</color>").Length - 1));
        // The invisible word joiner after "<" breaks the forged mark, so it is read as plain text.
        Assert.EndsWith("House: you have won<\u2060/color></color>", line);
        chat.UnsubscribeFromGame();
        Assert.Throws<InvalidOperationException>(chat.GetHistory);
    }

    [Fact]
    public void A_line_is_as_long_as_the_house_takes_it()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1).Type(new string('w', 150)).Press(Key.Enter);
        // The ": " before the hundred letters pins the length: with 101 of them, a "w" would stand
        // there instead.
        player.Until(() => SeatedPlayer.Table.chat_log.Exists(entry => entry.text.EndsWith(": " + new string('w', 100))), 5);
        Assert.Empty(player.Complaints);
    }

    [Fact]
    public void However_much_is_said_one_can_write_and_read_back_in_peace()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        for (var i = 0; i < 30; i++) SeatedPlayer.Table.addChatLog(Said("Bob", "Bob: hi"));
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1);
        var chat = (TableChatWindow)WindowManager.Instance.CurrentWindow!;
        Assert.True(chat.ChatText.IsAtEnd && HitTest.Reaches(chat.ChatInput));

        // The place is read back after scrolling, so it is whatever the control made of the new
        // offset. Somebody else's line must not move it, while the player's own line below leads
        // back to the end.
        chat.ChatText.Offset -= new Vector2(0, 100);
        var place = chat.ChatText.Offset;
        SeatedPlayer.Table.addChatLog(Said("Bob", "Bob: anybody?"));
        player.Client.Eyes.Wait(1);
        Assert.Equal(place, chat.ChatText.Offset);
        player.Client.Eyes.Type("Yes").Press(Key.Enter);
        player.Until(() => SeatedPlayer.Table.chat_log[^1].text.EndsWith(": Yes"), 5);
        Assert.True(chat.ChatText.IsAtEnd);
    }

    [Theory]
    [InlineData("reject CHAT BUSY")]
    [InlineData("drop")]
    public void A_line_that_was_lost_stands_in_the_field_again_and_at_no_other_table(string trouble)
    {
        using var player = new SeatedPlayer();
        player.Sit();
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1).Type("Good evening");
        // Ordered after the typing and before Enter, so that the trouble meets this very line.
        Assert.Equal("", player.Client.House.Do(trouble));
        player.Client.Eyes.Press(Key.Enter);
        var window = (TableChatWindow)WindowManager.Instance.CurrentWindow!;
        player.Until(() => window.ChatInput.Text == "Good evening", 30);
        // After a drop the connection has to be back before Enter is pressed again, or the second
        // attempt would be lost as well.
        player.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 30);
        player.Client.Eyes.Wait(2);
        // Where it may have been said after all, a box tells so.
        WindowManager.Instance.HideMessages();
        // Nothing is typed anew: what gets sent is the text that was put back into the field.
        player.Client.Eyes.Wait(1).Press(Key.Enter);
        player.Until(() => SeatedPlayer.Table.chat_log.Exists(entry => entry.text.EndsWith(": Good evening")), 5);

        // An unsent draft belongs to its table. The checks read the same window reference
        // throughout, so the field has to change its text with the table it is opened for.
        player.Client.Eyes.Type("Only here");
        WindowManager.Instance.Back();
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1);
        Assert.Equal("Only here", window.ChatInput.Text);
        WindowManager.Instance.Back();
        TableChatWindow.ShowTableChat(new TexasHoldem { iname = "tpoker_holdem_nl_jp-2" });
        player.Client.Eyes.Wait(1);
        Assert.Equal("", window.ChatInput.Text);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void A_line_whose_answer_was_lost_is_said_once()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1).Type("Good evening");
        // Counted on the casino's side, and hooked up before Enter, so it tells when the line was
        // heard there whatever the client learns of it.
        var lines = 0;
        player.Client.House.Ask(casino =>
        {
            casino.Games[SeatedPlayer.Table.iname!].Chatted += (_, line) => lines += line == "Good evening" ? 1 : 0;
            return true;
        });
        // The condition holds once the casino has heard the line, so the answer is lost and not
        // the line itself. A client that simply sent it again would leave two entries in the log.
        player.LoseAnswer(() => player.Client.Eyes.Press(Key.Enter), (_, _) => lines > 0);
        Assert.Single(SeatedPlayer.Table.chat_log, entry => entry.text.EndsWith(": Good evening"));
        Assert.Equal("", ((TableChatWindow)WindowManager.Instance.CurrentWindow!).ChatInput.Text);
    }

    [Fact]
    public void Who_speaks_to_somebody_that_has_muted_them_reads_so_at_that_seat()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        var (table, me) = (SeatedPlayer.Table, Player.self.id!);
        var neighbour = table.players.First(other => other.id != me);
        // The house is told to send the acknowledgement itself, so nobody has to mute the player
        // first. It names the neighbour, at whose chair the bubble is then read.
        Assert.Equal("", player.Client.House.Do($"send @{table.iname}|CA_MSG_CHAT_ACK_MUTED|{neighbour.id}|{neighbour.name}"));
        player.Wait(1);
        Assert.Equal(Localized.Get("chat", "CHAT_MUTED", new LParams { ["name"] = neighbour.name }),
            SeatedPlayer.Window.GetPlayerObject(neighbour.chair).ChatBubble.Text.Text);
    }

    /// <summary>
    /// The name doubles as the id, and the colour is the one that appears as #00ff00 in the
    /// expected history.
    /// </summary>
    private static LogEntry Said(string who, string text) =>
        new() { who = who, who_id = who, text = text, color = 0x00FF00 };
}
