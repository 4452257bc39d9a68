using app;
using client.shell.brand;

namespace tests.play;

public sealed class BuiltInHouseTests : IDisposable
{
    private readonly string home = Directory.CreateTempSubdirectory("houses").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public void A_port_that_another_game_has_just_taken_is_left_to_it()
    {
        using var running = new App(new DisplayNone());
        DataFolder one = new(Path.Combine(home, "one")), other = new(Path.Combine(home, "other"));
        ClientData first = new() { APIURL = "house:" }, second = new() { APIURL = "house:" };

        using var opening = new BuiltInHouse(first, one);
        other.WriteText("house/port", one.ReadText("house/port"));
        using var next = new BuiltInHouse(second, other);
        opening.WaitUntilOpen();
        next.WaitUntilOpen();

        Assert.NotEqual(first.APIURL, second.APIURL);
    }
}
