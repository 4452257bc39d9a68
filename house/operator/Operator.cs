using System.Globalization;

namespace house.@operator;

/// <summary>The commands of whoever runs the house: to try things out, and to break them on purpose.</summary>
public sealed class Operator
{
    private readonly Casino casino;
    private readonly SortedDictionary<string, (string Usage, Func<Guest?, string[], string> Run)> commands = [];

    public Operator(Casino casino, Reception reception)
    {
        this.casino = casino;
        Add("help", "", _ => string.Join('\n', commands.Select(command => $"{command.Key} {command.Value.Usage}")));
        Add("log", "on|off", words => (casino.Log.ShowsTraffic = words[0] == "on") ? "Traffic is shown" : "Traffic is not shown");
        Add("seed", "N", words => $"The seed is {casino.RandomSource.Seed = int.Parse(words[0])}");
        Add("shutdown", "SECONDS", words =>
        {
            casino.ShutDown(int.Parse(words[0]));
            return "";
        });
        Add("fickle", "PERCENT", words =>
        {
            reception.BeFickle(int.Parse(words[0]));
            return $"{words[0]} of a hundred requests are refused or ignored";
        });
        Add("who", "", _ => string.Join('\n', casino.Guests.Where(guest => guest.IsLoggedIn).Select(Describe)));
        Add("ledger", "", _ => casino.Ledger.AddsUp
            ? "The chips add up"
            : $"{Wire.Text(casino.Ledger.GivenOut)} chips were given out, but {Wire.Text(casino.Ledger.Counted)} are there");
        AddForPlayer("balance", "N", (guest, words) => SetBalance(guest.Account, Amount(words)));
        AddForPlayer("points", "N", (guest, words) => SetPoints(guest.Account, (long)Amount(words)));
        AddForPlayer("vip", "DAYS", (guest, words) => SetVipDays(guest.Account, (double)Amount(words)));
        AddForPlayer("levelup", "", (guest, _) => Levels.Rise(guest.Account, Latest<GameInstance>(guest), wholeLevel: true));
        AddForPlayer("jackpot", "slot|vpoker|texas_holdem_bb [AMOUNT]", (guest, words) =>
            casino.Jackpots.Pay(words[0], guest.Account, words.Length > 1 ? Amount(words[1..]) : casino.Jackpots[words[0]]));
        AddForPlayer("bonus", "first|info|loop", (guest, words) => OfferBonus(guest, words[0]));
        AddForPlayer("disconnect", "[REASON]", (guest, words) => casino.PutOut(guest, Wire.Pipe("core", "DISCONNECT", words.FirstOrDefault() ?? "")));
        AddForPlayer("kick", "", (guest, _) => casino.PutOut(guest, Wire.Pipe("player", "KICKED")));
        AddForPlayer("ban", "", (guest, _) =>
        {
            guest.Account.Banned = true;
            casino.PutOut(guest, Wire.Pipe("player", "BANNED"));
        });
        AddForPlayer("drop", "", (guest, _) => CutOff(guest));
        AddForPlayer("mute", "SECONDS", (guest, words) => Mute(guest, (double)Amount(words)));
        AddForPlayer("garble", "", (guest, _) => Garble(guest));
        AddForPlayer("reject", "COMMAND FIELDS...", (guest, words) => reception.RefuseNext(guest, words[0], words[1..]));
        AddForPlayer("ignore", "COMMAND", (guest, words) => reception.IgnoreNext(guest, words[0]));
        AddForPlayer("next", "cards XX XX ...", (guest, words) => Latest<IDealsCards>(guest).NextCards = Cards(Latest<IDealsCards>(guest), words));
        AddForPlayer("send", "TEXT", (guest, words) => Send(guest, string.Join(' ', words)));
    }

    /// <summary>The game of this kind that a player has joined last.</summary>
    public static T Latest<T>(Guest guest) =>
        guest.Games.OfType<T>().LastOrDefault() ?? throw new InvalidOperationException("the player is at no table");

    /// <summary>The first word as an amount.</summary>
    public static decimal Amount(string[] words) =>
        decimal.Parse(words[0], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);

    /// <summary>A command about the whole house; it returns its answer.</summary>
    public void Add(string name, string usage, Func<string[], string> run) =>
        commands.Add(name, (usage, (_, words) => run(words)));

    /// <summary>A command about one player who is online.</summary>
    public void AddForPlayer(string name, string usage, Action<Guest, string[]> run)
    {
        commands.Add(name, (usage, Run));

        string Run(Guest? guest, string[] words)
        {
            if (guest == null) return "Nobody is online";
            run(guest, words);
            return "";
        }
    }

    /// <summary>Runs one command; "as NAME" before it says whom it concerns when several players are online.</summary>
    public string Run(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var guest = casino.Guests.LastOrDefault(guest => guest.IsLoggedIn);
        if (words is ["as", var name, ..])
        {
            guest = casino.Accounts.Find(name) is { } player ? casino.GuestOf(player) : null;
            words = words[2..];
        }
        if (words.Length == 0) return "";
        if (!commands.TryGetValue(words[0], out var command))
            return $"There is no command \"{words[0]}\"; try help";
        try
        {
            casino.Accounts.MarkChanged();
            return command.Run(guest, words[1..]);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException or OverflowException
            or KeyNotFoundException or InvalidOperationException or Refusal)
        {
            return $"{words[0]} {command.Usage}: {e.Message}";
        }
    }

    // Like a cable that is pulled out: the last words of both sides are lost, and only then does anybody notice.
    private void CutOff(Guest guest)
    {
        guest.CutOff();
        casino.Scheduler.After(1, () => casino.Drop(guest));
    }

    private static List<Card> Cards(IDealsCards game, string[] words) =>
        words is ["cards", .. var texts] && texts.Select(game.ReadCard).ToList() is var cards && cards.Distinct().Count() == cards.Count
            ? cards
            : throw new FormatException("name each card once");

    // In a JSON message the table's name stands without the sign.
    private static void Send(Guest guest, string text) =>
        guest.Send(text.Contains("@T") ? text.Replace("@T", (text[0] == '{' ? "" : "@") + Latest<GameInstance>(guest).Instance) : text);

    private static string Describe(Guest guest) =>
        $"{guest.Account.Name}: {Wire.Text(guest.Account.Balance)} chips, {string.Join(", ", guest.Games.Select(game =>
            game.SeatOf(guest.Account) is { } seat ? $"{game.Name} ({Wire.Text(seat.Chips)})" : game.Name))}";

    private void SetBalance(Account player, decimal chips)
    {
        casino.Ledger.Take(player, player.Balance, Reason.Operator);
        casino.Ledger.Give(player, chips, Reason.Operator);
    }

    private void SetPoints(Account player, long points)
    {
        casino.Ledger.TakePoints(player, player.Points, Reason.Operator);
        casino.Ledger.GivePoints(player, points, Reason.Operator);
    }

    private void SetVipDays(Account player, double days)
    {
        casino.Ledger.EndVip(player);
        casino.Ledger.GiveVipDays(player, days, Reason.Operator);
    }

    private static void OfferBonus(Guest guest, string which)
    {
        var terms = new Record
        {
            ["first_login_bonus_chips"] = "5000",
            ["first_login_bonus_subs_days"] = "3",
            ["first_login_bonus_pdbt_perc"] = "50",
            ["first_login_bonus_pdbt_days"] = "2",
            ["loop_bonus_chips"] = "1000",
            ["loop_rounds_n"] = "20",
            ["loops_n"] = "5",
            ["rounds_n"] = "0",
            ["games"] = GameCatalogue.Managers,
            ["end_date"] = "2030-01-01 12:00:00",
        };
        guest.Send(which switch
        {
            "first" => Wire.Json("auth", "REACTIVATION_BONUS_FIRST_LOGIN", terms),
            "info" => Wire.Json("auth", "REACTIVATION_BONUS_INFO", terms),
            "loop" => Wire.Json(Latest<GameInstance>(guest).Instance, "REACTIVATION_BONUS_LOOP", terms),
            _ => throw new FormatException("there is no such bonus"),
        });
    }

    private void Mute(Guest guest, double seconds)
    {
        guest.MutedUntil = casino.UptimeIn(seconds);
        casino.Scheduler.After(seconds, () => { });
    }

    private static void Garble(Guest guest)
    {
        guest.Connection.Garbles = true;
        guest.Send(Wire.Pipe("core", "PING_ACK", 0));
    }
}
