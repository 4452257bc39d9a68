/*
 * Holds the fixed set of plans from which the house's poker tournaments are run. Each plan states
 * only what differs from the defaults in TournamentPlan, which also derives the fee, the prize
 * pool and the breaks from these values. TournamentDesk passes the whole list to the programme
 * when the casino starts, and the evening plan once more on its own to catch up.
 */
using house.shop;

namespace house.games.tournaments;

/// <summary>The poker tournaments that are always offered.</summary>
public static class TournamentList
{
    /// <summary>
    /// Initialised from top to bottom: Final must stay above Satellite, which would otherwise take
    /// null as its target. A plan without Every is a sit-and-go; Free, with Every 60 and Offset 15,
    /// starts a quarter past each hour. The pool is the stakes of a full field or the guarantee,
    /// whichever is more: Quick has 3 × 200 = 600, KeyHolders 40,000 because 12 × 2000 is only
    /// 24,000. Points has 3000, as stakes in bonus points add nothing. A field larger than one
    /// table, such as 18 players at tables of six, also brings breaks.
    /// </summary>
    public static readonly TournamentPlan
        Quick = new(new("A quick one", "Egy gyors kör"), new(
            "Three players, and the blinds rise every minute. It starts a few seconds after you register.",
            "Három játékos, a vakok percenként nőnek. A nevezésed után pár másodperccel indul."))
        { Stake = 200, HouseFee = 20, Seats = 3, Field = 3, StartChips = 1000, LevelSeconds = 60, Priority = 1 },

        Brisk = new(new("Brisk six", "Fürge hatos"), new(
            "One table and little time to think. The last two share the prizes.",
            "Egy asztal, kevés gondolkodási idő. A nyereményeken az utolsó kettő osztozik."))
        { Stake = 500, HouseFee = 50, NormalTime = 8 },

        ThreeTables = new(new("Three tables", "Három asztal"), new(
            "Eighteen players, with antes, a break and a final table. Six places are paid.",
            "Tizennyolc játékos, antéval, szünettel és döntő asztallal. Az első hat kap nyereményt."))
        { Stake = 1000, HouseFee = 100, Field = 18 },

        // Its key is its own name, as that of the private table: a secret to try the question with.
        Private = new(new("The back room", "A hátsó szoba"), new(
            "For those who know the word. The doorman whispers it to you: backroom.",
            "Azoknak, akik tudják a jelszót. A portás a füledbe súgja: backroom."))
        { Stake = 2000, HouseFee = 200, Password = "backroom", LevelSeconds = 240, NormalTime = 8 },

        Points = new(new("Bonus cup", "Bónuszkupa"), new(
            "You pay with bonus points and win chips.",
            "Bónuszponttal nevezel, és zsetont nyersz."))
        { Stake = 100, InPoints = true, Guaranteed = 3000, Priority = 3 },

        Evening = new(new("Evening cup", "Esti kupa"), new(
            "The house’s regular tournament, every half hour on three tables. A third of the field is paid.",
            "A ház állandó versenye, félóránként három asztalon. A mezőny harmada nyereményt kap."))
        { Stake = 500, HouseFee = 50, Field = 18, Every = 30, Priority = 1 },

        Free = new(new("Garden party", "Kerti mulatság"), new(
            "Free for everybody, once an hour. The prizes are on the house.",
            "Mindenkinek ingyenes, óránként. A nyereményeket a ház állja."))
        { Guaranteed = 5000, Field = 12, Every = 60, Offset = 15, LevelSeconds = 90, Priority = 3 },

        Final = new(new("Grand final", "Nagydöntő"), new(
            "The largest prizes of the house, and chips enough to play for them in peace. A seat can also be won in Key to the final.",
            "A ház legnagyobb nyereményei, és elég zseton a nyugodt játékhoz. Helyet a Kulcs a döntőhöz versenyen is nyerhetsz."))
        { Stake = 5000, HouseFee = 500, Seats = 9, Field = 18, StartChips = 3000, LevelSeconds = 180, Every = 120, Offset = 45 },

        KeyHolders = new(new("Key holders’ cup", "VIP-kupa"), new(
            "For VIPs only. Registration opens an hour before the start.",
            "Csak VIP-tagoknak. A nevezés a kezdés előtt egy órával nyílik."))
        { Stake = 2000, Guaranteed = 40_000, Field = 12, ForVips = true, Every = 240, Offset = 50, Opens = 60, Priority = 4 },

        Satellite = new(new("Key to the final", "Kulcs a döntőhöz"), new(
            "Besides the chips, the winner takes a seat in the next Grand final and a pack of the house’s own cards.",
            "A győztes a zsetonok mellé helyet kap a következő Nagydöntőben, és megkapja a ház kártyacsomagját."))
        { Stake = 900, HouseFee = 100, Satellite = Final, SpecialPrize = Article.Find("cards"), Priority = 4 };

    /// <summary>
    /// A new plan has to be named here as well, or the desk never passes it to the programme. The
    /// list is put together at each read, when the plans above are already set; a static field
    /// placed before them would hold nulls.
    /// </summary>
    public static IReadOnlyList<TournamentPlan> All =>
        [Quick, Brisk, ThreeTables, Private, Points, Satellite, Evening, Free, Final, KeyHolders];
}
