namespace engine.motion;

/// <summary>The states of an <see cref="Animator"/> and the rules between them. Many animators may share one.</summary>
public sealed class StateMachine
{
    private readonly Dictionary<string, Clip?> states = [];
    private readonly List<Change> rules = [];

    /// <summary>The state in which it begins: the first one given.</summary>
    public string First { get; private set; } = "";

    /// <summary>Adds a state, with the clip that plays in it.</summary>
    public StateMachine State(string name, Clip? clip = null)
    {
        if (states.Count == 0)
            First = name;
        states.Add(name, clip);
        return this;
    }

    /// <summary>Leads from one state to another as soon as all conditions hold. Earlier rules go first.</summary>
    public StateMachine Rule(string from, string to, params ReadOnlySpan<When> conditions) =>
        Add(from, to, conditions);

    /// <summary>Leads to a state from every other one; with a trigger also from itself, to begin anew.</summary>
    public StateMachine RuleFromAny(string to, params ReadOnlySpan<When> conditions) =>
        Add(null, to, conditions);

    internal Clip? ClipOf(string state) => states.TryGetValue(state, out var clip) ? clip
        : throw new ArgumentException($"There is no state '{state}'; there are: {string.Join(", ", states.Keys)}");

    /// <summary>The state to go to now, or none. The triggers of the rule that leads there are used up.</summary>
    internal string? Next(string state, bool ended, Dictionary<string, int> values)
    {
        foreach (var rule in rules)
        {
            if (!rule.Starts(state) || !rule.Holds(ended, values))
                continue;
            foreach (var condition in rule.Conditions)
                if (condition.Is == When.Kind.Trigger)
                    values.Remove(condition.Name);
            return rule.To;
        }
        return null;
    }

    private StateMachine Add(string? from, string to, ReadOnlySpan<When> conditions)
    {
        if (from is not null)
            ClipOf(from);
        ClipOf(to);
        rules.Add(new Change(from, to, conditions.ToArray()));
        return this;
    }

    private sealed record Change(string? From, string To, When[] Conditions)
    {
        private readonly bool triggered = Array.Exists(Conditions, condition => condition.Is == When.Kind.Trigger);

        public bool Starts(string state) => From is null ? triggered || To != state : From == state;

        public bool Holds(bool ended, Dictionary<string, int> values)
        {
            foreach (var condition in Conditions)
                if (condition.Is == When.Kind.Ended ? !ended : values.GetValueOrDefault(condition.Name) != condition.Value)
                    return false;
            return true;
        }
    }
}
