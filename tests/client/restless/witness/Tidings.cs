using client.games.poker.chat;
using client.lobby.chooser;
using client.lobby.rewards;
using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using client.ui.notices;
using client.ui.popups;
using core.models.players;
using core.models.poker;
using core.state;
using house.accounts;
using house.games.poker;
using house.games.tournaments;
using house.people;
using Casino = house.games.Casino;

namespace tests.client.restless.witness;

/// <summary>What the game tells once, held against what the house has written down.</summary>
internal sealed class Tidings : IDisposable
{
    // In seconds: news may have waited for the end of a broken connection.
    private const double Latest = 180;

    // So often the game asks how many are here.
    private const double Polling = 70;

    private readonly HeadlessGame game;
    private readonly Watchdog dog;
    private readonly Diary diary;
    private readonly List<string> heard = [];
    private readonly HashSet<string> judged = [];
    private readonly Dictionary<string, List<(double At, string Value)>> lately = [];
    private readonly List<(double At, string Deed)> deeds = [];
    private string box = "", toast = "", result = "", news = "";

    public Tidings(HeadlessGame game, Watchdog dog, Diary diary)
    {
        (this.game, this.dog, this.diary) = (game, dog, diary);
        NotificationManager.Instance.Kept += OnNotice;
    }

    public void Hear(string request) => deeds.Add((dog.Now, request));

    public void Dispose()
    {
        if (NotificationManager.instance is { } notices) notices.Kept -= OnNotice;
    }

    public void Look()
    {
        LookAtToast();
        LookAtResult();
        LookAtLogs();
        LookAtNews();
        var text = Scenes.All<PopupPanel>().FirstOrDefault(panel => panel.IsLive)?.Message.Text ?? "";
        if (text == box) return;
        box = text;
        if (text == "") return;
        dog.Note("reads: " + text.Replace('\n', '/'));
        if (Ask((casino, me) => Boxes(casino, me, text)) is { } truth) dog.Fault($"Told in a box: '{text}', but {truth}");
    }

    // Each line of the lobby's news stands for a moment only, so it may tell what was true a little earlier.
    private void LookAtNews()
    {
        if (!LoginController.IsLoggedIn || WindowManager.Instance.CurrentWindow is not GameChooserWindow lobby) return;
        foreach (var (key, value) in game.House.Ask(casino => casino.Accounts.ById(Player.self.id!) is { } me ? Known(casino, me).ToList() : []))
        {
            if (!lately.TryGetValue(key, out var values)) lately[key] = values = [];
            values.RemoveAll(known => dog.Now - known.At > Polling && known.Value != value);
            values.Add((dog.Now, value));
        }
        var text = $"{lobby.MarqueeText.Text.Text} {lobby.MarqueeText.Number.Text}".Trim();
        if (text == news) return;
        news = text;
        foreach (var (key, values) in lately)
            if (Sentence.Read(text, "gamechooser", key) is { } said && values[0].At < dog.Now - Polling
                && !values.Exists(known => known.Value == said.Values.First()))
                dog.Fault($"The lobby's news say '{text}', and the house knows '{values[^1].Value}'");
    }

    private static IEnumerable<(string Key, string Value)> Known(Casino casino, Account me)
    {
        yield return ("FRIENDS_ONLINE", $"{casino.People.Friendships.FriendsOf(me).Count(casino.People.Presence.IsOnline)}");
        yield return ("PLAYERS_ONLINE", $"{casino.Accounts.All.Count(casino.People.Presence.IsOnline)}");
        if (casino.Tournaments.All.Where(each => each is
            {
                Phase: Phase.Registering,
                Plan.IsScheduled: true
            }).Min(each => each.Start) is not { } start || start <= casino.Now) yield break;
        var left = start - casino.Now;
        yield return ("NEXT_TOUR_STARTS", (left.TotalMinutes < 1 ? left + TimeSpan.FromMinutes(1) : left).DurationText());
    }

    // Once a hand is over, its log tells who has won what.
    private void LookAtLogs()
    {
        foreach (var table in GameManager.open_games.OfType<TexasHoldem>().Where(table => table.game_log.Count > 0))
        {
            var handler = new TableHistoryHandler();
            handler.SubscribeToGame(table);
            var lines = handler.GetHistory().Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(line => line[(line.IndexOf('>') + 1)..line.LastIndexOf('<')]).ToList();
            handler.UnsubscribeFromGame();
            // The winnings follow the end of a hand, and the next hand follows them.
            var next = lines.FindLastIndex(line => Read(line, "START_ROUND") != null);
            var start = next < 1 ? -1 : lines.FindLastIndex(next - 1, line => Read(line, "START_ROUND") != null);
            if (start < 0 || !judged.Add(lines[start])) continue;
            var (id, hand) = (Read(lines[start], "START_ROUND")!["round_id"], lines[start..next]);
            if (hand.Find(line => Read(line, "END_ROUND") is { } over && over["round_id"] != id) is { } other)
                dog.Fault($"A table's log runs two hands together: under '{lines[start]}' stands '{other}'");
            var told = hand.SkipWhile(line => Read(line, "END_ROUND")?["round_id"] != id).Skip(1)
                .Select(line => Read(line, "WINS_WITH") ?? Read(line, "WINS") ?? Read(line, "ONE_WINS_ALL"))
                .TakeWhile(won => won != null).OfType<Dictionary<string, string>>()
                .GroupBy(won => won["name"], won => decimal.Parse(won.GetValueOrDefault("value") ?? won["money"]))
                .Select(won => $"{won.Key} {won.Sum():0.##}").Order().ToList();
            var known = diary.Rounds.Where(round => $"{round.Id}" == id && round.Won > 0)
                .Select(round => $"{round.Player.Name} {round.Won:0.##}").Order().ToList();
            if (told.Count > 0 && !told.SequenceEqual(known))
                dog.Fault($"The log of a hand says '{string.Join(", ", told)}', and the house knows '{string.Join(", ", known)}'");
        }

        static Dictionary<string, string>? Read(string line, string key) => Sentence.Read(line, "gamelog", key);
    }

    // Both lines belong to one piece of news.
    private void LookAtToast()
    {
        if (NotificationManager.Instance is not { IsNotificationDisplayed: true, NotificationObject: var shown }) return;
        var text = shown.notificationText.Text + (shown.queenText2.Node.Active ? " / " + shown.queenText2.Text : "");
        if (text == toast) return;
        toast = text;
        dog.Note("reads the notice: " + text);
        if (LoginController.IsLoggedIn && !NotificationManager.Instance.GetAllNotifications()
            .Any(notice => notice.Text + (notice is QueenNotification gift ? " / " + gift.Text2 : "") == text)
            && Sentence.Read(text, "notifications", "TOUR_RANK") == null && Sentence.Read(text, "notifications", "TOUR_RANK_FIRST") == null)
            dog.Fault($"Nobody has said so: '{text}'");
    }

    private void LookAtResult()
    {
        var text = TourWinPanel.instance is { IsShowing: true } tour
            ? string.Join(" / ", tour.WinningItems.Where(item => item.Node.Active)
                .Select(item => item.Text.Text).Prepend(tour.PlaceText.Text).Prepend(tour.NameText.Text))
            : JackpotPanel.instance is { IsShowing: true } jackpot ? jackpot.AmountLabel.Text
            : ChestPanel.instance is { IsShowing: true, WinImage.Node.Active: true } chest ? chest.HintLevel.Text : "";
        // Later the player may look at other boxes.
        var isNew = result == "";
        result = text;
        if (text == "" || !isNew) return;
        dog.Note("reads the result: " + text);
        if (Ask((casino, me) => Results(casino, me, text)) is { } truth) dog.Fault($"Told as a result: '{text}', but {truth}");
    }

    private string? Results(Casino casino, Account me, string text)
    {
        if (TourWinPanel.instance is { IsShowing: true } tour)
        {
            var chips = tour.WinningItems.Where(item => item.Node.Active)
                .Select(item => Sentence.Read(item.Text.Text, "game", "TOUR_WON_CHIPS")?["money"]).FirstOrDefault(money => money != null);
            var place = Sentence.Read(tour.PlaceText.Text, "game", "TOUR_PLACED") is { } placed ? placed["num"] : "1";
            if (Enum.GetValues<CasinoTourState>().Any(kind => tour.NameText.Text == Localized.Get("lobby",
                $"CASINO_TOUR_{kind.ToString().ToUpperInvariant()}_TITLE")))
                return chips == null || diary.Bookings.Any(booking => booking.Player == me && booking.Reason == Reason.Prize
                    && ((double)booking.Chips).MoneyFormat() == chips) ? null : "no such prize was paid";
            var own = casino.Tournaments.All.SelectMany(each => each.Placings).Where(each => each.Player == me).ToList();
            return own.Any(each => $"{each.Place}" == place && (each.Prize is { } prize
                && prize.Chips > prize.ForSeat ? ((double)(prize.Chips - prize.ForSeat)).MoneyFormat() : null) == chips)
                ? null : "the places are " + string.Join(", ", own.Select(each => $"{each.Place} ({each.Prize?.Chips})"));
        }
        if (Sentence.Read(text, "game", "JACKPOT_CHIPS_AWARDED") is { } jackpot)
            return diary.Bookings.Any(booking => booking.Player == me && booking.Reason == Reason.Jackpot
                && Claims.Whole(booking.Chips) == jackpot["money"]) ? null : "no such jackpot was paid";
        return Sentence.Read(text, "game", "CHEST_LEVEL") is { } level
            && !me.Levels.Values.Any(own => $"{(int)own}" == level["level"]) ? "that level hasn't been reached" : null;
    }

    private void OnNotice()
    {
        var notice = NotificationManager.Instance.GetAllNotifications()[^1];
        heard.Add(notice.Text);
        if (Ask((casino, me) => Notices(casino, me, notice.Text,
            (notice as QueenNotification)?.Text2)) is { } truth) dog.Fault($"Told as a notice: '{notice.Text}', but {truth}");
    }

    private string? Ask(Func<Casino, Account, string?> judge) =>
        game.House.Ask(casino => casino.Accounts.ById(Player.self.id ?? "") is { } me ? judge(casino, me) : null);

    private bool IsRecent(double at) => dog.Now - at < Latest;

    private static Account? Find(Casino casino, string name) => casino.Accounts.All.FirstOrDefault(player => player.Name == name);

    private string? Notices(Casino casino, Account me, string text, string? second)
    {
        if (Read("REQUEST_CREATED") is { } asked)
            return Relation(casino, me, asked["name"]) is { Accepted: false } ? null : "there is no such request";
        if (Read("REQUEST_ACCEPTED") is { } friend)
            return Relation(casino, me, friend["name"]) is { Accepted: true } ? null : "they are no friends";
        if (Read("FRIEND_LOGGED_IN") is { } came)
            return Find(casino, came["name"]) is { } player && (casino.People.Presence.IsOnline(player)
                || casino.Now - player.LastSeen < TimeSpan.FromSeconds(Latest)) ? null : "that player is away";
        if (Read("SENT_CHIPS") is { } sent)
            return heard.Count(notice => notice == text) > diary.Transfers.Count(gift => gift.To == me && gift.From.Name == sent["name"]
                && Claims.Whole(gift.Chips) == sent["money"])
                ? "so many chips haven't come from there so often" : null;
        if (Read("JACKPOT_WON") is { } hit)
            return diary.Bookings.Any(booking => booking.Reason == Reason.Jackpot && booking.Player.Name == hit["name"]
                && Claims.Whole(booking.Chips) == hit["money"]) ? null : "nobody has won that";
        if (Read("NEW_SEAT") is { } seat)
            return casino.Games.Values.Any(table => seat["table"].EndsWith(table.Name)
                && table.SeatOf(me) != null) ? null : "the player doesn't sit there";
        if (Read("CHIPS_BROUGHT") is { } brought)
            return diary.Bookings.Any(booking => IsRecent(booking.At) && booking.Player == me && booking.Reason == Reason.BuyIn
                && Claims.Whole(-booking.Chips) == brought["money"]) ? null : "nobody has brought them";
        if (Read("CHIPS_MEANWHILE") is { } gained)
            return decimal.Parse(gained["money"]) <= diary.Bookings.Where(booking => IsRecent(booking.At) && booking.Player == me
                && booking.Chips > 0).Sum(booking => booking.Chips)
                + diary.Rounds.Where(round => round.Player == me
                    && casino.Now - round.Begun < TimeSpan.FromSeconds(Latest)).Sum(round => round.Won) ? null : "so many haven't come";
        if (text == Localized.Get("notifications", "QUEEN_GIFT_YOU") && Sentence.Read(second!, "notifications", "QUEEN_CHIPS") is { } gift)
            return diary.Bookings.Any(booking => booking.Player == me && booking.Reason is Reason.Present or Reason.Operator
                && Claims.Whole(booking.Chips) == gift["amount"]) ? null : "no such gift was given";
        if (Said(text) is var (name, line) && second == null && Find(casino, name) is { } writer && writer != me && !AtATable(casino, writer, line))
            return diary.Lines.Any(said => said.Writer == writer && said.Reader == me && said.Text.StartsWith(line)) ? null : "that player hasn't said so";
        return null;

        Dictionary<string, string>? Read(string key) => Sentence.Read(text, "notifications", key);
    }

    // A notice of the table's talk looks the same.
    private static bool AtATable(Casino casino, Account writer, string line) => casino.Games.Values.Any(table => table.SeatOf(writer) != null
        && line != "");

    private static (string Name, string Line)? Said(string text) =>
        text.Split(": ", 2) is [var name, var line] ? (name, line.EndsWith("...") ? line[..^3] : line) : null;

    private static Friendship? Relation(Casino casino, Account me, string name) =>
        Find(casino, name) is { } other ? casino.People.Friendships.Between(me, other) : null;

    private string? Boxes(Casino casino, Account me, string text)
    {
        var body = text.Contains('\n') ? text[(text.IndexOf('\n') + 1)..] : text;
        if (Read("users", "SEND_CHIPS_SUCCESS") is { } sent)
            return diary.Transfers.Any(gift => IsRecent(gift.At) && gift.From == me && gift.To.Name == sent["name"]
                && Claims.Whole(gift.Chips) == sent["money"]) ? null : "none have gone there";
        if (Is("users", "SEND_CHIPS_FAIL") && diary.Transfers.Any(gift => dog.Now - gift.At < 12 && gift.From == me)) return "they have gone";
        if (Is("alert", "GIVE_FRIEND_MONEY_REJ_BALANCE") && me.Balance >= 10_000) return $"the balance is {me.Balance}";
        if (Is("errors", "FRIEND_REQ_REJ_ALREADY") && casino.People.Friendships.Of(me).Any() == false) return "nobody is";
        if (Read("alert", "REFILL_BALANCE_REJ_BALANCE_TOO_HIGH_2") != null
            && casino.Ledger.Total(me) < 5000) return $"there are only {casino.Ledger.Total(me)}";
        if (Read("alert", "PRIVATE_CHAT_REJ_OFFLINE") is { } away && Find(casino, away["name"]) is { } reader
            && casino.People.Presence.IsOnline(reader)) return "that player is here";
        if (Read("alert", "PRIVATE_CHAT_REJ_MUTED") is { } muted
            && Find(casino, muted["name"])?.Muted.Contains(me.Id) == false) return "that player hasn't";
        if (Is("alert", "CHOOSE_GAME_REJ_BALANCE") && me.Balance > 500_000) return $"there are {me.Balance}";
        if (Is("alert", "BUY_GIFT_REJ_NOT_ENOUGH_BALANCE") && me.Balance > 50_000) return $"there are {me.Balance}";
        if (Is("errors", "REJ_SUBSCRIPTION_EXPIRED") && me.IsVip(casino.Now)) return "the player is a VIP";
        if (Is("alert", "CHOOSE_CHAIR_REJ_SUBSCRIPTION_EXPIRED") && me.IsVip(casino.Now)) return "the player is a VIP";
        if (Is("errors", "REJ_SHUTDOWN") && !casino.Closing) return "it isn't";
        if (Read("gamechooser", "AD_VIEWED") is { } seen)
            return diary.Bookings.Any(booking => IsRecent(booking.At) && booking.Player == me && booking.Reason == Reason.Advert
                && Claims.Whole(booking.Chips) == seen["money"]) ? null : "they haven't come";
        if (Read("login", "ERROR_USERNAME_UNKNOWN") is { } unknown && casino.Accounts.Find(unknown["name"]) != null) return "there is such an account";
        if (Read("alert", "SEAT_LOST") is { } lost && casino.Games.Values.Any(table => table.Name == lost["name"]
            && table.SeatOf(me) != null)) return "the seat is still there";
        if (Read("profile", "LOGOUT_CLOSE_GAMES") is { } open && casino.GamesOf(me) is { } games
            && games.Count(table => table.Tournament == null) is var count && $"{count}" != open["count"])
            return $"there are {count}: " + string.Join(", ", games.Select(table => table.Instance));
        if (Is("menu", "LEAVE_HAND") && !casino.Games.Values.OfType<PokerTable>().Any(table => table.IsPlayedFor(me)
            && table.SeatOf(me)!.Paid > 0)) return "there is no bet in any hand";
        // What didn't get through has cost nothing.
        if (Is("errors", "UNDONE") && diary.Bookings.LastOrDefault(booking => booking.Player == me && booking.Chips < 0
            && booking.Reason != Reason.Operator) is { } paid && deeds.LastOrDefault() is var (at, deed)
            && paid.At >= at && new[] { "BUY_IN", "REBUY", "GIVE_FRIEND", "BUY_GIFT", "REGISTER" }
                .Any(deed.StartsWith)) return $"{-paid.Chips} chips have gone for {deed}";
        return null;

        bool Is(string module, string key) => text == Localized.Get(module, key) || body == Localized.Get(module, key);
        Dictionary<string, string>? Read(string module, string key) => Sentence.Read(text, module, key) ?? Sentence.Read(body, module, key);
    }
}
