using core.models.poker;
using core.runtime.utils;

namespace core.models.players;

/// <summary>One player at one table; the class itself also keeps everybody the account knows of.</summary>
public sealed partial class Player : CoreObject
{
    public const uint STATE_NONE = 0;
    public const uint STATE_SPECTATING = 1;
    public const uint STATE_SAT_OUT = 2;
    public const uint STATE_WAITING_TO_PLAY = 3;
    public const uint STATE_PLAYING = 4;

    public const int PRIV_STEALTH_BIT_IDX = 0;
    public const int PRIV_ADMIN_BIT_IDX = 1;
    public const int PRIV_MODERATOR_BIT_IDX = 2;
    public const int PRIV_MANUAL_OP_BIT_IDX = 16;
    public const int PRIV_CELEB_BIT_IDX = 17;

    /// <summary>The fields of the text dump, in its order.</summary>
    private static readonly string[] Dumped =
    [
        "id", "name", "chips", "bet", "ante", "bet_rps", "cards", "chair", "best_hand", "best_hand_rank", "avatar_url", "platform", "state",
        "timed_out", "folded", "stream_enabled", "stream_playing", "stream_popped", "stream_pop_x", "stream_pop_y", "all_in", "blind_value",
        "hand_rank", "muted", "won", "subscribed", "privs",
    ];

    private static readonly string[] DumpedOfGift = ["from", "from_chair", "to_chair", "id", "name", "lifetime_total", "lifetime_left", "when"];

    /// <summary>The server's id; the logged-in account's own for the own seat.</summary>
    public string? id;
    public string name = "";

    /// <summary>The chips in front of the player at this table.</summary>
    public double chips;

    /// <summary>What the player put in during this betting round.</summary>
    public double bet;
    public double ante;
    public List<Record> roulette_bets = [];
    public Dictionary<string, object?> roulette_bets_map = [];
    public uint bet_rps;

    /// <summary>Card codes; 0 is a hidden card.</summary>
    public List<int> cards = [];

    /// <summary>-1 without a seat.</summary>
    public int chair = -1;
    public List<int> best_hand = [];
    public uint best_hand_rank;
    public string avatar_url = "";
    public string platform = "";
    public PlayerState state = PlayerState.NONE;
    public bool timed_out;
    public bool folded;

    /// <summary>The table's owner has thrown the player out.</summary>
    public bool kicked;
    public bool mucked;
    public bool stream_enabled;
    public bool stream_playing;
    public bool stream_popped;
    public int stream_pop_x;
    public int stream_pop_y;
    public bool all_in;

    /// <summary>The blind the server asks this seat to post.</summary>
    public double blind_value;
    public BlindType? blind_type;
    public string hand_rank = "";
    public readonly SortedDictionary<PlayerTimerType, PlayerTimer> timers = [];
    public PlayerTimerType timer_state = PlayerTimerType.NORMAL;

    /// <summary>The gift shown at the seat.</summary>
    public Gift? gift;

    /// <summary>The account has muted this player's chat.</summary>
    public bool muted;

    /// <summary>Won in this hand, all pots together.</summary>
    public double won;

    /// <summary>Holds the VIP subscription.</summary>
    public bool subscribed;
    public int privs;

    /// <summary>The account's own note on this player.</summary>
    public ColorNote? color_note;

    /// <summary>A digest of the network address, to tell players who share one.</summary>
    public string? md5_ip_address;
    public LastPlayerActionType? last_action;

    public Player()
    {
        foreach (var type in Enum.GetValues<PlayerTimerType>())
            timers[type] = new PlayerTimer(onTimerStart, onTimerStop);
    }

    public bool cards_shown => cards.Count > 0 && cards[0] != 0;

    public string? note => color_note?.note;

    public uint color => color_note?.color ?? 0;

    [Given] public bool is_stealth => BitUtils.check(privs, PRIV_STEALTH_BIT_IDX);

    [Given] public bool is_admin => BitUtils.check(privs, PRIV_ADMIN_BIT_IDX);

    [Given] public bool is_moderator => BitUtils.check(privs, PRIV_MODERATOR_BIT_IDX);

    [Given] public bool is_manual_op => BitUtils.check(privs, PRIV_MANUAL_OP_BIT_IDX);

    public bool is_celeb => BitUtils.check(privs, PRIV_CELEB_BIT_IDX);

    [Given] public int stateToInt(PlayerState st) => (int)st;

    /// <summary>The state of a wire number; null outside 0 to 4.</summary>
    [Given] public PlayerState? intToState(int i) => Enums.FromIndex<PlayerState>(i);

    /// <summary>Everything about the player as texts, for logs.</summary>
    public Record toDynamic()
    {
        var dump = new Record();
        foreach (var field in Dumped) dump[field] = Values.Text(Get(field)) ?? "null";
        if (gift != null)
        {
            var shown = new Record();
            foreach (var field in DumpedOfGift) shown[field] = Values.Text(gift.Get(field)) ?? "null";
            dump["gift"] = shown;
        }
        dump["normal_time_left"] = get_timer_left(PlayerTimerType.NORMAL);
        dump["normal_time_elapsed"] = get_timer_elapsed(PlayerTimerType.NORMAL);
        dump["pool_time_left"] = get_timer_left(PlayerTimerType.POOL);
        dump["pool_time_elapsed"] = get_timer_elapsed(PlayerTimerType.POOL);
        return dump;
    }

    public override string ToString() => $"{name} ({id ?? "no id"}, chair {chair})";
}
