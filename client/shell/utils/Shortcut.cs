namespace client.shell.utils;

/// <summary>
/// A key of the keyboard with two names, and the actions that windows hang on it: the latest one runs.
/// </summary>
public sealed class Shortcut(Key keyCode, Key keyCodePair)
{
    private long invokedIn = -1;

    [Given] public Key KeyCode => keyCode;
    [Given] public Key KeyCodePair => keyCodePair;
    public List<ShortcutAction> Actions { get; } = [];

    /// <summary>The key belongs to an action in this frame, whether that has run yet or not.</summary>
    public bool IsTaken => Actions.Count > 0 || invokedIn == Clock.Frame;

    public void AddAction(Action action, bool removeAfterInvoke) =>
        Actions.Add(new(action, removeAfterInvoke));

    /// <summary>Adds the action unless one of that method, such as "Void OpenOrClose()", is there already.</summary>
    [Given]
    public void OverrideOrAddAction(string actionMethodName, Action action, bool removeAfterInvoke)
    {
        if (Find(actionMethodName) < 0) AddAction(action, removeAfterInvoke);
    }

    /// <summary>Lets the action run after the one of that method, or adds it.</summary>
    [Given]
    public void MergeOrAddAction(string actionMethodName, Action action, bool removeAfterInvoke)
    {
        if (Find(actionMethodName) < 0) AddAction(action, removeAfterInvoke);
        else MergeActionTo(actionMethodName, action);
    }

    /// <summary>Lets the action run after the one of that method, if there is one.</summary>
    public void MergeActionTo(string actionMethodName, Action newAction)
    {
        if (Find(actionMethodName) is >= 0 and var at)
            Actions[at] = Actions[at] with { Action = Actions[at].Action + newAction };
    }

    public void RemoveAction(Action removableAction)
    {
        if (Actions.FindIndex(entry => entry.Action == removableAction) is >= 0 and var at)
            Actions.RemoveAt(at);
    }

    public bool IsKeyCodeDown() => Keys.WentDown(keyCode) || Keys.WentDown(keyCodePair);

    public void InvokeAction()
    {
        if (Actions.Count == 0) return;
        invokedIn = Clock.Frame;
        var last = Actions[^1];
        last.Action();
        // It may have removed itself, or hung another one on the key.
        if (last.RemoveAfterInvoke) Actions.Remove(last);
    }

    public void CheckAndInvoke()
    {
        if (IsKeyCodeDown()) InvokeAction();
    }

    private int Find(string methodName) =>
        Actions.FindIndex(entry => entry.Action.Method.ToString() == methodName);
}
