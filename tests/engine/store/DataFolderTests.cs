/*
 * Checks that a file claimed from a DataFolder can't be claimed again until it is closed, and that
 * the next claim starts empty.
 */
namespace tests.engine.store;

public class DataFolderTests
{
    [Fact]
    public void A_claimed_file_is_nobody_elses_until_it_is_closed()
    {
        var place = Directory.CreateTempSubdirectory("store").FullName;
        // The folder "new" doesn't exist yet; claiming must work all the same.
        var folder = new DataFolder(Path.Combine(place, "new"));
        using (var first = folder.Claim("game.log"))
        {
            first!.Write("kept"u8);
            first.Flush();
            Assert.Null(folder.Claim("game.log"));
            Assert.Equal(4, first.Length);
        }
        using (var next = folder.Claim("game.log")) Assert.Equal(0, next!.Length);
        Directory.Delete(place, recursive: true);
    }
}
