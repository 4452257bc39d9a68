namespace core.messages.social;

/// <summary>The other players: friends and requests, chat, names, searches, profiles and high scores.</summary>
public static class MsgSocial
{
    private static readonly CommandTable Commands = new(Friends.Commands, FriendRequests.Commands, Transfers.Commands, Chat.Commands,
        Profiles.Commands, HighScores.Commands);

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);
}
