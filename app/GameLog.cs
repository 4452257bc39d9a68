using System.Text;

namespace app;

/// <summary>
/// What happens in the game, line by line, in "game.log" beside the player's settings; the run before stays
/// in "game.previous.log". A log that has grown too long goes there as well, and begins anew. Only one game
/// can have the folder, and so only one runs: two would overwrite each other's settings and the same
/// accounts.
/// </summary>
public sealed class GameLog : IDisposable
{
    private const string Name = "game.log", PreviousName = "game.previous.log", LockName = "game.lock";

    private const int Longest = 4_000_000;

    // In milliseconds: a game that was closed a moment ago is still putting its things away.
    private const int Patience = 3000;

    private readonly DataFolder folder;
    private readonly Action<string> before = Log.Output;
    private readonly FileStream? claim;
    private FileStream? file;

    /// <exception cref="StartException">Another game has the folder, or nothing may
    /// be written there.</exception>
    public GameLog(DataFolder folder, string application)
    {
        this.folder = folder;
        try
        {
            claim = Claim() ?? throw new StartException($"{application} is open already.");
            Begin();
        }
        catch (IOException e) when (DataFolder.IsDiskFull(e))
        {
            // One can play without a log.
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            claim?.Dispose();
            throw new StartException($"{application} can't write to its folder {folder.Root}: {e.Message}");
        }
        Log.Output = Write;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        Log.Output = before;
        file?.Dispose();
        claim?.Dispose();
    }

    private FileStream? Claim()
    {
        var end = Environment.TickCount64 + Patience;
        while (true)
        {
            if (folder.Claim(LockName) is { } mine) return mine;
            if (Environment.TickCount64 > end) return null;
            Thread.Sleep(50);
        }
    }

    // The runtime calls this before it unwinds anything, and the process ends right after.
    private static void OnCrash(object sender, UnhandledExceptionEventArgs crash)
    {
        Log.Error($"The game has crashed: {crash.ExceptionObject}");
        Log.Output = _ => { };
    }

    private void Begin()
    {
        file?.Dispose();
        file = null;
        if (folder.Has(Name)) File.Move(folder.PathOf(Name), folder.PathOf(PreviousName), overwrite: true);
        file = folder.Begin(Name);
    }

    private void Write(string line)
    {
        try
        {
            if (file?.Position > Longest) Begin();
            file?.Write(Encoding.UTF8.GetBytes(line + "\n"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The line is dropped: the game matters more than its log.
        }
    }
}
