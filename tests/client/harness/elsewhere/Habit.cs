using house.net;

namespace tests.client.harness.elsewhere;

/// <summary>Something that a casino may do in another way than our house, and that a game must bear. Each guest has habits of their own to remember things in.</summary>
internal abstract class Habit
{
    /// <summary>What a guest is told in place of all that the house says at once.</summary>
    public virtual IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together) => together.SelectMany(said => Tell(guest, said));

    /// <summary>The same for each message by itself.</summary>
    protected virtual IEnumerable<Said> Tell(Guest guest, Said said) => [said];

    /// <summary>The guest has been told this, after all habits have had their say.</summary>
    public virtual void HasTold(Guest guest, Said said)
    {
    }

    /// <summary>The answer to a request that the house needn't hear of.</summary>
    public virtual Said? Answer(Guest guest, Said request) => null;
}
