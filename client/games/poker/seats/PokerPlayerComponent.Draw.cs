using core.models.players;
using core.models.poker;

namespace client.games.poker.seats;

// How the seat follows its player.
public partial class PokerPlayerComponent
{
    /// <summary>The bet that is seen before the player.</summary>
    public double ShownBet { get; private set; }

    /// <summary>Writes what the table knows of a player.</summary>
    public void Show(Player player, TexasHoldem table)
    {
        PlayerObject = player;
        id = player.id ?? "";
        ShowName(player.name);
        ChipsText.Text = table.IsAllIn(player) ? Localized.Get("game", "ALLIN") : player.chips.Short();
        if (IsLive) After(0, () => Highlight.Set("IsOn", table.IsActing(player)));
        if (player.muted)
        {
            Avatar.SetMuted();
        }
        else
        {
            Avatar.SetOnlineState(true, false);
            Avatar.SetAvatarUrl(player.avatar_url);
        }
        Avatar.SetBorder(player.color);
        VipBadge.Active = player.subscribed;
        StandGift();
        ShowAction(player, ActionOf(player, table));
        state = player.state == PlayerState.SAT_OUT ? PokerPlayerState.SITOUT : PokerPlayerState.SEATED;
    }

    /// <summary>Whoever left took nothing along that the next one could be seen with.</summary>
    public void Clear(bool isOffered)
    {
        state = isOffered ? PokerPlayerState.EMPTY : PokerPlayerState.NONE;
        actionState = PokerActionState.NONE;
        ShownBet = 0;
        StopTimer();
    }

    /// <summary>What the badge tells: the last action, while it still matters.</summary>
    public static LastPlayerActionType ActionOf(Player player, TexasHoldem table)
    {
        if (table.IsResting()) return LastPlayerActionType.NONE;
        if (table.IsPaidOut()) return player.won > 0 ? LastPlayerActionType.WIN : LastPlayerActionType.NONE;
        var action = player.last_action ?? LastPlayerActionType.NONE;
        // Once the bets lie in the pot, a table that is drawn anew must not mark them as bets of nothing.
        return player.bet == 0 && IsBet(action) ? LastPlayerActionType.NONE : action;
    }

    public static bool IsBet(LastPlayerActionType action) =>
        action is LastPlayerActionType.CALL or LastPlayerActionType.BET or LastPlayerActionType.RAISE or LastPlayerActionType.ALLIN;

    private void ShowAction(Player player, LastPlayerActionType action)
    {
        ShownBet = IsBet(action) ? player.bet : 0;
        (ActionText.Text, actionState) = action switch
        {
            LastPlayerActionType.CHECK => (Localized.Get("game", "ACTION_CHECK"), PokerActionState.CHECK),
            LastPlayerActionType.CALL => (player.bet.Short(), PokerActionState.CHECK),
            _ when IsBet(action) => (player.bet.Short(), PokerActionState.RAISE),
            LastPlayerActionType.REBUY => (Localized.Get("game", "ACTION_REBUY"), PokerActionState.FOLD),
            LastPlayerActionType.FOLD => (Localized.Get("game", "ACTION_FOLD"), PokerActionState.FOLD),
            LastPlayerActionType.WIN => (player.won.Short(), PokerActionState.WIN),
            _ => (player.bet.Short(), PokerActionState.NONE),
        };
    }
}
