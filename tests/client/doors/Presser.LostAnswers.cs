using core.state;
using tests.client.doors.connection;

namespace tests.client.doors;

// Presses what asks the house for something, and has the connection break before the answer has come.
internal sealed partial class Presser
{
    // Each kind of request from each window; one control of many alike stands for all.
    private readonly HashSet<string> known = [];

    public void LoseAnswers(Door door)
    {
        visitor.Enter(door);
        // A question that is asked in several windows is reached by another way from here.
        ways.Clear();
        Discover(door, []);
        while (NextInSight(door) is { } name)
        {
            tried.Add(name);
            ways.TryAdd(name, []);
            if (Find(door, name) is not { } control || control.Get<Slider>() != null) continue;
            Rest();
            var before = new Standing();
            if (LostAnswer.Lose(visitor.Client, () => Press(control), requestToo: true, deed => IsNew(door, deed)) is { } request)
            {
                ReturnTwice(door, name, request, before);
                visitor.Enter(door);
            }
            else Discover(door, [.. ways[name], name]);
        }
    }

    // What goes to a game begins with its kind, as in "@slot_".
    private bool IsNew(Door door, string deed) =>
        known.Add($"{door.Window} {deed.Split('|', ' ')[0]} {deed.Split(" at ")[^1].Split('_', '-')[0]}");

    // First without the request, then without the answer.
    private void ReturnTwice(Door door, string name, string request, Standing before)
    {
        LostAnswer.Return(visitor.Client);
        Blame(LostAnswer.FaultsInBooks(visitor.Client));
        Rest();
        if (new Standing().Since(before).Any()) CompareWithAFreshStart();

        var isAskedAgain = false;
        if (Reach(door, name) is { } control
            && LostAnswer.FaultsOf(visitor.Client, control, Press, () => Find(door, name), out isAskedAgain) is { } faults) Blame(faults);
        // What has been chosen stays so, and can't be chosen again.
        else if (Deeds.AddsUp(request)) Blame(["can't be asked for again"]);
        if (!isAskedAgain) CompareWithAFreshStart();

        void Blame(IEnumerable<string> faults) => Faults.AddRange(faults.Select(fault => $"{door.Name}: {name}: {request}: {fault}"));

        void CompareWithAFreshStart()
        {
            // What belongs to a table is reached only through that.
            if (!visitor.IsInOurHouse || GameManager.open_games.Count > 0 && !Visitor.Windows.IsInGame) return;
            Rest();
            var changes = visitor.ChangesByAFreshStart();
            if (changes.Count > 0) Blame([$"a fresh start shows {string.Join("; ", changes.Take(3))}, {changes.Count} in all"]);
        }
    }

    // The pointer's and the keyboard's places are nobody's business here.
    private void Rest()
    {
        Focus.Set(null);
        App.Current.Input.Move(0, 0);
        visitor.Look(0.25);
    }
}
