namespace tests.play;

public class FirstEveningTests
{
    [Fact]
    public void A_newcomer_logs_in_by_keyboard_alone_and_finds_the_lobby() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        game.Type("Juniper");
        game.Press("Tab");
        game.Type("Garden7");
        game.Picture("login");
        game.Press("Return");
        game.Watch(6);
        game.Picture("lobby");
        Assert.Empty(game.Errors);
    });
}
