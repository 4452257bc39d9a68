using core.models;
using core.state.alerts;

namespace core.messages;

/// <summary>Leaving a game takes several requests, and any of them may be refused.</summary>
internal static class Leaving
{
    /// <summary>The wish to leave ends, and the player hears of it: else it would be carried out later, when nobody thinks of it any more.</summary>
    public static void Refused(API api, GameCore game)
    {
        if (!game.quit_requested) return;
        game.quit_requested = false;
        // The steps that succeeded have changed the seat, perhaps taken it away.
        api.callM(MethodName.AttachView, [], game.iname);
        Alert.basicAlert(AlertID.QUIT_GAME_REJ, null, AlertIconType.ERROR);
    }
}
