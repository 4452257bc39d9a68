/*
 * Reacts to the server's word on chips given between players. An accepted gift reaches given(),
 * which refreshes data from the server and then tells Player; a refused one only shows an alert.
 */
using core.models.players;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Chips that players give each other.</summary>
internal static class Transfers
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GIVE_FRIEND_MONEY_ACK", DELIMITED, given },
        { "CA_MSG_GIVE_FRIEND_MONEY_REJ", DELIMITED, msg =>
            Alert.basicAlert(AlertID.SOCIAL_GIVE_FRIEND_MONEY_REJ, msg.Reasons(), AlertIconType.ERROR) },
    };

    private static void given(API api, InboundMessage msg)
    {
        // Fields 2 to 4 are the giver's id, name and picture, 5 is the receiver and 8 the amount.
        var (from, to, amount) = (msg.Text(2), msg.Text(5), msg.Amount(8));
        if (to == Player.self.id)
        {
            // The balance is asked for anew, not raised here by the amount.
            api.callM(MethodName.GetBalance);
            Global.onNotification(NotificationType.MONEY_RECEIVED,
                new Record { ["id"] = from, ["name"] = msg.Text(3), ["avatar_url"] = msg.Text(4), ["amount"] = amount });
        }
        else
        {
            api.callM(MethodName.GetPlayerProfile, [from]);
        }
        Player.onFriendMoney(from, to, amount);
    }
}
