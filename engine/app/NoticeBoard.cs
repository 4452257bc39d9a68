namespace engine.app;

/// <summary>Who waits for which notice in one app.</summary>
internal sealed class NoticeBoard
{
    public Dictionary<string, Signal<Notice>> Names { get; } = [];
}
