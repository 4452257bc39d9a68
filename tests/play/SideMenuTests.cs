/*
 * Opens the help, the notices and the history from the side menu, one after the other, and checks
 * the texts in each. Choose does the whole way through the menu and returns only when it has
 * closed, so the next step meets the window itself. The house gives a gift in between, which the
 * notices must then list.
 */
using client.ui.windows;

namespace tests.play;

/// <summary>What the side menu leads to, with the pointer, in the longer language on the smallest screen.</summary>
public class SideMenuTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void A_player_reads_the_help_the_news_and_the_history() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        game.LogIn();
        game.Await(() => Current == WindowID.GameChooser, "the lobby");

        Choose(game, WindowManager.MenuItems.Help);
        game.Click("IN_GAME");
        game.Click("JACKPOTS");
        game.See("Highlight");
        Look(game, "help");

        game.House.Do("gift chip 2500");
        // The gift's message must have arrived before the notices are opened.
        game.See("Ajándékot kaptál a háztól");
        Choose(game, WindowManager.MenuItems.Notifications);
        game.See("Ajándékot kaptál a háztól\n2,500 zseton");
        Look(game, "notices");

        Choose(game, WindowManager.MenuItems.History);
        game.See("Számítógép");
        Look(game, "history");
        game.Click("Item0");
        // The story has joined no table, so the visit's entry has to say so.
        game.See("Ezen a látogatáson nem játszottál asztalnál.");
        Assert.Empty(game.Errors);
    }, 1024, 768, "hu_HU");

    private static void Choose(WindowedGame game, WindowManager.MenuItems item)
    {
        var windows = WindowManager.Instance;
        // The button must be within the pointer's reach, not just exist, or something above it
        // could take the click.
        game.Await(() => HitTest.Reaches(windows.Header.HeaderMenuButton), "the header");
        game.Click(windows.Header.HeaderMenuButton);
        // The full dimming colour marks the end of the menu's opening. The name is written out
        // because Look alone would mean this class's own method.
        game.Await(() => windows.MenuBar.Denier.Color == client.ui.kit.Look.Dimmer, "the menu");
        // The item's number serves as the index, so the entries must stand in the same order as
        // the enum.
        game.Click(windows.MenuBar.Entries[(int)item]);
        game.Await(() => !windows.MenuBar.Bar.Node.Active, "the menu's closing");
    }

    private static void Look(WindowedGame game, string picture)
    {
        game.Picture(picture);
        Assert.Empty(Neatness.Faults());
    }
}
