using core.api;
using core.models;
using core.models.players;

namespace client.games.poker.chat;

/// <summary>The chat of a table, to read and to write in.</summary>
public sealed class TableChatWindow : Window
{
    private TableChatHandler? handler;

    // The table for which the field's text was typed.
    private GameCore? typedAt;

    /// <summary>All lines, one below the other.</summary>
    public ScrollView ChatText = null!;
    public Node Lines = null!;
    public TextInput ChatInput = null!;
    public Button SendButton = null!;

    /// <summary>Seen as long as nobody has written.</summary>
    public Node NoMessage = null!;

    /// <summary>The table whose chat is shown.</summary>
    public static GameCore? Game { get; set; }

    public static void ShowTableChat(GameCore game)
    {
        Game = game;
        WindowManager.Instance.ShowWindow(WindowID.TableChat);
    }

    /// <summary>Sends what was typed, and goes on typing.</summary>
    public void SendMessage()
    {
        var (table, text) = (Game, ChatInput.Text);
        handler?.SendMessage(text, onLost: _ => PutBack(table, text));
        ChatInput.Text = "";
        ChatInput.Edit();
    }

    public override void OnActivated()
    {
        base.OnActivated();
        handler?.UnsubscribeFromGame();
        handler = new TableChatHandler();
        handler.OnSendingAllowed += AllowSending;
        handler.SubscribeToGame(Game);
        ChatText.Follow(() =>
        {
            Lines.DestroyChildren();
            foreach (var entry in Game!.chat_log) Add(TableChatHandler.Read(entry));
        });
        NoMessage.Active = Game!.chat_log.Count == 0;
        handler.OnMessageRaw += message =>
        {
            ChatText.Follow(() => Add(message));
            if (IsOwn(message)) ChatText.ShowEnd();
        };
    }

    public override void OnOpened()
    {
        if (typedAt != Game) ChatInput.Text = "";
        typedAt = Game;
        ChatText.ShowEnd();
        if (handler!.CanSendMessage) ChatInput.Edit();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        handler?.UnsubscribeFromGame();
        handler = null;
    }

    protected override void Build()
    {
        ID = WindowID.TableChat;
        HeaderSettings.Icon = "icons/chat";
        Compose(Kit.Sheet(Kit.Title("", 46).Key("chat", "TABLE_TITLE"), Column(12,
            Kit.Well(
                ChatText = Scroll(Lines = Column(8).Fill().Pad(12)).Stretch(),
                NoMessage = Kit.EmptyNote(Kit.Line().Key("chat", "NO_MESSAGES"))).TakeRest(),
            Row(10,
                ChatInput = Input().Key("chat", "FIELD_MESSAGE").OnEnter(SendMessage).Grow(),
                SendButton = Kit.BrassButton("…", SendMessage).Key("chat", "BTN_SEND"))).Fill()));
        SendButton.NeedsTextIn(ChatInput);
        ChatInput.MaxLength = MethodName.Chat.MaxLength("text");
    }

    // What didn't arrive can be sent again, unless something else has been begun.
    private void PutBack(GameCore? table, string text)
    {
        if (table == typedAt && ChatInput.Text == "") ChatInput.Text = text;
    }

    private void AllowSending(bool allowed)
    {
        ChatInput.Interactable = handler!.CanSendMessage;
        if (!allowed) ChatInput.Text = "";
    }

    private static bool IsOwn(TableChatMessage message) => message.who_id == Player.self.id;

    private void Add(TableChatMessage message)
    {
        NoMessage.Active = false;
        var line = new ChatLine().Built();
        if (IsOwn(message)) line.Say(message.text[(message.who.Length + 2)..]);
        else line.Hear(LineColours.Legible(TableChatHandler.Transform(message)));
        line.Node.SetParent(Lines);
    }
}
