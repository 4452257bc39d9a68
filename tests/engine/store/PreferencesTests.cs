namespace tests.engine.store;

public class PreferencesTests : SceneTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("store").FullName;

    public PreferencesTests() => Open();

    private string FilePath => Path.Combine(folder, "data", "preferences.json");

    private void Open() => Files.Open(Path.Combine(folder, "data"), Path.Combine(folder, "cache"));

    [Fact]
    public void Values_come_back_as_they_were_stored()
    {
        Preferences.Set("name", "ő \"x\"");
        Preferences.Set("count", int.MinValue);
        Preferences.Set("volume", 0.1f);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Preferences.Save();
        Open();

        Assert.Equal("ő \"x\"", Preferences.GetText("name"));
        Assert.Equal(int.MinValue, Preferences.GetInteger("count"));
        Assert.Equal(0.1f, Preferences.GetFloat("volume"));
        Assert.False(Preferences.Has("gone"));
        Assert.Equal("none", Preferences.GetText("count", "none"));
        Assert.Equal(7, Preferences.GetInteger("gone", 7));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(FilePath));
    }

    [Fact]
    public void The_end_of_the_program_saves_them()
    {
        Preferences.Set("level", 3);
        App.Dispose();
        Assert.Contains("\"level\": 3", File.ReadAllText(FilePath));
    }

    [Theory]
    [InlineData("{\"name\": \"An")]
    [InlineData("{\"name\": {}}")]
    [InlineData("")]
    [InlineData("[1]")]
    public void A_damaged_file_is_set_aside_and_the_game_starts_with_defaults(string damaged)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
        File.WriteAllText(FilePath, damaged);
        Open();
        Assert.False(Preferences.Has("name"));
        Assert.Single(Logged, line => line.StartsWith("Error: The preferences were damaged"));
        Assert.Equal(damaged, Files.Persistent.ReadText("preferences.damaged.json"));

        Preferences.Set("name", "new");
        Preferences.Save();
        Open();
        Assert.Equal("new", Preferences.GetText("name"));
    }

    [Fact]
    public void A_write_that_was_cut_off_costs_nothing()
    {
        Preferences.Set("name", "Anna");
        Preferences.Save();
        File.WriteAllText(FilePath + ".new", "{\"na");
        Open();
        Assert.Equal("Anna", Preferences.GetText("name"));
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData("../other.txt")]
    [InlineData("/etc/passwd")]
    [InlineData("cache/../../data2/x")]
    [InlineData("")]
    public void No_name_leads_out_of_a_folder(string name) =>
        Assert.Throws<ArgumentException>(() => Files.Persistent.Write(name, [1]));

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
