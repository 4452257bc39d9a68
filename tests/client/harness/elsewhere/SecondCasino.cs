using house.accounts;
using house.net;
using tests.client.harness.elsewhere.habits;

namespace tests.client.harness.elsewhere;

/// <summary>
/// Makes another casino of the house. What it says has the same meaning, in words that any casino may use, so a game that leans on our
/// house's own ways fails here. Every habit can be had by itself, and a seed chooses some.
/// </summary>
/// <example><c>new HeadlessGame(casino: new SecondCasino(typeof(ZeroForNo)))</c></example>
internal sealed class SecondCasino(params IReadOnlyList<Type> habits) : IInterpreter
{
    private readonly Dictionary<Account, Habit[]> habitsOf = [];
    private readonly HashSet<int> heardNews = [];

    /// <summary>All habits there are.</summary>
    public static IReadOnlyList<Type> Habits { get; } =
        [.. typeof(Habit).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Habit))).OrderBy(type => type.Name, StringComparer.Ordinal)];

    /// <summary>
    /// Where every test plays that chooses no casino: at our house, unless the variable CASINO names habits or a seed. CASINO=ZeroForNo,AllBets
    /// </summary>
    public static SecondCasino? Chosen => Environment.GetEnvironmentVariable("CASINO") switch
    {
        null or "" => null,
        var seed when int.TryParse(seed, out var number) => Of(number),
        var names => With(names.Split(',')),
    };

    /// <summary>The habits by their names.</summary>
    public static SecondCasino With(params IEnumerable<string> names) => new([.. names.Select(name => Habits.First(habit => habit.Name == name))]);

    public static SecondCasino Of(int seed)
    {
        var random = new Random(seed);
        return new([.. Habits.Where(_ => random.Next(2) == 0)]);
    }

    public override string ToString() => string.Join(", ", habits.Select(habit => habit.Name));

    public bool Answers(Guest guest, string request)
    {
        if (!guest.IsLoggedIn) return false;
        var asked = Said.Read(request);
        if (For(guest).Select(habit => habit.Answer(guest, asked)).FirstOrDefault(answer => answer != null) is not { } answer) return false;
        guest.Send(answer.Write());
        return true;
    }

    public IEnumerable<IReadOnlyList<string>> Tell(Guest guest, IReadOnlyList<string> texts)
    {
        if (!guest.IsLoggedIn) return [texts];
        IReadOnlyList<Said> all = [.. WithoutNumbers([.. texts.Select(Said.Read)])];
        foreach (var habit in For(guest)) all = [.. habit.Tell(guest, all)];
        foreach (var said in all)
            foreach (var habit in For(guest)) habit.HasTold(guest, said);
        var told = all.Select(said => said.Write()).ToArray();
        return habits.Contains(typeof(EachByItself)) ? told.Select(text => (string[])[text]) : [told];
    }

    private Habit[] For(Guest guest)
    {
        if (!habitsOf.TryGetValue(guest.Account, out var own))
            habitsOf[guest.Account] = own = [.. habits.Select(habit => (Habit)Activator.CreateInstance(habit)!)];
        return own;
    }

    // Only our house numbers its news, and tells whoever has come in what has been missed.
    private IEnumerable<Said> WithoutNumbers(IReadOnlyList<Said> all)
    {
        var isMissed = all.Any(said => said.Is("LIST_ACTIVE_GAMES_ACK"));
        foreach (var said in all)
            if (!said.Is("NEWS")) yield return said;
            else if (heardNews.Add(said.Members!.Integer("number", 0)) && !isMissed) yield return Said.Read(said.Members.Text("text")!);
    }
}
