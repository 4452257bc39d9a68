using System.Net.Sockets;
using core.models.players;
using house.accounts;
using house.games;
using house.games.poker;
using tests.client.social;
using Gift = house.shop.Gift;

namespace tests.client.restless;

/// <summary>Somebody else at the same house: asks for friendship and ends it, writes, gives chips, sits down or looks on, and comes and goes.</summary>
internal sealed class Company(HeadlessGame game, Watchdog dog, Random random, string name) : IDisposable
{
    /// <summary>Those who may come.</summary>
    public static readonly string[] Names = ["rosalind", "celia"];

    private const string Password = "Company1";

    private SecondPlayer? here;
    private double heardAt;

    /// <summary>Also once it has taken another name.</summary>
    public static bool Is(Account person) => Names.Contains(person.LoginName ?? person.Name);

    public void Dispose() => here?.Dispose();

    /// <summary>A silent connection would be closed.</summary>
    public void Look()
    {
        if (here != null && dog.Now - heardAt > 60) Try(() => here.Listen());
    }

    public void Act()
    {
        if (here == null)
        {
            Come();
            return;
        }
        var me = Player.self.id;
        if (string.IsNullOrEmpty(me)) return;
        random.DoOne(
            (4, () => Say("FRIEND_REQ|" + me)),
            (4, () => Say("ACCEPT_FRIEND_REQ|" + me)),
            (1, () => Say("REJECT_FRIEND_REQ|" + me)),
            (1, () => Say("DELETE_FRIEND_REQ|" + me)),
            (1, () => Say("DELETE_FRIEND|" + me)),
            (6, () => Say($"PRIVATE_CHAT|{me}|Line {dog.Now:0}")),
            (4, () => Say($"GIVE_FRIEND_MONEY|{me}|{random.Next(1, 40) * 25}")),
            (1, () => Say($"CHAT_MUTE_PLAYER|{random.Next(2)}|{me}")),
            (1, () => Say($"SET_DISPLAY_NAME|Rosa{random.Next(1000)}")),
            (3, SitDown),
            (3, LookOn),
            (2, GiveGifts),
            (2, GetUp),
            (2, Go));
    }

    private void Come()
    {
        game.Open(name, Password);
        dog.Note(name + " comes in");
        here = new SecondPlayer(game, name, Password);
        heardAt = dog.Now;
        // The operator speaks to whoever came last, and means the player.
        game.House.Ask(casino =>
        {
            // The line may have broken again.
            if (casino.Guests.Find(guest => guest.IsLoggedIn && guest.Account.Id == here.Id) is not { } guest) return false;
            casino.Guests.Remove(guest);
            casino.Guests.Insert(0, guest);
            casino.Ledger.GiveVipDays(guest.Account, 1, Reason.Operator);
            return true;
        });
    }

    private void Go()
    {
        dog.Note(name + " goes");
        here!.Dispose();
        here = null;
    }

    private void Say(string request)
    {
        dog.Note($"{name}: {request}");
        Try(() => here!.Say(request));
    }

    // Where the player sits, if anywhere, also when every chair is taken.
    private void LookOn()
    {
        var table = game.House.Ask(casino =>
        {
            var tables = OpenTables(casino).ToList();
            var shared = tables.FindAll(IsThePlayersOwn);
            return random.Pick(shared.Count > 0 ? shared : tables);
        });
        dog.Note($"{name} looks on at {table.Instance}");
        Try(() => here!.Say($"CHOOSE_GAME|{table.Instance}", table.Manager));
    }

    private void SitDown() => game.House.Ask(casino =>
    {
        var me = casino.Accounts.ById(here!.Id)!;
        var tables = OpenTables(casino)
            .Where(table => table.SeatOf(me) == null && table.Seats.Count() < table.Chairs && table.Objection(me) == null).ToList();
        if (tables.Count == 0) return false;
        // Mostly beside the player.
        var shared = tables.FindAll(IsThePlayersOwn);
        var table = random.Pick(shared.Count > 0 && random.Next(3) > 0 ? shared : tables);
        table.TakeChair(me, -1);
        table.BuyIn(me, table.LeastBuyIn);
        return true;
    });

    private static IEnumerable<PokerTable> OpenTables(Casino casino) =>
        casino.Games.Values.OfType<PokerTable>().Where(table => table is { Tournament: null, Privacy: "public" });

    private static bool IsThePlayersOwn(PokerTable table) => table.Seats.Any(seat => seat.Player.Id == Player.self.id);

    private void GiveGifts() => game.House.Ask(casino =>
    {
        var me = casino.Accounts.ById(here!.Id)!;
        var gift = random.Pick(Gift.All);
        if (casino.Games.Values.OfType<PokerTable>().FirstOrDefault(table => table.SeatOf(me) != null) is not { } table || gift.IsForVips
            || me.Balance < gift.Price * table.Chairs) return false;
        casino.Shop.Gifts.Buy(table, me, gift.Name, Enumerable.Range(0, table.Chairs));
        return true;
    });

    private void GetUp() => game.House.Ask(casino =>
    {
        var me = casino.Accounts.ById(here!.Id)!;
        foreach (var table in casino.Games.Values.OfType<PokerTable>().Where(table => table.SeatOf(me) != null).ToList()) table.LeaveChair(me);
        return true;
    });

    // The house may have closed the connection, as the operator likes.
    private void Try(Action act)
    {
        heardAt = dog.Now;
        try
        {
            act();
            game.House.Ask(_ => true);
        }
        catch (Exception error) when (error is IOException or SocketException or NullReferenceException or Xunit.Sdk.XunitException)
        {
            Go();
        }
    }
}
