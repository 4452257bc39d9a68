namespace client.shell.behaviours;

/// <summary>Calls operations of other objects by their names when the object's animator enters or leaves a state.</summary>
public sealed class AnimationSendMessage : Component
{
    /// <summary>The state it watches.</summary>
    public string State = "";

    public StateMessage[] StateEnterMessages = [], StateExitMessages = [];

    protected override void OnCreated()
    {
        if (Node.Get<Animator>() is not { } animator) return;
        animator.Entered.Add(state => Send(state, StateEnterMessages));
        animator.Left.Add(state => Send(state, StateExitMessages));
    }

    private void Send(string state, StateMessage[] messages)
    {
        if (state != State) return;
        foreach (var message in messages)
            if ((message.Child ? Node.Find(message.Path) : Scenes.Find(message.Path)) is { } target) target.Call(message.FunctionName, message.Param);
            else Log.Error($"Invalid AnimationSendMessage target! Path: {message.Path}, function: {message.FunctionName}");
    }
}
