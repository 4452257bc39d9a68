using client.lobby.tables;
using client.shell.login;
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
    public void From_the_doors_of_the_lobby_to_a_seat(int width, int height, string language) => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        SettingsApplier.Instance.SetLanguage(language);
        LoginController.Instance.Login("Juniper", "Bluebell7");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        guest.Watch(1);
        Look("lobby");

        guest.Click("POKER/Game/Cover");
        guest.Watch(2);
        Look("lobby-poker");
        guest.Click(Localized.Get("gamemanagers", "TPOKER_HOLDEM_NL_JP"));
        guest.Await(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        guest.Watch(0.5);
        Look("tables");

        guest.Click("FiltersButton");
        guest.Await(() => Current == WindowID.PokerFilter, "the filters");
        guest.Click("SeatsField");
        guest.Click("6");
        guest.Click("HideEmptyField");
        guest.Watch(0.3);
        guest.Point(guest.See("ShowTablesButton"));
        guest.Watch(0.2);
        Look("filters");
        guest.Click("ShowTablesButton");
        guest.Await(() => Current == WindowID.PokerLobby && PokerLobbyWindow.Instance.Games.Count > 0, "fewer tables");
        Assert.All(PokerLobbyWindow.Instance.Games, table => Assert.Equal((6, false), (table.max_plys_n, table.empty)));

        guest.Click("InfoButton");
        guest.See(Localized.Get("lobby", "DETAIL_BIMAX"));
        guest.Watch(0.2);
        Look("table-details");
        guest.Press("Escape");
        guest.Await(() => Current == WindowID.PokerLobby, "the tables again");
        guest.Click("CreateTableButton");
        guest.Watch(0.5);
        Look("create-table");
        guest.Click("HeaderBackButton");
        guest.Await(() => Current == WindowID.PokerLobby && PokerLobbyWindow.Instance.Games.Count > 0, "the tables once more");
        guest.Watch(0.5);

        guest.Click("JoinButton");
        guest.See(Localized.Get("game", "TAKE_SEAT"));
        guest.Watch(1);
        Look("table-watched");
        Assert.Empty(guest.Errors);

        void Look(string what)
        {
            guest.Picture($"{what}-{width}x{height}-{language[..2]}");
            Assert.Empty(Neatness.Faults());
        }
    }, width, height, language);

    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;
}
