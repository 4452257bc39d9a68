/*
 * A bare window that records its activations as "+" and deactivations as "-" with its ID. Several
 * windows can be given the same list, which then shows the order of events across them, and the
 * settable actions let a test step in at those moments.
 */
namespace tests.client.ui;

/// <summary>Writes down what the manager does with it.</summary>
internal sealed class NotedWindow(WindowID id, List<string> notes) : Window
{
    public Action? Activating { get; set; }

    /// <summary>Runs once.</summary>
    public Action? Deactivating { get; set; }

    /// <summary>Something is being decided in it.</summary>
    public bool IsAsking { get; set; }

    public override bool HoldsNotices => IsAsking;

    public int TimesOpened { get; private set; }

    public override void OnOpened() => TimesOpened++;

    public override void OnActivated()
    {
        base.OnActivated();
        notes.Add("+" + ID);
        Activating?.Invoke();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        notes.Add("-" + ID);
        // The action is cleared before it runs, so one that leads to another deactivation of this
        // window is not called again.
        var act = Deactivating;
        Deactivating = null;
        act?.Invoke();
    }

    protected override void Build() => ID = id;
}
