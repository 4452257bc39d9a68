using bench.game;

/// <summary>
/// The runtime calls this, by its name and in no namespace, before the game's own first line. So the bench
/// measures the very program that players start, and that needs to know nothing of it.
/// </summary>
internal static class StartupHook
{
    public static void Initialize() => new Thread(Visitor.Enter) { IsBackground = true }.Start();
}
