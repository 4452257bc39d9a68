using core.models.players;

namespace tests.client.restless.witness;

/// <summary>
/// Compares what the game says with what the house knows. What stands on the screen has to be true once both have come to rest. What is
/// told once, as a notice or in a box, must have happened.
/// </summary>
internal sealed class Witness : IDisposable
{
    // In seconds: longer than any count, flight or answer takes on a line that holds.
    private const double Rest = 6;

    private readonly HeadlessGame game;
    private readonly Watchdog dog;
    private readonly bool isOurs;
    private readonly Diary diary;
    private readonly Tidings tidings;
    private readonly TypedTexts typed;
    private Dictionary<Claim, double> untrueSince = [];
    private double lookedAt;

    /// <param name="isOurs">Our house repeats its news until they were heard, and tells when there will be free chips again.</param>
    public Witness(HeadlessGame game, Watchdog dog, bool isOurs)
    {
        (this.game, this.dog, this.isOurs) = (game, dog, isOurs);
        diary = new Diary(game, dog);
        tidings = new Tidings(game, dog, diary);
        typed = new TypedTexts(dog);
        typed.Sent += tidings.Hear;
        dog.Passed += Look;
    }

    /// <summary>How often each kind of claim was true.</summary>
    public Dictionary<string, int> Confirmed { get; } = [];

    private bool IsCalm => LoginController.IsLoggedIn && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle
        && game.Wire is { IsDead: false, LosesAnswers: false, IsJammed: false, HoldsRequests: false, Lag: { Ticks: 0 } };

    public void Dispose()
    {
        dog.Passed -= Look;
        tidings.Dispose();
        typed.Dispose();
    }

    private void Look()
    {
        tidings.Look();
        typed.Look();
        if (dog.Now - lookedAt < 0.5) return;
        lookedAt = dog.Now;
        if (!IsCalm)
        {
            untrueSince.Clear();
            return;
        }
        var id = Player.self.id!;
        var claims = game.House.Ask(casino => casino.Accounts.ById(id) is { } me ? Claims.Of(casino, me).Concat(diary.Claims(me)).ToList() : []);
        if (!isOurs) claims.RemoveAll(claim => claim.Place is Claims.NextFreeChips || claim.Place.StartsWith(Diary.Talk));
        foreach (var claim in claims.Where(claim => claim.Said == claim.True))
            Confirmed[claim.Kind] = Confirmed.GetValueOrDefault(claim.Kind) + 1;
        untrueSince = claims.Where(claim => claim.Said != claim.True).Distinct().ToDictionary(claim => claim,
            claim => untrueSince.GetValueOrDefault(claim, dog.Now));
        foreach (var (claim, since) in untrueSince)
            if (dog.Now - since >= Rest) dog.Fault($"Untrue: {claim.Place} says '{claim.Said}', and the house knows '{claim.True}'");
    }
}

/// <summary>Something that can be read on the screen, and what should be read there.</summary>
internal readonly record struct Claim(string Place, string Said, string True)
{
    public Claim(string place, bool said, bool isTrue) : this(place, said ? "yes" : "no", isTrue ? "yes" : "no") { }

    public Claim(string place, int said, int isTrue) : this(place, $"{said}", $"{isTrue}") { }

    /// <summary>The place without the names in it.</summary>
    public string Kind => Place[..(Place.IndexOf(" of ") is > 0 and var end ? end : Place.Length)] + (Place.Contains(',')
        ? Place[Place.LastIndexOf(',')..] : "");
}
