using engine.store;

namespace app;

/// <summary>
/// What happens in the game, line by line, in "game.log" beside the player's settings. Only one game can write it, and so only
/// one runs: two would overwrite each other's settings and the chips of the same accounts.
/// </summary>
public sealed class GameLog : IDisposable
{
    private readonly StreamWriter lines;

    private GameLog(FileStream file)
    {
        lines = new StreamWriter(file) { AutoFlush = true };
        Log.Output = lines.WriteLine;
    }

    /// <summary>Opens the log; null while another game has it.</summary>
    public static GameLog? Begin(string application) =>
        Files.FolderOf(application).Claim("game.log") is { } file ? new GameLog(file) : null;

    public void Dispose()
    {
        Log.Output = Console.Error.WriteLine;
        lines.Dispose();
    }
}
