using core.state.catalogue;

namespace core.state;

/// <summary>Names the server and the client share.</summary>
public static partial class GameManager
{
    public const string HOLDEM = "tpoker_holdem";
    public const string OMAHA = "tpoker_omaha";
    public const string TOURNAMENT = "tpoker_holdem_tour";
    public const string TOURNAMENT_NL = "tpoker_holdem_nl_tour";
    public const string TOURNAMENT_OMAHA = "tpoker_omaha_tour";

    // All slot machines stand in one list of their own; these have a name here, too.
    public static readonly string SLOT_NIGHT_GARDEN = SlotSkin.managerOf("NIGHT_GARDEN");
    public static readonly string SLOT_PAPER_LANTERNS = SlotSkin.managerOf("PAPER_LANTERNS");
    public static readonly string SLOT_MIDNIGHT_BAKERY = SlotSkin.managerOf("MIDNIGHT_BAKERY");
    public static readonly string SLOT_CLOCKWORK_ORCHARD = SlotSkin.managerOf("CLOCKWORK_ORCHARD");
    public static readonly string SLOT_HARBOUR_FOG = SlotSkin.managerOf("HARBOUR_FOG");
    public static readonly string SLOT_OPERA_MICE = SlotSkin.managerOf("OPERA_MICE");
    public static readonly string SLOT_SNOWED_IN = SlotSkin.managerOf("SNOWED_IN");
    public static readonly string SLOT_BEEKEEPER = SlotSkin.managerOf("BEEKEEPER");
    public static readonly string SLOT_COPPER_KETTLE = SlotSkin.managerOf("COPPER_KETTLE");
    public static readonly string SLOT_KITE_MAKER = SlotSkin.managerOf("KITE_MAKER");
    public static readonly string SLOT_TIDE_POOL = SlotSkin.managerOf("TIDE_POOL");
    public static readonly string SLOT_HILLTOP_RAILWAY = SlotSkin.managerOf("HILLTOP_RAILWAY");
    public static readonly string SLOT_GLASSBLOWER = SlotSkin.managerOf("GLASSBLOWER");
    public static readonly string SLOT_MUSHROOM_HOUR = SlotSkin.managerOf("MUSHROOM_HOUR");
    public static readonly string SLOT_DESERT_POST = SlotSkin.managerOf("DESERT_POST");
    public static readonly string SLOT_WINTER_MARKET = SlotSkin.managerOf("WINTER_MARKET");
    public static readonly string SLOT_SALT_AND_STARS = SlotSkin.managerOf("SALT_AND_STARS");
    public static readonly string SLOT_OLD_ATTIC = SlotSkin.managerOf("OLD_ATTIC");
    public static readonly string SLOT_SUMMER_ORCHESTRA = SlotSkin.managerOf("SUMMER_ORCHESTRA");

    public const string VIDEOPOKER_ALLAMERICAN = "vpoker_american";
    public const string VIDEOPOKER_DEUCESWILD = "vpoker_dwild";
    public const string VIDEOPOKER_DOUBLEBONUS = "vpoker_dbonus";
    public const string VIDEOPOKER_JACKSORBETTER = "vpoker_jacks";
    public const string VIDEOPOKER_JOKERWILD = "vpoker_jwild";
    public const string VIDEOPOKER_TENSORBETTER = "vpoker_tens";
    public const string ROCKPAPERSCISSORS = "sps";
    public const string ROULETTE = "roulette";
    public const string ROULETTE_US = "roulette00";

    public const string LIMIT_TYPE_NOLIMIT = "nl";
    public const string LIMIT_TYPE_NOLIMITJACKPOT = "nl_jp";
    public const string LIMIT_TYPE_FIXEDLIMIT = "fl";
    public const string LIMIT_TYPE_POTLIMIT = "pl";

    public const string JACKPOT_GROUP_SLOT = "slot";
    public const string JACKPOT_GROUP_VIDEOPOKER = "vpoker";
    public const string JACKPOT_GROUP_POKER = "texas_holdem_bb";

    // Colours of a table's log, as red, green and blue.
    public const uint LOG_TEXT_COLOR = 0xFFFFFF;
    public const uint LOG_NAME_COLOR = 0xF5FC3E;
    public const uint LOG_SUMMARY_BLINDS_COLOR = 0xF5FC3E;
    public const uint LOG_UNIMPORTANT_COLOR = 0x999999;
    public const uint LOG_START_COLOR = 0x60F012;
    public const uint LOG_CHAT_MUTE = 0xFC3E3E;
}
