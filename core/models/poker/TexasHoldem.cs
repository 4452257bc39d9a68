using System.Text.RegularExpressions;
using core.models.lobby;
using core.models.players;
using core.tours;

namespace core.models.poker;

/// <summary>One Hold'em or Omaha table: the hand in progress, the tournament around it, and the player's action area.</summary>
public sealed partial class TexasHoldem : GameCore
{
    public const string LIMIT_NOLIMIT = "N";
    public const string LIMIT_FIXED = "L";
    public const string LIMIT_POT = "P";

    /// <summary>Copied into a joined table's selected background.</summary>
    public static string? default_background;

    /// <summary>From the keys of the server's description of a table to the table's fields.</summary>
    public static readonly IReadOnlyList<Record> data_translator =
    [
        Row("name", "ename"),
        Row("iname", "iname"),
        Row("limit", "limit"),
        Row("privacy_level", "privacy_level"),
        Row("chairs", "seats", "int"),
        Row("sblind", "sb", "float"),
        Row("bblind", "bb", "float"),
        Row("buyin_min", "bimin", "float"),
        Row("buyin_max", "bimax", "float"),
        Row("eff_buyin_min", "eff_bimin", "float"),
        Row("eff_buyin_max", "eff_bimax", "float"),
        Row("rake", "rake", "float"),
        Row("ante", "ante", "float"),
        Row("bet_min", "minbet", "float"),
        Row("normal_time", "normT", "int"),
        Row("pool_time", "poolT", "int"),
    ];

    private TournamentState? tournament;

    /// <summary>None until the first hand starts or the table's state arrives.</summary>
    public TableState? state;
    public string? creator_id;

    /// <summary>When the last hand ended, by the clock that nobody sets.</summary>
    public long? idle_since;

    /// <summary>The player wants to leave the chair, and knows why it is free then.</summary>
    public bool leave_requested;

    /// <summary>How many seats there are.</summary>
    public int chairs;
    public double sblind;
    public double bblind;
    public double rake;
    public double ante;
    public double bet_min;

    /// <summary>Seconds for one action, and seconds in the time bank.</summary>
    public int normal_time;
    public int pool_time;

    /// <summary>The board.</summary>
    public readonly List<int> cards = [];

    /// <summary>The chair to act, and the dealer's; -1 for nobody.</summary>
    public int acting_idx = -1;
    public int dealer_idx = -1;
    public string? privacy_level;
    public string? limit;

    /// <summary>The main pot, then the side pots.</summary>
    public readonly List<double> pots = [];
    public readonly List<double> rakes = [];
    public string winning_hand = "";
    public readonly List<int> winning_cards = [];
    public double buyin_time;

    /// <summary>The highest bet of the betting round.</summary>
    public double max_bet_in_bet_round;
    public int first_actor_in_bet_round = -1;
    public bool early_showdown_in_progress;
    public readonly ControlPanel controlpanel = new();

    /// <summary>The manager of the tournament that the table belongs to.</summary>
    public string tour_manager = "";

    /// <summary>Counts down the warm-up, the level or the break.</summary>
    public readonly PlayerTimer tour_timer;
    public double tour_next_sblind;
    public double tour_next_bblind;
    public double tour_next_ante;
    public int tour_next_break_duration_secs;
    public bool tour_win_active;
    public bool tour_in_bubble;

    /// <summary>The picture on the table: one address, or one for each language.</summary>
    public string? table_bg_img_url_str;
    public LocaleReference? table_bg_img_url_locale;

    public TexasHoldem()
    {
        tour_state = TournamentState.NONE;
        tour_timer = new PlayerTimer(onTourTimerStart, onTourTimerStop);
        controlpanel.action_buttons = ActionButtons();
        controlpanel.pre_action_buttons = PreActionButtons();
    }

    /// <summary>The open tables of the lobby.</summary>
    public static GameListHoldem list { get; private set; } = new();

    /// <summary>Who has finished each tournament, by its manager's name, the last one first.</summary>
    public static Dictionary<string, List<Record>> tour_winner_list { get; } = [];

    /// <summary>Recognises a Hold'em tournament by a table's or manager's name.</summary>
    [GeneratedRegex(@"tpoker_holdem(_\w+)?_tour")]
    public static partial Regex re_tour { get; }

    [GeneratedRegex("tpoker_holdem")]
    [Given]
    public static partial Regex re_holdem { get; }

    [GeneratedRegex("tpoker_omaha")]
    public static partial Regex re_omaha { get; }

    public bool is_tournament => iname != null && re_tour.IsMatch(iname);

    /// <summary>A tournament takes the blinds and folds for the player, who may come back at any time. Who sits out on purpose leaves the table.</summary>
    public bool is_asleep => tour_state == TournamentState.PLAYING && self is { chips: > 0 } seat
        && (controlpanel.in_im_back_state || seat.state == PlayerState.SAT_OUT) && is_tournament;

    public bool is_omaha => iname != null && re_omaha.IsMatch(iname);

    /// <summary>The key of the kind's name: each manager has one.</summary>
    public string kind_name_key => is_tournament ? "TOURNAMENT" : manager.ToUpperInvariant();

    /// <summary>A tournament's table bears the name of the tournament, if the list of them has come.</summary>
    protected override string kind_name => (is_tournament ? HoldemTourList.getName(GameManager.getManagerFromIname(iname)) : null) ?? base.kind_name;

    /// <summary>Seconds since the last hand.</summary>
    public double idle_for => state == TableState.IDLE && idle_since is { } since
        ? CoreClock.Provider.GetElapsedTime(since).TotalSeconds
        : 0;

    public bool is_bid_round => state is TableState.BET_FIRST or TableState.BET_FLOP or TableState.BET_TURN or TableState.BET_RIVER;

    public bool sitout_rebuy_enabled => RoomForChips >= 1;

    public bool sitout_imback_enabled => self_chips > 0;

    public BlindType? self_blind_type => self?.blind_type;

    public double self_blind_value => self?.blind_value ?? 0;

    public bool self_folded => self is { folded: true };

    /// <summary>What a call costs, as far as the chips reach.</summary>
    public double self_call_x => self == null ? 0 : Math.Min(max_bet_in_bet_round - self.bet, self.chips);

    /// <summary>The name of the own hand, from the flop on.</summary>
    public string self_hand_rank => self != null && state >= TableState.DEAL_FLOP ? self.hand_rank : "";

    public List<int> self_cards => self?.cards ?? [];

    public double pot_sum => pots.Sum();

    public double rake_sum
    {
        get => rakes.Sum();
        set
        {
            rakes.Clear();
            rakes.Add(value);
        }
    }

    public TournamentState tour_state
    {
        get => tournament ?? TournamentState.NONE;
        set
        {
            var changed = tournament != null && tournament != value;
            tournament = value;
            if (changed) Raise(TexasHoldemCallbacks.TOUR_STATE_CHANGE);
        }
    }

    [Given] public int stateToInt(TableState st) => (int)st;

    /// <summary>The stage of a wire number; null outside 0 to 15.</summary>
    public TableState? intToState(int i) => Enums.FromIndex<TableState>(i);

    /// <summary>Who has finished a tournament, the winner first; null when nobody has.</summary>
    public static List<Record>? get_tour_winners(string key)
    {
        if (!tour_winner_list.TryGetValue(key, out var winners)) return null;
        winners.Sort((a, b) => a.Number("place").CompareTo(b.Number("place")));
        return winners;
    }

    /// <summary>A tournament begins, or the session: the name may have been that of an earlier one, whose finishers nobody asks for.</summary>
    /// <param name="key">Without one, the finishers of all are forgotten.</param>
    public static void forget_tour_winners(string? key = null)
    {
        if (key == null) tour_winner_list.Clear();
        else tour_winner_list.Remove(key);
    }

    /// <summary>The stakes offered for a new table: blinds of 1/2, 2.5/5, 5/10 and so on.</summary>
    public static List<string> getAvailableStakes()
    {
        var stakes = new List<string>();
        for (var tens = 1.0; ; tens *= 10)
        {
            foreach (var step in (ReadOnlySpan<double>)[1, 2.5, 5])
            {
                var small = step * tens;
                if (small >= 500000) return stakes;
                stakes.Add(Money.format(small) + "/" + Money.format(small * 2));
            }
        }
    }

    /// <summary>As if the process had just started.</summary>
    internal static void resetAll()
    {
        default_background = null;
        list = new GameListHoldem();
        forget_tour_winners();
    }

    private static Record Row(string to, string from, string? type = null)
    {
        var row = new Record { ["to"] = to, ["from"] = from };
        if (type != null) row["type"] = type;
        return row;
    }
}
