namespace client.ui;

/// <summary>What the windows' frame and the screens before the lobby bring into the scenes.</summary>
public static class UiScene
{
    /// <summary>First of all: the windows register with the manager.</summary>
    public static readonly Func<IHasNode>[] Intro = [() => new WindowManager()];

    public static readonly Func<IHasNode>[] Menu =
    [
        () => new LoginWindow(),
    ];
}
