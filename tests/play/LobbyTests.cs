using client.lobby.tables;
using client.shell.settings;
using client.shell.texts;
using client.ui.windows;

namespace tests.play;

public class LobbyTests
{
    [Theory]
    [InlineData(1366, 768, "en_US")]
    [InlineData(1920, 1080, "hu_HU")]
    [InlineData(1280, 800, "en_US")]
    [InlineData(1024, 768, "hu_HU")]
    public void From_the_doors_of_the_lobby_to_a_seat(int width, int height, string language) => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        SettingsApplier.Instance.SetLanguage(language);
        game.LogIn("Juniper", "Bluebell7");
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        game.Watch(1);
        Look("lobby");

        game.Click("POKER/Game/Cover");
        game.Watch(2);
        Look("lobby-poker");
        game.Click(Localized.Get("gamemanagers", "TPOKER_HOLDEM_NL_JP"));
        game.Await(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        game.Watch(0.5);
        Look("tables");

        game.Click("FiltersButton");
        game.Await(() => Current == WindowID.PokerFilter, "the filters");
        game.Click("SeatsField");
        game.Click("6");
        game.Click("HideEmptyField");
        game.Watch(0.3);
        game.Point(game.See("ShowTablesButton"));
        game.Watch(0.2);
        Look("filters");
        game.Click("ShowTablesButton");
        game.Await(() => Current == WindowID.PokerLobby && PokerLobbyWindow.Instance.Games.Count > 0, "fewer tables");
        Assert.All(PokerLobbyWindow.Instance.Games, table => Assert.Equal((6, false), (table.max_plys_n, table.empty)));

        game.Click("InfoButton");
        game.See(Localized.Get("lobby", "DETAIL_BIMAX"));
        game.Watch(0.2);
        Look("table-details");
        game.Press("Escape");
        game.Await(() => Current == WindowID.PokerLobby, "the tables again");
        game.Click("CreateTableButton");
        game.Watch(0.5);
        Look("create-table");
        game.Click("HeaderBackButton");
        game.Await(() => Current == WindowID.PokerLobby && PokerLobbyWindow.Instance.Games.Count > 0, "the tables once more");
        game.Watch(0.5);

        game.Click("JoinButton");
        game.See(Localized.Get("game", "TAKE_SEAT"));
        game.Watch(1);
        Look("table-watched");
        Assert.Empty(game.Errors);

        void Look(string what)
        {
            game.Picture($"{what}-{width}x{height}-{language[..2]}");
            Assert.Empty(Neatness.Faults());
        }
    }, width, height, language);

    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;
}
