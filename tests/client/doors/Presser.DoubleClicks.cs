/*
 * Clicks each untried control behind a door twice, and gathers in Faults what DoubleClick finds
 * wrong.
 */
namespace tests.client.doors;

// Clicks everything twice.
internal sealed partial class Presser
{
    /// <summary>
    /// Names stay for as long as the Presser does, so one tried behind an earlier door is not tried
    /// again.
    /// </summary>
    private readonly HashSet<string> tried = [];

    /// <param name="isAnswered">Between the two clicks the house answers.</param>
    public void ClickAllTwice(Door door, bool isAnswered)
    {
        visitor.Enter(door);
        while (NextInSight(door) is { } name)
        {
            // Noted before anything can skip it, or the loop would pick the same name forever.
            tried.Add(name);
            if (Find(door, name) is not { } control || control.Get<Slider>() != null) continue;
            Faults.AddRange(DoubleClick.FaultsOf(visitor.Client, control, isAnswered).Select(fault => $"{door.Name}: {name}: {fault}"));
            visitor.Look(0.5);
        }
    }

    private string? NextInSight(Door door)
    {
        if (First() is { } name) return name;
        // The last click may have led elsewhere.
        visitor.Enter(door);
        return First();

        string? First() => Controls(door).Keys.FirstOrDefault(name => !tried.Contains(name) && !ComesAndGoes(name));
    }
}
