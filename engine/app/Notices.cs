namespace engine.app;

/// <summary>Notices by name, for those who don't know each other: the game posts them, and its other builds and tools observe them.</summary>
public static class Notices
{
    private static Dictionary<string, Signal<Notice>> Names => App.Current.Part<NoticeBoard>().Names;

    public static void Observe(string name, Action<Notice> call)
    {
        if (!Names.TryGetValue(name, out var signal)) Names[name] = signal = new Signal<Notice>();
        signal.Add(call);
    }

    public static void Forget(string name, Action<Notice> call)
    {
        if (Names.TryGetValue(name, out var signal)) signal.Remove(call);
    }

    public static void Post(string name, object? sender = null, object? data = null)
    {
        if (Names.TryGetValue(name, out var signal)) signal.Invoke(new Notice(name, sender, data));
    }
}
