using System.Text.Json.Serialization;
using house.people;
using house.shop;

namespace house.accounts;

/// <summary>Everything the house knows about one player, a person or a bot.</summary>
public sealed class Account
{
    public required string Id { get; init; }

    public required string Name { get; set; }

    public bool IsBot { get; init; }

    /// <summary>
    /// Chips in the account; those on tables are not among them. Only the
    /// <see cref="Ledger"/> changes these three.
    /// </summary>
    [JsonInclude]
    public decimal Balance { get; internal set; }

    [JsonInclude]
    public long Points { get; internal set; }

    [JsonInclude]
    public DateTimeOffset VipUntil { get; internal set; }

    /// <summary>Points paid for tournaments that aren't decided yet; they go back when the house opens again.</summary>
    public long PointsInTournaments { get; set; }

    /// <summary>Chips paid for them. The file has them in the balance already.</summary>
    public decimal ChipsInTournaments { get; set; }

    /// <summary>How many tournaments that took no fee are still to be decided.</summary>
    public int FreeTournaments { get; set; }

    public DateTimeOffset Registered { get; init; }

    public string PasswordHash { get; set; } = "";

    /// <summary>The hash of the provider's token under which the player comes in, instead of a password.</summary>
    public string SocialKey { get; set; } = "";

    public string Email { get; set; } = "";

    public string ClientConfig
    {
        get;
        set
        {
            field = value;
            Choices = ClientChoices.Read(value);
        }
    } = "";

    [JsonIgnore]
    public ClientChoices Choices { get; private set; } = new();

    public bool Banned { get; set; }

    public bool ShowsGifts { get; set; } = true;

    public Belongings Belongings { get; init; } = new();

    public DateTimeOffset LastRefill { get; set; }

    /// <summary>When the player has lately shared a screenshot.</summary>
    public List<DateTimeOffset> Shared { get; init; } = [];

    /// <summary>Who this player does not want to hear, by id.</summary>
    public HashSet<string> Muted { get; init; } = [];

    /// <summary>
    /// The name that the account was opened under, once the player has chosen
    /// another one. Logging in works with both.
    /// </summary>
    public string? LoginName { get; set; }

    public Portrait? Portrait { get; set; }
    public Contact? Contact { get; set; }
    public bool TakesPrivateChat { get; set; } = true;

    /// <summary>When the player last came or went.</summary>
    public DateTimeOffset LastSeen { get; set; }

    /// <summary>The player's notes about others, by their ids.</summary>
    public Dictionary<string, Note> Notes { get; init; } = [];

    /// <summary>What the player has played, by game manager.</summary>
    public Dictionary<string, Tally> Tallies { get; init; } = [];

    /// <summary>How often the player has managed each feat of the <see cref="AchievementCatalogue"/>.</summary>
    public Dictionary<string, int> Feats { get; init; } = [];

    /// <summary>A regular's friends from other evenings, who are only a number.</summary>
    [JsonIgnore]
    public int FriendsElsewhere { get; set; }

    /// <summary>Experience by game manager: whole levels and the share of the next one.</summary>
    public Dictionary<string, decimal> Levels { get; init; } = [];

    public int HandsPlayed { get; set; }

    /// <summary>The hands in which the player took a pot, or a share of one.</summary>
    public int HandsWon { get; set; }

    /// <summary>
    /// How many of a hundred hands the player wins; rounded down, so that what falls
    /// short of a limit also looks so.
    /// </summary>
    [JsonIgnore]
    public decimal Efficiency => HandsPlayed == 0 ? 0 : Math.Round(100m * HandsWon / HandsPlayed, 2, MidpointRounding.ToZero);

    /// <summary>Where the player's last connection came from; empty for a bot.</summary>
    [JsonIgnore]
    public string Address { get; set; } = "";

    /// <summary>When the player last came into the house.</summary>
    [JsonIgnore]
    public DateTimeOffset Arrived { get; set; }

    public bool IsVip(DateTimeOffset now) => VipUntil > now;

    internal Account WithBalance(decimal balance)
    {
        var copy = (Account)MemberwiseClone();
        copy.Balance = balance;
        return copy;
    }
}
