using client.games.poker.actions;
using core.models.players;
using core.models.poker;
using core.net;
using core.state;
using tests.client.doors.connection;

namespace tests.client.restless.presses;

/// <summary>Watches that no chips are staked, given or asked for unless the player wants it just then, or sees that it was chosen ahead.</summary>
internal sealed class Stakes : IDisposable
{
    // In seconds: what a click asks for may wait for a motion. A cart is one order, which holds as long as the house keeps a session.
    private const double Moment = 2, LongestAnswer = 30, LongestOrder = 90;

    private const string Cart = "BUY_XP_GIFT";

    private static readonly string[] requests =
        ["BET", "SLOT_SPIN", "SET_ROUND_BET_IDX", "SET_BET", "BUY_", "REBUY", "GIVE_", "REFILL_", "SUBSCRIBE_"];

    // The articles of a cart and the chips on the cloth go one after the other, each when the last has been answered.
    private static readonly string[][] queues = [[Cart], ["SET_BET", "SET_PREV_BET", "CLEAR_BET"]];

    private readonly Dictionary<string[], double> wantedAt = [];
    private readonly Watchdog dog;
    private readonly Hands hands;
    private Deeds? deeds;
    private double clickedAt;

    public Stakes(Watchdog dog, Hands hands)
    {
        (this.dog, this.hands) = (dog, hands);
        Pointer.Clicked.Add(OnClick);
        ConnectionManager.Instance.ProtocolChanged += Listen;
        Listen(ConnectionManager.Instance.Protocol);
    }

    /// <summary>The game asks the house for something.</summary>
    public event Action<string>? Asked;

    // At the table in front it is lit. Out of sight, only the call of a bet that was seen still counts.
    private static bool IsChosenAhead => Scenes.All<BetButton>().Any(choice => choice.Highlight.ActiveInScene)
        || GameManager.open_games.Exists(game => game is TexasHoldem { controlpanel.pre_action_state: ControlPanelPreactionState.PRE_CALL });

    public void Dispose()
    {
        deeds?.Dispose();
        Pointer.Clicked.Remove(OnClick);
        ConnectionManager.Instance.ProtocolChanged -= Listen;
    }

    private void OnClick(Node node) => clickedAt = dog.Now;

    private void Listen(GameServerProtocol protocol)
    {
        deeds?.Dispose();
        deeds = new Deeds();
        deeds.Asked += Judge;
    }

    private void Judge(string deed)
    {
        Asked?.Invoke(deed);
        var queue = Array.Find(queues, queue => queue.Contains(deed.Split('|', ' ')[0]));
        // A spin goes once its bet has been answered.
        var isWanted = dog.Now - Math.Max(clickedAt, hands.PressedAt) <= (deed.StartsWith("SLOT_SPIN") ? LongestAnswer : Moment)
            || queue != null && dog.Now - wantedAt.GetValueOrDefault(queue, double.NegativeInfinity)
                <= (queue[0] == Cart ? LongestOrder : LongestAnswer);
        if (isWanted && queue != null) wantedAt[queue] = dog.Now;
        // A check costs nothing, and whoever comes in with few chips is given more.
        if (!requests.Any(deed.StartsWith) || deed.StartsWith("BET|0")
            || deed.StartsWith("REFILL_") && Player.self.initial_balance_refill_sent) return;
        if (!isWanted && !(deed.StartsWith("BET") && IsChosenAhead)) dog.Fault($"Nobody has asked for it: {deed}");
    }
}
