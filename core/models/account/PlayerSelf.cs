using core.models.players;
using core.runtime.utils;
using core.state.shop;

namespace core.models.account;

/// <summary>The account logged in on this client: reached as <see cref="Player.self"/>, reset at each login.</summary>
public sealed partial class PlayerSelf : CoreObject
{
    public const int PRIV_STEALTH_BIT_IDX = Player.PRIV_STEALTH_BIT_IDX;
    public const int PRIV_ADMIN_BIT_IDX = Player.PRIV_ADMIN_BIT_IDX;
    public const int PRIV_MODERATOR_BIT_IDX = Player.PRIV_MODERATOR_BIT_IDX;
    public const int PRIV_MANUAL_OP_BIT_IDX = Player.PRIV_MANUAL_OP_BIT_IDX;
    public const int PRIV_CELEB_BIT_IDX = Player.PRIV_CELEB_BIT_IDX;

    public string? id;
    public string? name;
    public string? login_name;
    public double balance;

    /// <summary>Chips at the tables.</summary>
    public double game_balance;

    /// <summary>Chips in tournament registrations.</summary>
    public double tour_balance;
    public string? domain;
    public string? avatar_url;

    /// <summary>Bonus points.</summary>
    public uint xp;

    /// <summary>The key that logs in again after a lost connection. A secret.</summary>
    public string? session;
    public bool auto_post_blind = true;
    public bool auto_muck;

    /// <summary>When the VIP subscription ends, by the device's clock.</summary>
    public DateTime? subs_exp;
    public bool subs_active;
    public List<Gift> gifts = [];
    public string? geoip_country;
    public bool pending_initial_balance_refill;

    /// <summary>The refill after the login has been asked for, and its answer is on its way.</summary>
    public bool initial_balance_refill_sent;
    public bool delivery_fetch_in_progress;
    public bool delivery_fetched;
    public bool gift_auto_show = true;

    /// <summary>
    /// The server refills the balance up to <see cref="refill_fillup"/> when it is
    /// below <see cref="refill_max"/>.
    /// </summary>
    public bool refill_enabled;
    public double refill_fillup;
    public double refill_max;
    public int refill_period_mins;
    public int send_chips_min = 10000;
    public DateTime? last_refill_date;
    public bool is_display_name_set;
    public List<string> missing_login_providers = [];
    public bool private_chat_enabled;
    public string? platform;
    public string? partner;
    public string? affiliate;
    public string? campaign;

    /// <summary>Postal and e-mail address.</summary>
    public ContactForm? contact;

    /// <summary>Personal deposit bonuses, the best first.</summary>
    public List<BonusToken> bonus_tokens = [];

    /// <summary>The deposit bonuses of each payment provider, the smallest first.</summary>
    public SortedDictionary<PaymentProvider, List<ProviderBonus>> available_bonuses = [];
    public Dictionary<PaymentProvider, List<Transaction>>? last_transactions;
    public int privs;
    public bool is_first_login;

    /// <summary>The numbers of the news that this player has heard, which the server may repeat.</summary>
    public HashSet<int> heard_news = [];

    /// <summary>All the chips whose coming was news by itself: from a friend, a jackpot, a tournament, a new level; and at machines, where they stay.</summary>
    public double announced_chips, announced_wins;

    public double total_balance => balance + game_balance + tour_balance;

    /// <summary>Milliseconds of VIP subscription left.</summary>
    public double subs_left =>
        subs_active && subs_exp is { } end ? Math.Max(0, CoreClock.Ms(end) - CoreClock.NowMs) : 0;

    [Given]
    public int refill_elapsed_secs =>
        last_refill_date is { } last ? (int)Math.Max(0, Math.Floor((CoreClock.NowMs - CoreClock.Ms(last)) / 1000)) : 0;

    public int refill_in_secs =>
        last_refill_date is { } last
            ? (int)Math.Max(0, Math.Ceiling((CoreClock.Ms(last) + refill_period_mins * 60000.0 - CoreClock.NowMs) / 1000))
            : 0;

    /// <summary>The countdown to the next free refill; empty when there is nothing to wait for.</summary>
    public string refill_in =>
        refill_in_secs is >= 1 and var secs ? TimeFormatter.formatSecs(secs, 3, 3) : "";

    [Given] public bool is_stealth => BitUtils.check(privs, PRIV_STEALTH_BIT_IDX);

    [Given] public bool is_admin => BitUtils.check(privs, PRIV_ADMIN_BIT_IDX);

    public bool is_moderator => BitUtils.check(privs, PRIV_MODERATOR_BIT_IDX);

    [Given] public bool is_manual_op => BitUtils.check(privs, PRIV_MANUAL_OP_BIT_IDX);

    [Given] public bool is_celeb => BitUtils.check(privs, PRIV_CELEB_BIT_IDX);

    /// <summary>A new list of the gifts, the newest first.</summary>
    public List<Gift> sorted_gifts => [.. gifts.OrderByDescending(gift => gift.when, StringComparer.Ordinal)];

    public int getSortedGiftIdxByName(string? name) => sorted_gifts.FindIndex(gift => gift.name == name);

    /// <summary>The last purchase of an item with a provider, as far as the server has told.</summary>
    public Transaction? getLastTransaction(string provider, string item) =>
        Global.PaymentProviderExists(provider) && Global.StringToPaymentProvider(provider) is { } known
            ? last_transactions?.GetValueOrDefault(known)?.Find(transaction => transaction.item == item)
            : null;

    /// <summary>
    /// Forgets the session; what the next replies overwrite anyway stays, and after
    /// a reconnect the refill terms too.
    /// </summary>
    public void reset(bool logged_in_before)
    {
        balance = game_balance = tour_balance = 0;
        geoip_country = session = domain = avatar_url = id = name = platform = partner = affiliate = campaign = "";
        xp = 0;
        if (!logged_in_before)
        {
            last_refill_date = null;
            refill_period_mins = 0;
            refill_fillup = refill_max = 0;
            missing_login_providers = [];
        }
        gift_auto_show = auto_post_blind = true;
        gifts = [];
        subs_active = auto_muck = delivery_fetched = pending_initial_balance_refill = delivery_fetch_in_progress = false;
        refill_enabled = is_display_name_set = private_chat_enabled = initial_balance_refill_sent = false;
    }

    /// <summary>Forgets what a reset keeps for the same account: called when another one has logged in.</summary>
    public void forgetPreviousAccount()
    {
        contact = null;
        last_transactions = null;
        bonus_tokens = [];
        available_bonuses = [];
        subs_exp = null;
    }
}
