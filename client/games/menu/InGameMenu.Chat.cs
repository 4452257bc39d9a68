using core.models;
using core.models.poker;

namespace client.games.menu;

// Ready-made lines for the table's chat.
public sealed partial class InGameMenu
{
    private static readonly string[] cannedChatKeys =
    [
        "SAY_HELLO", "SAY_GOOD_LUCK", "SAY_NICE_HAND", "SAY_WELL_PLAYED", "SAY_LETS_SEE", "SAY_CLOSE", "SAY_THINKING", "SAY_THANKS",
        "SAY_BACK_SOON", "SAY_GOOD_NIGHT",
    ];

    // The table's chat, while the player sits there.
    private TableChatHandler? chatHandler;

    /// <summary>Closes the list of ready-made lines.</summary>
    public void ChatDenierButton()
    {
        ChatDropdown.Active = false;
        ChatDenier.Show(false);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        subscriptions.Clear();
        LeaveChat();
    }

    private void SetupCannedChat(GameCore? table)
    {
        ChatDenierButton();
        LeaveChat();
        var talks = table is TexasHoldem { chat_enabled: true, self_sitting_here: true };
        ChatButton.Show(talks);
        if (!talks) return;
        chatHandler = new TableChatHandler();
        chatHandler.SubscribeToGame(table!);
    }

    private void ToggleCannedChat()
    {
        ChatDropdown.Active = !ChatDropdown.Active;
        ChatDenier.Show();
    }

    private void Say(string key)
    {
        // It may have been said after all, as when the game has to log in anew.
        chatHandler?.SendMessage(Localized.Get("chat", key), onLost: refusal =>
        {
            if (refusal.Outcome != Outcome.Uncertain) Screens.Toast(Localized.Later("errors", refusal.IsUnanswered ? "UNCERTAIN" : "UNDONE"));
        });
        // The unseen sheet goes, too: it would swallow the next click on the table.
        ChatDenierButton();
    }

    private void LeaveChat()
    {
        chatHandler?.UnsubscribeFromGame();
        chatHandler = null;
    }
}
