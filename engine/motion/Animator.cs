namespace engine.motion;

/// <summary>
/// Plays the clip of its state, and changes the state by rules. Hiding its object puts it back to the start;
/// what is set while hidden counts when it is shown. Switching the component off only freezes it.
/// </summary>
public sealed class Animator : Component, IMoves
{
    private static readonly Clip none = new("");

    private readonly Dictionary<string, int> values = [];
    private StateMachine machine;
    private readonly Dictionary<string, ClipRun> runs = [];
    private ClipRun? run;
    private string? wanted;

    public Animator() : this(new StateMachine().State("")) { }

    public Animator(StateMachine machine) => this.machine = machine;

    /// <summary>A new one begins in its first state.</summary>
    public StateMachine Machine
    {
        get => machine;
        set
        {
            machine = value;
            Rest();
            runs.Clear();
            if (IsLive)
                Enter(machine.First);
        }
    }

    /// <summary>The current state; empty while hidden.</summary>
    public string State { get; private set; } = "";

    /// <summary>These tell which state was entered or left.</summary>
    public Signal<string> Entered { get; } = new();
    public Signal<string> Left { get; } = new();

    public void Set(string flag, bool on) => Set(flag, on ? 1 : 0);
    public void Set(string integer, int value) => values[integer] = value;
    public int Get(string integer) => values.GetValueOrDefault(integer);

    /// <summary>Sets a trigger. It stays set until a rule uses it.</summary>
    public void Trigger(string name) => Set(name, 1);

    /// <summary>Takes a trigger back.</summary>
    public void Reset(string trigger) => values.Remove(trigger);

    /// <summary>Goes to a state, and begins it anew when it is the current one.</summary>
    public void Play(string state)
    {
        machine.ClipOf(state); // a wrong name fails here, not when it is shown
        if (Node.ActiveInScene && State.Length > 0)
            Enter(state);
        else
            wanted = state;
    }

    protected override void OnEnabled()
    {
        if (run is null)
            Enter(wanted ?? machine.First);
        else
            run.Rest();
    }

    protected override void OnDisabled()
    {
        if (Node.ActiveInScene)
            return;
        Rest();
        values.Clear();
    }

    void IMoves.Move()
    {
        run?.Advance();
        if (run is { } now && machine.Next(State, now.HasEnded, values) is { } next)
            Enter(next);
    }

    private void Enter(string state)
    {
        wanted = null;
        run?.Stop();
        if (State.Length > 0)
            Left.Invoke(State);
        State = state;
        if (!runs.TryGetValue(state, out var next))
            runs[state] = next = new ClipRun(machine.ClipOf(state) ?? none, Node);
        run = next;
        run.Begin();
        Entered.Invoke(state);
    }

    private void Rest()
    {
        run?.Stop();
        run = null;
        State = "";
    }
}
