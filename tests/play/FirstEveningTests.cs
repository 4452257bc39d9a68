namespace tests.play;

public class FirstEveningTests
{
    [Fact]
    public void The_window_opens() => Evening.Play(guest =>
    {
        guest.See("There is no server yet.");
        guest.Picture("first");
        Assert.Empty(guest.Errors);
    });
}
