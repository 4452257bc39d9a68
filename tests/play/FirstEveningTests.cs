namespace tests.play;

public class FirstEveningTests
{
    [Fact]
    public void The_game_leads_to_the_login() => Evening.Play(guest =>
    {
        guest.See("LoginWindow");
        guest.Watch(2);
        guest.Picture("login");
        Assert.Empty(guest.Errors);
    });
}
