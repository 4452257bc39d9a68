/*
 * Lists the doors of the account, lobby, people and shop wings, with the helpers that click, order
 * and fill in on the way to them. Steps first bring about what a window is to show, such as a
 * friend, points or a prize, and then open it. What one door brings about can remain for the next,
 * so the order within a list matters. The visitor also stands in for the device's picture gallery,
 * which the own profile uses.
 */
using client.lobby.chooser;
using client.lobby.tables;
using client.platform;
using client.shop.ads;
using client.shop.gifts;
using client.shop.points;
using client.social.profile;
using core.models.players;
using core.state;
using house.accounts;

namespace tests.client.doors;

// The windows around the games.
internal sealed partial class Visitor : IGallery
{
    private const string Address = "juniper@example.com";

    private static string Wren => Identifiers.Bot("Wren");

    /// <summary>
    /// Answers at once with a small picture instead of leaving the client. The count goes up
    /// because Presser hands it to Effect, where opening something outside can show that a press
    /// did something.
    /// </summary>
    void IGallery.Browse(IGallery.IListener listener)
    {
        OpenedOutside++;
        listener.OnBrowseLoad("me.png", new Texture(8, 8), PictureOrientation.Upright);
    }

    private Door[] AccountDoors()
    {
        var login = new Door("Login", WindowID.Login, null, () =>
        {
            // The window is for somebody who isn't logged in, so a session left by an earlier door
            // is ended first.
            if (LoginController.IsLoggedIn) LoginController.Instance.Logout();
            Windows.ShowWindow(WindowID.Login);
        });
        var forgot = Behind(login, WindowID.ForgotPassword, () => Windows.ShowWindow(WindowID.ForgotPassword));
        var register = Behind(login, WindowID.Register, "RegisterButton");
        return
        [
            login, After(login, "filled in", () => Fill("player", "Wrong1")),
            forgot, After(forgot, "filled in", () => Fill(Address)),
            register, After(register, "filled in", () => Fill("player", "Bluebell7", "Bluebell7")),
        ];
    }

    private Door[] LobbyDoors()
    {
        var lobby = new Door("GameChooser", WindowID.GameChooser, null, LeaveGames);
        var tables = FromLobby(WindowID.PokerLobby, () => GameEntry.Enter("tpoker_holdem_nl_jp"));
        return
        [
            lobby, After(lobby, "under a promotion", AdWindow.ForceShow),
            FromLobby(WindowID.Help), FromLobby(WindowID.MenuNotifications),
            tables,
            Behind(tables, WindowID.PokerFilter, "FiltersButton"),
            Behind(tables, WindowID.PokerInfo, () => ClickInFirstRow("InfoButton")),
            Behind(tables, WindowID.PokerPlayers, () => ClickInFirstRow("PlayersButton")),
            Behind(tables, WindowID.PokerCreateTable, "CreateTableButton"),
            // Last, because it may change the language.
            FromLobby(WindowID.Settings),
        ];
    }

    private Door[] PeopleDoors()
    {
        var invite = FromLobby(WindowID.InviteFriends);
        var chat = FromLobby(WindowID.MenuChat, () =>
        {
            Do("friend chat Hello");
            Look(Frame);
            Windows.ShowWindow(WindowID.MenuChat);
        });
        var friend = FromLobby(WindowID.Profile, () =>
        {
            Do("friend online");
            ProfileWindow.ShowProfileWindow(Wren);
        }, "of a friend");
        // The empty chat comes before the doors that bring a friend and a line of chat, as it
        // could hardly be empty after them.
        return
        [
            FromLobby(WindowID.MenuChat, state: "empty"),
            FromLobby(WindowID.MenuFriends, () =>
            {
                Client.House.Do("friend request");
                Windows.ShowWindow(WindowID.MenuFriends);
            }),
            invite,
            After(invite, "filled in", () => Fill("Come and play", Address, "wren@example.com")),
            FromLobby(WindowID.Leaderboards),
            After(FromLobby(WindowID.SearchPlayer), "with a name", () => Fill("ill")),
            FromLobby(WindowID.SendChips, () =>
            {
                Do("friend online");
                // The friend is read from the house itself, and First throws if there is none,
                // which is why "friend online" comes before it.
                var friend = Client.House.Ask(casino => casino.People.Friendships.FriendsOf(casino.Accounts.ById(Player.self.id!)!).First());
                SendChipsWindow.SendChipsTo(friend.Id, friend.Name);
            }),
            chat, After(chat, "with a line", () => Fill("Good evening")),
            FromLobby(WindowID.MenuNotifications, state: "with a message"),
            FromLobby(WindowID.Profile, () => ProfileWindow.ShowProfileWindow(Identifiers.Bot("Quill")), "of a stranger"),
            friend,
            FromLobby(WindowID.Profile, () =>
            {
                // Shown first, because the gallery is set on whichever window is current. It is
                // set on each visit, as the window may be a new one.
                ProfileWindow.ShowCurrentUserProfileWindow();
                ((ProfileWindow)Windows.CurrentWindow!).Gallery = this;
            }, "of one's own"),
        ];
    }

    private Door[] ShopDoors()
    {
        var bonusShop = FromLobby(WindowID.BonusShop, () =>
        {
            // Given on each way in, since the doors behind this one spend points.
            Do("points 100000");
            Windows.ShowWindow(WindowID.BonusShop);
        });
        var prizes = FromLobby(WindowID.DeliveryItems, () =>
        {
            // Orders only when no delivery is waiting for its address, so that coming back doesn't
            // pile up prizes. DispatchAllButton, which leads on to the form, needs one.
            if (Global.delivery_unfilled_count == 0) OrderAPrize(bonusShop);
            Windows.ShowWindow(WindowID.DeliveryItems);
        });
        var address = Behind(prizes, WindowID.DeliveryForm, "DispatchAllButton");
        // The empty list of deliveries has to come before the door that orders a prize.
        return
        [
            FromLobby(WindowID.VIPRequestWindow, () =>
            {
                Do("vip 0");
                Until(() => !Player.self.subs_active, "the end of the VIP days");
                // Asks for the history on purpose: without active VIP days the request for VIP
                // comes up in its place. Hence the wait until the player's own state has changed.
                Windows.ShowWindow(WindowID.History);
            }),
            FromLobby(WindowID.BuyChips), FromLobby(WindowID.BuyVIP), FromLobby(WindowID.DeliveryItems, state: "empty"),
            bonusShop,
            After(bonusShop, "with a choice", () => Choose("Item1")),
            After(bonusShop, "after chips were chosen", () => Order("Item1")),
            prizes,
            address,
            After(address, "filled in", () => Fill("Juniper", Address, Address, "-", "Eger", "3300", "Kert 1")),
        ];
    }

    private void ClickInFirstRow(string button)
    {
        // Gives the list time to fill before an empty one is put down to the filter.
        Look(1);
        if (PokerLobbyWindow.Instance.Games.Count == 0)
        {
            // Whatever was chosen in the filter hides them all.
            PokerLobbyWindow.Instance.OnPlayerGone();
            PokerLobbyWindow.Instance.UpdateFilters();
        }
        Until(() => PokerLobbyWindow.Instance.Games.Count > 0, "the tables");
        // The list stands where it was left, so the first row may be cut.
        PokerLobbyWindow.Instance.Scroller.ScrollPosition = 0;
        Client.Eyes.Click(PokerLobbyWindow.Instance.Scroller.Visible[0].FindChildRecursive(button)!);
        Look(Frame);
    }

    /// <summary>
    /// Item2 is a prize to be delivered and so leads to the deliveries, whereas Item1 stands for
    /// chips. Returns to the lobby, from where the caller opens its window.
    /// </summary>
    private void OrderAPrize(Door bonusShop)
    {
        Enter(bonusShop);
        Order("Item2");
        Arrive(WindowID.DeliveryItems);
        ToLobby();
    }

    /// <summary>
    /// The name belongs to the whole item, so the click goes to the button inside it.
    /// </summary>
    private void Choose(string item) => Client.Eyes.Click(Client.Eyes.Find(item).Below<Button>()!);

    private void Order(string item)
    {
        Choose(item);
        Client.Eyes.Click(((BonusShopWindow)Windows.CurrentWindow!).BuyButton);
    }

    /// <summary>Types into the window's fields, one after the other.</summary>
    private void Fill(params string[] texts)
    {
        // Zip ends with the shorter side: one text for three fields fills only the first, and
        // texts left over are dropped. ToList settles the fields before typing starts, in case
        // typing changes which of them are live.
        foreach (var (field, text) in Windows.CurrentWindow!.Node.AllBelow<TextInput>().Where(field => field.IsLive).Zip(texts).ToList())
        {
            // Emptied first, or a second visit would add to what was typed before.
            field.Text = "";
            Client.Eyes.Click(field).Type(text);
        }
        // Takes the keyboard away from the last field, so that the door starts with none in use.
        Focus.Set(null);
        Look(1);
    }
}
