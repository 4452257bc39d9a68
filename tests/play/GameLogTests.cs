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
    public void A_folder_that_can_t_be_written_to_is_named()
    {
        Directory.CreateDirectory(folder.PathOf("game.lock"));
        Assert.Contains($"can't write to its folder {folder.Root}", Assert.Throws<StartException>(() => new GameLog(folder, "Game")).Message);
    }
}
