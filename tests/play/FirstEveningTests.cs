namespace tests.play;

public class FirstEveningTests
{
    [Fact]
    public void A_newcomer_logs_in_by_keyboard_alone_and_finds_the_lobby() => Evening.Play(guest =>
    {
        guest.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        guest.Type("Juniper");
        guest.Press("Tab");
        guest.Type("Garden7");
        guest.Picture("login");
        guest.Press("Return");
        guest.Watch(6);
        guest.Picture("lobby");
        Assert.Empty(guest.Errors);
    });
}
