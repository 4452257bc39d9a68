namespace house.bots;

/// <summary>The bots of the house: who they are. What they do is each game's own matter.</summary>
public sealed class Regulars(Casino casino)
{
    private const int HandsADay = 300;

    // By the language they speak. None has a plain first name: a person who comes
    // with it would find it taken.
    private static readonly string[] English =
    [
        "Wren", "Old Pilot", "Mistral", "Cobalt", "Tamarind", "Pebble", "Otter", "Saffron", "Captain Fern", "Quill",
        "Lantern", "Bramble", "Nutmeg", "Mrs Finch", "Domino", "Badger", "Half Moon", "Kestrel", "Teaspoon", "Aunt Clementine",
        "Inkwell", "Sorrel", "Sixpence", "Hazelnut", "Velvet", "Thimble", "Rook", "Barley", "Cinder", "Magpie",
        "Tinker", "Plum", "Lady Juno", "Thistle", "Figaro",
    ];

    private static readonly string[] Hungarian =
    [
        "Bodza", "Harkály", "Moha", "Szarka", "Kökény", "Rigó", "Galagonya", "Hiúz", "Fecske", "Sün Samu",
        "Cinege", "Pitypang", "Zsálya", "Vadkacsa", "Győző bácsi", "Mogyoró", "Bagoly", "Ilka néni", "Kakukk", "Nyest",
        "Béla bátyám", "Csuka", "Árvalány", "Kormorán", "Pipitér", "Fülemüle", "Vadrózsa", "Sárika néni", "Mókus", "Kavics",
        "Gesztenye", "Bogáncs", "Holdfény", "Pipacska", "Vándor",
    ];

    private readonly Dictionary<Account, Temper> tempers = [];

    public IReadOnlyCollection<Account> All => tempers.Keys;

    public static bool SpeaksHungarian(Account bot) => Hungarian.Contains(bot.Name);

    public Temper TemperOf(Account bot) => tempers[bot];

    internal void Invite(int count)
    {
        foreach (var name in English.Zip(Hungarian, (one, other) => new[] { one, other }).SelectMany(pair => pair).Take(count))
        {
            // A name that a person has taken is left to that person.
            if (casino.Accounts.Find(name) != null) continue;
            // Who they are goes by the name alone, so that they are the same people in every run.
            var random = new RandomSource(0).For(name);
            var days = random.Next(20, 2000);
            var bot = casino.Accounts.Add(new Account
            {
                Id = Identifiers.Bot(name),
                Name = name,
                IsBot = true,
                Arrived = casino.Now,
                Registered = casino.Now.AddDays(-days),
            });
            // Some are rich and most are not, as in any casino: from a hundred thousand to five million.
            casino.Ledger.Give(bot, Math.Round((decimal)(10_000 * Math.Pow(50, random.NextDouble()))) * 10, Reason.Opening);
            casino.Ledger.GivePoints(bot, random.Next(20_000), Reason.Opening);
            casino.Ledger.GiveVipDays(bot, random.Next(3) == 0 ? 365 : 0, Reason.Opening);
            var temper = tempers[bot] = new Temper(random.NextDouble(), random.NextDouble());
            // They have been here every evening, and whoever plays more hands takes
            // more pots: from one in ten to three.
            bot.HandsPlayed = days * HandsADay;
            bot.HandsWon = (int)(bot.HandsPlayed * (0.1 + 0.2 * temper.Loose));
            RegularsPast.Invent(bot, temper, random);
        }
    }
}
