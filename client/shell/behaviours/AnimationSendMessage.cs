namespace client.shell.behaviours;

/// <summary>
/// Calls operations of other objects by their names when the object's animator enters or leaves a state.
/// </summary>
[Given]
public sealed class AnimationSendMessage : Component
{
    /// <summary>The state it watches.</summary>
    public string State = "";

    public Message[] StateEnterMessages = [], StateExitMessages = [];

    protected override void OnCreated()
    {
        if (Node.Get<Animator>() is not { } animator) return;
        animator.Entered.Add(state => Send(state, StateEnterMessages));
        animator.Left.Add(state => Send(state, StateExitMessages));
    }

    private void Send(string state, Message[] messages)
    {
        if (state != State) return;
        foreach (var message in messages)
            if ((message.Child ? Node.Find(message.Path) : Scenes.Find(message.Path)) is { } target)
                target.Call(message.FunctionName, message.Param);
            else Log.Error($"Invalid AnimationSendMessage target! Path: {message.Path}, function: {message.FunctionName}");
    }

    /// <summary>One call.</summary>
    /// <param name="Path">The object that is meant: below the animated one, or by
    /// its name in any scene.</param>
    /// <param name="Child">Whether it lies below the animated one.</param>
    public sealed record Message(string Path, string FunctionName, object? Param = null, bool Child = true);
}
