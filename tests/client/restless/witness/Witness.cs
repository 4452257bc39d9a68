using core.models.players;
using tests.client.restless.presses;
using tests.client.restless.witness.claims;
using tests.client.restless.witness.told;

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
    private readonly HouseBooks books;
    private readonly GameNotices notices;
    private readonly TypedTexts typed;
    private readonly Action[] looks;
    private Dictionary<Claim, double> untrueSince = [];
    private double lookedAt;

    /// <param name="isOurs">Our house repeats its news until they were heard, and tells when there will be free chips again.</param>
    public Witness(HeadlessGame game, Watchdog dog, Stakes stakes, bool isOurs)
    {
        (this.game, this.dog, this.isOurs) = (game, dog, isOurs);
        books = new HouseBooks(game, dog);
        stakes.Asked += books.Note;
        notices = new GameNotices(dog, books);
        typed = new TypedTexts(dog);
        looks = [notices.Look, new Results(dog, books, isOurs).Look, new TableLogs(dog, books).Look, new LobbyNews(dog, books).Look,
            new Boxes(dog, books).Look, typed.Look];
        dog.Passed += Look;
    }

    /// <summary>How often each kind of claim was true.</summary>
    public Dictionary<string, int> Confirmed { get; } = [];

    public void Dispose()
    {
        dog.Passed -= Look;
        notices.Dispose();
        typed.Dispose();
    }

    private void Look()
    {
        foreach (var look in looks) look();
        if (dog.Now - lookedAt < 0.5) return;
        lookedAt = dog.Now;
        if (!dog.IsCalm)
        {
            untrueSince.Clear();
            return;
        }
        var claims = books.Ask(known => Claims.All(known).ToList()) ?? [];
        if (!isOurs) claims.RemoveAll(claim => claim.Place is HeaderClaims.NextFreeChips || claim.Place.StartsWith(PeopleClaims.Talk));
        foreach (var claim in claims.Where(claim => claim.Said == claim.True)) Confirmed[claim.Kind] = Confirmed.GetValueOrDefault(claim.Kind) + 1;
        untrueSince = claims.Where(claim => claim.Said != claim.True).Distinct()
            .ToDictionary(claim => claim, claim => untrueSince.GetValueOrDefault(claim, dog.Now));
        foreach (var (claim, since) in untrueSince)
            if (dog.Now - since >= Rest) dog.Fault($"Untrue: {claim.Place} says '{claim.Said}', and the house knows '{claim.True}'");
    }
}
