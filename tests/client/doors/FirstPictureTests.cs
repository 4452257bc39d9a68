/*
 * Checks that a window is right from its first picture on. The theory has a FirstPicture component
 * watch while a wing's doors are entered, then reads the faults it noted. The fact logs in three
 * times on one client; a coroutine and the test body share two captured variables, so that the
 * lobby's first picture can be compared with the one a second later.
 */
using client.lobby.chooser;
using client.social;

namespace tests.client.doors;

/// <summary>What comes into sight is right at once: nothing jumps, and nothing is left of whoever was here before.</summary>
public sealed class FirstPictureTests
{
    [Theory]
    [InlineData("Account", WindowID.Login, WindowID.Register)]
    [InlineData("Lobby", WindowID.GameChooser, WindowID.PokerPlayers, WindowID.Settings)]
    [InlineData("People", WindowID.MenuFriends, WindowID.Leaderboards, WindowID.MenuChat)]
    [InlineData("Shops", WindowID.BuyChips, WindowID.BonusShop, WindowID.DeliveryForm)]
    public void No_window_moves_after_its_first_picture(string wing, params WindowID[] seen)
    {
        using var visitor = new Visitor();
        var pictures = new FirstPicture(visitor.Client.Wire!);
        // It hears of window changes only once it is created, so it must be there before the first
        // door is entered.
        Scenes.Add(pictures);

        foreach (var door in visitor.DoorsOf(wing)) visitor.Enter(door);

        Assert.True(pictures.Faults.Count == 0, string.Join('\n', pictures.Faults));
        // Pictures are compared only when no time has passed and no message has come between them.
        // A window that never got that far would have no faults either, so these must have been
        // compared.
        Assert.Empty(seen.Except(pictures.Seen));
    }

    [Fact]
    public void The_lobby_opens_with_all_that_belongs_to_the_player_and_nothing_of_the_last_one()
    {
        using var visitor = new Visitor();
        var client = visitor.Client;
        var lobby = (GameChooserWindow)WindowManager.Instance.GetWindow(WindowID.GameChooser)!;
        string? first = null, news = null;
        WindowManager.Instance.Run(Watch());
        // The same player comes twice, then another, whose name would show if the last one's were
        // still there.
        foreach (var (name, password) in ((string, string)[])[("player", "Player1"), ("player", "Player1"), ("Juniper", "Bluebell7")])
        {
            client.LogIn(name, password);
            visitor.Look(1);
            // See puts the user name first, so the picture has to begin with it.
            Assert.StartsWith(name, first);
            Assert.Equal(See(), first);
            Assert.StartsWith(news!, Localized.Get("gamechooser", "PLAYERS_ONLINE"));

            client.Eyes.Click("POKER/Game/Cover").Wait(2);
            LoginController.Instance.Logout();
            // Emptying both captures after the logout lets Watch record again at the next login.
            client.Until(() => !LoginController.IsLoggedIn);
            (first, news) = (null, null);
        }

        IEnumerator<Wait> Watch()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;
                // Once first is set, later frames are passed over until the test empties it.
                if (first != null || !lobby.IsLive || App.Current.IsPictureKept) continue;
                (first, news) = (See(), lobby.MarqueeText.Text.Text);
            }
        }

        string See()
        {
            var header = Scenes.All<ProfileHeader>().Single();
            var tile = lobby.GameChooserComp.Tiles.Child<CategoryTile>("POKER");
            return string.Join(", ", header.UsernameLabel.Text, header.BalanceLabel.Text, header.Avatar.IsComplete, lobby.DaysLeft.Text,
                lobby.XpPoints.Text, tile.Game.Rect.Pixels, tile.Title.Color);
        }
    }
}
