using core.models.players;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Achievements as they are reached, the account's own and its friends'.</summary>
public static class MsgFeed
{
    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_FEED", JSON, msg => { if (msg.Json.Has("player")) Player.unlockAchievement(msg.Json); } },
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);
}
