using core.models.casino;
using core.models.players;

namespace core.models;

/// <summary>One open table or machine: who sits there, its rounds, its logs and its buy-in range.</summary>
public partial class GameCore : CoreObject
{
    public const uint MAX_LOG_ENTRIES = 100;

    /// <summary>Where the names of the kinds of games are looked up; the client sets its own section.</summary>
    public static string NAME_LOCALE_MODULE = "gamechooser";

    /// <summary>Where the texts of the logs are looked up.</summary>
    public static string GAMELOG_LOCALE_MODULE = "gamelog";

    private string? rawName;

    /// <summary>The table's name in requests and in the registry.</summary>
    public string? iname;

    /// <summary>The key of the game kind's name.</summary>
    public string? localized_name_key;
    public GameNameType name_type = GameNameType.Normal;
    public string? icon;

    /// <summary>Everybody at the table, in the order they came.</summary>
    public readonly List<Player> players = [];
    public readonly Dictionary<int, Player> players_chair_h = [];
    public readonly Dictionary<string, Player> players_id_h = [];

    /// <summary>How many players share a network address.</summary>
    public readonly Dictionary<string, uint> players_md5_ip_h = [];

    /// <summary>The number of the table's state, sent back when its animation has ended.</summary>
    public int state_seq;

    /// <summary>The logged-in player's seat.</summary>
    public Player? self;
    public string? skin_type;
    public string? round_id;
    public string? prev_round_id;
    public string? selected_background;
    public bool invite_lock;
    public string? jackpot_group;
    public readonly List<LogEntry> game_log = [];
    public readonly List<LogEntry> chat_log = [];
    public bool chat_enabled;

    /// <summary>The table's own buy-in range; the effective one is what the server allows this player.</summary>
    public double buyin_min;
    public double eff_buyin_min;
    public double buyin_max;
    public double eff_buyin_max;
    public bool buyin_received;
    public bool self_gift_auto_show;

    /// <summary>The player wants to leave; the handlers take the next step while it is set.</summary>
    public bool quit_requested;

    /// <summary>The table's whole state has arrived, so it can be drawn.</summary>
    public bool game_state_received;

    /// <summary>
    /// The connection was lost since then, and the server tells nothing of the table
    /// until its state is asked for anew.
    /// </summary>
    public bool game_state_outdated;

    /// <summary>The server has told how things stand, and no connection was lost since. Until then nothing that is done here counts.</summary>
    public bool is_known => game_state_received && !game_state_outdated;

    /// <summary>The player must bring chips, or decline, before anything else can be done here.</summary>
    public virtual bool wants_chips => false;

    /// <summary>A machine tells what can be bet there in an answer of its own, and nothing can be played without it.</summary>
    public bool lacks_bets => this is Slot { SmallestBet: 0 } or VideoPoker { SmallestBet: 0 };

    /// <summary>A view shows the table.</summary>
    public bool is_attached;
    public readonly List<string> chat_muted_by = [];

    /// <summary>The display name; writing takes the name the server gives.</summary>
    public string? name
    {
        get => name_type switch
        {
            GameNameType.Localized => kind_name,
            GameNameType.PrependLocale => kind_name + " " + rawName,
            _ => rawName,
        };
        set => rawName = value;
    }

    /// <summary>What kind of game it is, in the player's language.</summary>
    protected virtual string kind_name => Localization.getString(NAME_LOCALE_MODULE, localized_name_key ?? "");

    /// <summary>The server's manager of this table, read from its name.</summary>
    public string manager => ManagerOf(iname ?? "");

    public int num_players => players.Count;

    public bool self_sitting_here => self is { chair: >= 0 };

    public string self_id => self?.id ?? "";

    public double self_bet => self?.bet ?? 0;

    public double self_chips => self?.chips ?? 0;

    public int self_chair => self?.chair ?? -1;

    [Given] public uint self_state => (uint)self_playerstate;

    public PlayerState self_playerstate => self?.state ?? PlayerState.NONE;

    public Gift? self_gift => self?.gift;

    /// <summary>The place of the gift at the own seat among the account's sorted gifts.</summary>
    [Given] public int self_gift_idx => self_gift is { } gift ? Player.self.getSortedGiftIdxByName(gift.name) : -1;

    protected void NextRound(string? id)
    {
        prev_round_id = round_id;
        round_id = id;
    }

    internal static void resetModules()
    {
        NAME_LOCALE_MODULE = "gamechooser";
        GAMELOG_LOCALE_MODULE = "gamelog";
    }

    /// <summary>The manager inside an instance name: before its dash, or the third part of a path.</summary>
    internal static string ManagerOf(string iname)
    {
        var dash = iname.IndexOf('-');
        if (dash >= 0) return iname[..dash];
        if (!iname.StartsWith('/')) return iname;
        var parts = iname.Split('/');
        return parts.Length > 3 ? parts[3] : "";
    }
}
