/*
 * Presses controls while the line holds back what they ask for. SlowLine.Hold gives the held
 * request, or null if the press asked nothing new, and then Discover looks for further controls
 * behind it. A held request is judged twice, first by clicking again, then by leaving and coming
 * back, before the door is entered afresh.
 */
using client.games.multitable;
using tests.client.doors.connection;

namespace tests.client.doors;

// Presses what asks the house for something, over a slow line, and grows impatient.
internal sealed partial class Presser
{
    // Seconds between two clicks of somebody who has given the first one up.
    private const double Impatience = 4.5;

    public void PressOverASlowLine(Door door)
    {
        visitor.Enter(door);
        Discover(door, []);
        // Controls in sight come first, then those known only by the clicks that lead to them,
        // which Reach follows.
        while ((NextInSight(door) ?? ways.Keys.FirstOrDefault(name => !tried.Contains(name) && !ComesAndGoes(name))) is { } name)
        {
            tried.Add(name);
            ways.TryAdd(name, []);
            if (Reach(door, name) is not { } control || control.Get<Slider>() != null) continue;
            if (SlowLine.Hold(visitor.Client, () => Press(control), deed => IsNew(door, deed)) is not { } deed)
            {
                Discover(door, [.. ways[name], name]);
                continue;
            }
            Blame(SlowLine.FaultsOf(visitor.Client, control, deed, Impatience));
            // This has to come last, as it releases the line.
            Blame(AfterComingBack(door, name, deed));
            visitor.Enter(door);

            void Blame(IEnumerable<string> faults) => Faults.AddRange(faults.Select(fault => $"{door.Name}: {name}: {deed}: {fault}"));
        }
    }

    // It is still on its way.
    private List<string> AfterComingBack(Door door, string name, string deed)
    {
        var faults = new List<string>();
        Visitor.Windows.ShowWindow(WindowID.GameChooser);
        visitor.Look(0.5);
        if (MultiTable.Instance.EntryCount > 0) MultiTable.Instance.ActivateFirstGame();
        else Visitor.Windows.ShowWindow(door.Window);
        visitor.Look(0.5);
        // A control that is gone can't ask again, which is no fault.
        if (Find(door, name) is { } control && SlowLine.AskedBy(visitor.Client, () => Press(control)).Contains(deed))
            faults.Add("whoever leaves and comes back can ask for it again");
        // Released only after the second press, which must happen while the first request is still
        // under way.
        SlowLine.Release(visitor.Client);
        visitor.Look(1);
        return [.. faults, .. LostAnswer.FaultsInBooks(visitor.Client)];
    }
}
