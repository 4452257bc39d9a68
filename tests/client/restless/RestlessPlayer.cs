using System.Diagnostics;
using client.games.multitable;
using tests.client.harness.elsewhere;
using tests.client.restless.presses;
using tests.client.restless.witness;

namespace tests.client.restless;

/// <summary>
/// A fuzz test of the whole game: somebody who clicks and types anything, while the connection breaks and the house
/// refuses or ignores requests. The seed decides every choice and when each answer arrives, so a fault that
/// was found once comes again. Every second seed has a casino of its own.
/// </summary>
public sealed class RestlessPlayer : IDisposable
{
    private const double SecondsBetweenLobbies = 240, SecondsToLobby = 120;

    private readonly Action<ProcessStartInfo> startProgram = OpenAddress.Start;
    private readonly HeadlessGame game;
    private readonly Random random;
    private readonly Watchdog dog;
    private readonly Hands hands;
    private readonly Errands errands;
    private readonly FaultInjection faults;
    private readonly Promises promises;
    private readonly Returns returns;
    private readonly RareStates rareStates;
    private readonly Stakes stakes;
    private readonly PressWatch presses;
    private readonly Evening evening;
    private readonly bool staysAtPoker, isFickle;

    // Where the house keeps its word, somebody else is there, too, and all that the game says can be held against the house's books.
    private readonly Company[] company = [];
    private readonly Witness? witness;
    private readonly LoginWatch? login;
    private double inLobbyAt;

    /// <param name="trail">Told, line by line, what the player does and what game and house log.</param>
    /// <param name="staysAtPoker">The player is mostly at a poker table, on a bad line.</param>
    public RestlessPlayer(int seed, Action<string>? trail = null, bool staysAtPoker = false)
    {
        this.staysAtPoker = staysAtPoker;
        var casino = seed % 2 == 0 ? SecondCasino.Of(seed) : null;
        isFickle = seed % 4 > 1;
        game = new HeadlessGame(bots: 70, hasTracker: true, seed: seed, casino: casino);
        dog = new Watchdog(game);
        // No browser or file manager opens.
        OpenAddress.Start = _ => dog.OpenedOutside++;
        game.Start();
        game.LogIn();
        WindowManager.Instance.HideMessages();
        game.Until(() => Errands.IsInLobby && MultiTable.Instance.AreGamesReady());
        // The real window does this a few seconds after the start, and from then on.
        SpareMemory.Trim();
        Sight.Manager.OnAfterWindowChange += (_, to) => Visited.Add(to.ID);
        random = new Random(seed);
        dog.Noted += trail;
        if (casino != null) dog.Note($"at a casino with {casino}");
        hands = new Hands(game.Wire!, dog, random);
        errands = new Errands(dog, hands, random);
        faults = new FaultInjection(game, game.Wire!, dog, random, isFickle);
        dog.Passed += faults.GoOn;
        promises = new Promises(game, dog, hands, errands, faults, random);
        returns = new Returns(dog, hands, errands, faults, random);
        rareStates = new RareStates(dog, hands, errands, faults, random);
        stakes = new Stakes(dog, hands);
        presses = new PressWatch(game, dog, hands, stakes, isReliable: !isFickle);
        evening = new Evening(dog, hands, errands, faults, random);
        if (isFickle) return;
        company = [.. Company.Names.Select(name => new Company(game, dog, random, name))];
        foreach (var other in company) dog.Passed += other.Look;
        login = new LoginWatch(dog, game.Wire!);
        witness = new Witness(game, dog, stakes, isOurs: casino == null);
    }

    /// <summary>What went wrong, each with the last things that happened before it.</summary>
    public IReadOnlyList<string> Faults => dog.Faults;

    /// <summary>A fault has put an end to the playing.</summary>
    public bool IsStuck { get; private set; }

    public HashSet<WindowID> Visited { get; } = [];

    public int Clicks => hands.Clicks;

    /// <summary>How often each kind of claim was found true at rest.</summary>
    public IReadOnlyDictionary<string, int> Confirmed => witness?.Confirmed ?? [];

    /// <summary>The most games that were open at once.</summary>
    public int MostGames { get; private set; }

    /// <summary>Plays for so much game time, and ends in the lobby.</summary>
    public void Play(TimeSpan time)
    {
        var until = dog.Now + time.TotalSeconds;
        try
        {
            while (dog.Now < until && !IsStuck)
            {
                Act();
                if (dog.Now - inLobbyAt > SecondsBetweenLobbies) ReachLobby();
            }
            ReachLobby();
        }
        catch (Exception error)
        {
            dog.Note("a frame fails");
            dog.Fault(error.ToString());
            IsStuck = true;
        }
    }

    /// <summary>
    /// The bytes that game and house hold once the player has left all games: of the
    /// whole process, and of its objects.
    /// </summary>
    public (long Process, long Objects) MemoryAtRest()
    {
        presses.LeaveAll();
        MultiTable.Instance.CloseAll();
        dog.Pass(Watchdog.Patience);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        SpareMemory.Return();
        return (Environment.WorkingSet, GC.GetTotalMemory(forceFullCollection: true));
    }

    public void Dispose()
    {
        stakes.Dispose();
        presses.Dispose();
        witness?.Dispose();
        login?.Dispose();
        foreach (var other in company) other.Dispose();
        game.Dispose();
        OpenAddress.Start = startProgram;
    }

    private void Act()
    {
        if (Sight.Current == WindowID.Login && random.Next(3) == 0) errands.LogIn();
        random.DoOne(
            (600, () => hands.UseAny(Sight.Controls())),
            (40, hands.ClickAnywhere),
            (15, hands.DragAnywhere),
            (30, hands.Scroll),
            (60, hands.PressAnyKey),
            (10, hands.TypeAnything),
            (70, faults.Strike),
            (20, errands.Linger),
            (15, () => errands.OpenGame()),
            (4, errands.OpenFiveGames),
            (4, errands.SwitchLanguage),
            (2, errands.LogOut),
            (20, promises.ClickTwice),
            (isFickle ? 0 : 60, promises.PressOnce),
            (4, promises.LoseConnection),
            (6, promises.LoseAnswer),
            (isFickle ? 10 : 0, promises.AnswerLate),
            (10, promises.PlayPoker),
            (10, returns.Press),
            (staysAtPoker ? 1000 : 5, () => evening.Play(random.Next(30, 240))),
            (12, Read),
            (2, rareStates.RunShort),
            (2, rareStates.PlayTournament),
            (2, rareStates.LeaveAPlace),
            (3, rareStates.OutstayARun),
            (company.Length * 20, () => random.Pick(company).Act()),
            (3, () => Idle(random.Next(5, 70), () => true)));
        dog.Pass(random.Pick([0.02, 0.05, 0.1, 0.25, 0.5, 1]));
        MostGames = Math.Max(MostGames, MultiTable.Instance.EntryCount);
        promises.Look();
        if (random.Next(4) == 0) promises.TypeUnderTheSign();
        // Who always clicks on would never learn whether a wait ends by itself.
        if (IsKeptWaiting() && random.Next(4) == 0) Idle(Watchdog.Patience + 5, IsKeptWaiting);
    }

    // The line holds, and the player only looks.
    private void Read()
    {
        faults.Rest();
        Idle(15, () => true);
    }

    private bool IsKeptWaiting() => Stalls.InSight().Any() || Stalls.BehindTheScreen(game).Any();

    private void Idle(double seconds, Func<bool> goesOn)
    {
        dog.Note("wait");
        for (var until = dog.Now + seconds; dog.Now < until && goesOn();) dog.Pass(1);
    }

    private void ReachLobby()
    {
        if (IsStuck) return;
        faults.Rest();
        IsStuck = !errands.GoToLobby(SecondsToLobby);
        dog.Look();
        if (IsStuck) dog.Fault("The lobby can't be reached. To be clicked: " + string.Join(", ", Sight.Controls().Select(Sight.Describe)));
        inLobbyAt = dog.Now;
    }
}
