using client.ui.popups;
using core.state;
using house.accounts;
using house.games.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.told;

/// <summary>The messages that wait until the player has read them.</summary>
internal sealed class Boxes
{
    // More than anything costs that a box could be about.
    private const decimal Plenty = 500_000;

    private static readonly string[] costly = ["BUY_IN", "REBUY", "GIVE_FRIEND", "BUY_GIFT", "REGISTER"];

    private static readonly Saying[] sayings =
    [
        new("users", "SEND_CHIPS_SUCCESS", (books, said) => books.Transfers(books.Me, books.Find(said["name"]), said["money"]).Any(books.IsRecent),
            "none have gone there"),
        new("alert", "GIVE_FRIEND_MONEY_REJ_BALANCE", (books, _) => books.Me.Balance < Plenty, "the player has plenty"),
        new("alert", "CHOOSE_GAME_REJ_BALANCE", (books, _) => books.Me.Balance < Plenty, "the player has plenty"),
        new("alert", "BUY_GIFT_REJ_NOT_ENOUGH_BALANCE", (books, _) => books.Me.Balance < Plenty, "the player has plenty"),
        new("alert", "REFILL_BALANCE_REJ_BALANCE_TOO_HIGH_2", (books, _) => books.Casino.Ledger.Total(books.Me) >= 5000, "the player has too few"),
        new("errors", "FRIEND_REQ_REJ_ALREADY", (books, _) => books.Casino.People.Friendships.Of(books.Me).Any(), "nobody is"),
        new("alert", "PRIVATE_CHAT_REJ_OFFLINE", (books, said) => books.Find(said["name"]) is not { } reader
            || !books.Casino.People.Presence.IsOnline(reader), "that player is here"),
        new("alert", "PRIVATE_CHAT_REJ_MUTED", (books, said) => books.Find(said["name"])?.Muted.Contains(books.Me.Id) != false, "that player hasn't"),
        new("errors", "REJ_SUBSCRIPTION_EXPIRED", (books, _) => !books.Me.IsVip(books.Casino.Now), "the player is a VIP"),
        new("alert", "CHOOSE_CHAIR_REJ_SUBSCRIPTION_EXPIRED", (books, _) => !books.Me.IsVip(books.Casino.Now), "the player is a VIP"),
        new("errors", "REJ_SHUTDOWN", (books, _) => books.Casino.Closing, "it isn't"),
        new("gamechooser", "AD_VIEWED", (books, said) => books.HasBooked(books.Me, said["money"], Reason.Advert), "they haven't come"),
        new("login", "ERROR_USERNAME_UNKNOWN", (books, said) => books.Casino.Accounts.Find(said["name"]) == null, "there is such an account"),
        new("alert", "SEAT_LOST", (books, said) => !books.MyGames.Any(table => table.Name == said["name"]), "the seat is still there"),
        // Whoever has just been sent away hasn't heard of it. A table that was left in the middle of a hand is closed already.
        new("profile", "LOGOUT_CLOSE_GAMES", (books, said) => books.Casino.GamesOf(books.Me) is not { } games || $"{games
            .Count(table => table.Tournament == null && GameManager.getGameCoreByIname(table.Instance) is not { quit_requested: true })}" == said["count"],
                "there are others"),
        new("menu", "LEAVE_HAND", (books, _) => books.MyGames.OfType<PokerTable>()
            .Any(table => table.IsPlayedFor(books.Me) && table.SeatOf(books.Me)!.Paid > 0)
            // A table that has yet to be described anew is left with care, and over a slow line the hand goes on a little longer.
            || GameManager.is_outdated || !books.HaveArrived,
            "there is no bet in any hand"),
        new("alert", "GIVE_FRIEND_MONEY_REJ_NOT_FRIENDS", (books, _) => books.AskedFor is not (var at, _) || !books.Lately(Reason.Transfer)
            .Any(sent => sent.Chips < 0 && sent.At >= at), "they have gone"),
        // What didn't get through has cost nothing. At a slot machine that may have been the bet of a spin.
        new("errors", "UNDONE", (books, _) => books.AskedFor is not (var at, var deed) || !costly.Any(deed.StartsWith)
            || Current == WindowID.SlotGame && !deed.Contains(" at @slot")
            || !books.Lately().Any(paid => paid.Chips < 0 && paid.Reason != Reason.Operator && paid.At >= at), "chips have gone for it"),
    ];

    private readonly Watchdog dog;
    private readonly HouseBooks books;
    private string shown = "";

    public Boxes(Watchdog dog, HouseBooks books) => (this.dog, this.books) = (dog, books);

    public void Look()
    {
        var text = Seen<PopupPanel>().FirstOrDefault()?.Message.Text ?? "";
        if (text == shown) return;
        shown = text;
        if (text == "") return;
        dog.Note("reads: " + text.Replace('\n', '/'));
        // Some have a title.
        var body = text[(text.IndexOf('\n') + 1)..];
        var untrue = books.Ask(known => Saying.Objection(sayings, known, text) ?? Saying.Objection(sayings, known, body));
        if (untrue != null) dog.Fault($"Told in a box: '{text}', but {untrue}");
    }
}
