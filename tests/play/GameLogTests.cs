using app;

namespace tests.play;

public sealed class GameLogTests : IDisposable
{
    private readonly DataFolder folder = new(Directory.CreateTempSubdirectory("log").FullName);

    public void Dispose() => Directory.Delete(folder.Root, recursive: true);

    [Fact]
    public void The_run_before_is_kept_and_a_second_game_is_turned_away()
    {
        using (new GameLog(folder, "Game")) Log.Plain("first run");
        using (new GameLog(folder, "Game"))
        {
            new HouseLogWriter().WriteLine("second run");
            Assert.Equal("Game is open already.", Assert.Throws<StartException>(() => new GameLog(folder, "Game")).Message);
        }

        Assert.Equal(("first run\n", "House: second run\n"), (folder.ReadText("game.previous.log"), folder.ReadText("game.log")));
    }

    [Fact]
    public async Task A_game_that_is_just_closing_keeps_nobody_out()
    {
        var first = new GameLog(folder, "Game");
        var closing = Task.Delay(300).ContinueWith(_ => first.Dispose(), TaskScheduler.Default);
        using (new GameLog(folder, "Game")) await closing;
    }

    [Fact]
    public void A_night_s_log_does_not_fill_the_disk()
    {
        using (new GameLog(folder, "Game"))
        {
            for (var i = 0; i < 15_000; i++) Log.Plain(new string('x', 999));
            Log.Plain("morning");
        }

        Assert.EndsWith("morning\n", folder.ReadText("game.log"));
        Assert.InRange(Directory.GetFiles(folder.Root).Sum(file => new FileInfo(file).Length), 4_000_000, 8_002_000);
    }

    [Fact]
    public void A_folder_that_can_t_be_written_to_is_named()
    {
        Directory.CreateDirectory(folder.PathOf("game.lock"));
        Assert.Contains($"can't write to its folder {folder.Root}", Assert.Throws<StartException>(() => new GameLog(folder, "Game")).Message);
    }
}
