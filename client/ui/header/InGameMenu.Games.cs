using core.api;
using core.models;
using core.models.poker;
using core.state;

namespace client.ui.header;

// What the menu does at the table: leaving it, and ready-made lines for its chat.
public sealed partial class InGameMenu
{
    private static readonly string[] cannedChatKeys =
    [
        "SAY_HELLO", "SAY_GOOD_LUCK", "SAY_NICE_HAND", "SAY_WELL_PLAYED", "SAY_LETS_SEE", "SAY_CLOSE", "SAY_THINKING", "SAY_THANKS", "SAY_BACK_SOON", "SAY_GOOD_NIGHT",
    ];

    private static int OpenGames => GameManager.open_games.Count;

    /// <summary>Closes the list of ready-made lines.</summary>
    public void ChatDenierButton()
    {
        ChatDropdown.Active = false;
        ChatDenier.Show(false);
    }

    private static void CloseGame(string iname)
    {
        if (GameManager.getGameCoreByIname(iname) is { } game) GameManager.quitGame(ConnectionManager.Instance.Protocol.api, game);
    }

    private void SetupCannedChat(GameCore? table)
    {
        ChatDenierButton();
        ChatButton.Show(table is TexasHoldem { chat_enabled: true, self_sitting_here: true });
    }

    private void ToggleCannedChat()
    {
        ChatDropdown.Active = !ChatDropdown.Active;
        ChatDenier.Show();
    }

    private void Say(string key)
    {
        if (game is { self_sitting_here: true })
            ConnectionManager.Instance.Protocol.api.callMethod(MethodName.Chat, [Localized.Get("chat", key)], game.iname);
        ChatDropdown.Active = false;
    }
}
