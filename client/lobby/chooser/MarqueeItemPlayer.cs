using core.state;

namespace client.lobby.chooser;

/// <summary>How many players are in, once there are enough to tell.</summary>
public sealed class MarqueeItemPlayer : MarqueeItem
{
    public override bool IsValid =>
        ClientConfig.clientData is { EnablePlayersOnlineMarquee: true } brand && Global.online_player_count >= brand.RequiredPlayersOnline;

    public override string GetString() => Localized.Get("gamechooser", "PLAYERS_ONLINE", new LParams { ["count"] = Global.online_player_count });
}
