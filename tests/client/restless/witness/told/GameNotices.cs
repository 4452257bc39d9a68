using client.ui.notices;
using core.models.players;
using core.models.poker;
using house.accounts;
using house.games.poker;

namespace tests.client.restless.witness.told;

/// <summary>The notices, as they come and as they are shown.</summary>
internal sealed class GameNotices : IDisposable
{
    private const string Module = "notifications";

    private static readonly Saying[] sayings =
    [
        new(Module, "REQUEST_CREATED", (books, said) => books.FriendshipWith(said["name"]) is { Accepted: false }, "there is no such request"),
        new(Module, "REQUEST_ACCEPTED", (books, said) => books.FriendshipWith(said["name"]) is { Accepted: true }, "they are no friends"),
        new(Module, "FRIEND_LOGGED_IN", (books, said) => books.Find(said["name"]) is { } friend
            && (books.Casino.People.Presence.IsOnline(friend) || books.IsRecent(friend.LastSeen)), "that player is away"),
        new(Module, "JACKPOT_WON", (books, said) => books.HasBooked(books.Find(said["name"]), said["money"], Reason.Jackpot), "nobody has won that"),
        new(Module, "NEW_SEAT", (books, said) => books.MyGames.Any(table => said["table"].EndsWith(table.Name)), "the player doesn't sit there"),
        new(Module, "CHIPS_BROUGHT", (books, said) => books.HasBooked(books.Me, said["money"], Reason.BuyIn), "nobody has brought them"),
        new(Module, "CHIPS_AFTER_HAND", (books, _) => books.MyGames.OfType<PokerTable>().Any(table => table.SeatOf(books.Me)!.Chips > 0)
            || books.Lately(Reason.CashOut).Any(), "the player has none in any hand"),
        // Half a chip is told as a whole one.
        new(Module, "CHIPS_MEANWHILE", (books, said) => decimal.Parse(said["money"]) - 0.5m <= books.Lately().Sum(booking => Math.Max(0, booking.Chips))
            + books.Rounds.Where(round => round.Player == books.Me && books.IsRecent(round.Begun)).Sum(round => round.Won)
            // A hand that is being paid out isn't written down yet.
            || books.MyGames.OfType<PokerTable>().Any(table => table.State is >= TableState.SINGLE_SHOWDOWN and < TableState.REBUY),
                "so many haven't come"),
    ];

    private readonly Watchdog dog;
    private readonly HouseBooks books;
    private string shown = "";

    public GameNotices(Watchdog dog, HouseBooks books)
    {
        (this.dog, this.books) = (dog, books);
        NotificationManager.Instance.Kept += OnKept;
    }

    public void Dispose()
    {
        if (NotificationManager.instance is { } notices) notices.Kept -= OnKept;
    }

    /// <summary>What is shown is one notice, and no mixture of two.</summary>
    public void Look()
    {
        if (NotificationManager.Instance is not { IsNotificationDisplayed: true, NotificationObject: var notice }) return;
        var text = notice.notificationText.Text + (notice.queenText2.Node.Active ? " / " + notice.queenText2.Text : "");
        if (text == shown) return;
        shown = text;
        dog.Note("reads the notice: " + text);
        // The places in a machine's tournament follow each other in one notice.
        if (LoginController.IsLoggedIn && !NotificationManager.Instance.GetAllNotifications().Any(kept => TextOf(kept) == text)
            && Sentence.Read(text, Module, "TOUR_RANK") == null && Sentence.Read(text, Module, "TOUR_RANK_FIRST") == null)
            dog.Fault($"Nobody has said so: '{text}'");
    }

    private static string TextOf(Notification notice) => notice.Text + (notice is QueenNotification gift ? " / " + gift.Text2 : "");

    private void OnKept()
    {
        var notice = NotificationManager.Instance.GetAllNotifications()[^1];
        var untrue = books.Ask(known => notice is QueenNotification { Text2: var second }
            ? GiftObjection(known, notice.Text, second)
            : Saying.Objection(sayings, known, notice.Text) ?? ChipsObjection(known, notice.Text) ?? TalkObjection(known, notice.Text));
        if (untrue != null) dog.Fault($"Told as a notice: '{notice.Text}', but {untrue}");
    }

    private static string? GiftObjection(HouseBooks books, string text, string second) =>
        text == Localized.Get(Module, "QUEEN_GIFT_YOU") && Sentence.Read(second, Module, "QUEEN_CHIPS") is { } gift
            && !books.HasBooked(books.Me, gift["amount"], Reason.Present, Reason.Operator) ? "no such gift was given" : null;

    // Each gift is told once, also when two are alike. What comes as the player logs out is told again at the next login.
    private static string? ChipsObjection(HouseBooks books, string text) => Sentence.Read(text, Module, "SENT_CHIPS") is { } sent
        && NotificationManager.Instance.GetAllNotifications().Count(notice => notice.Text == text)
            > books.Transfers(books.Find(sent["name"]), books.Me, sent["money"]).Count()
            ? "so many chips haven't come from there so often" : null;

    // "name: line", and long lines are cut. A notice of a table's talk looks the same.
    private static string? TalkObjection(HouseBooks books, string text) =>
        text.Split(": ", 2) is [var name, var line] && books.Find(name) is { } writer && writer != books.Me
            && !books.Casino.Games.Values.OfType<PokerTable>().Any(table => table.SeatOf(writer) != null)
            && !books.Lines.Any(said => said.Writer == writer && said.Reader == books.Me
                && said.Text.StartsWith(line.EndsWith("...") ? line[..^3] : line))
            ? "that player hasn't said so" : null;
}
