using System.Globalization;
using core.runtime;
using house.accounts;
using house.cards;
using house.desks;
using house.net;
using house.table;
using house.web;

namespace house;

/// <summary>The commands of whoever runs the house: to try things out, and to break them on purpose.</summary>
public sealed class Operator
{
    private readonly Casino casino;
    private readonly Reception reception;
    private readonly ClientSettings settings;
    private readonly Dictionary<string, (string Usage, Func<Guest?, string[], string> Run)> commands;

    public Operator(Casino casino, Reception reception, ClientSettings settings)
    {
        this.casino = casino;
        this.reception = reception;
        this.settings = settings;
        commands = new()
        {
            ["help"] = ("", (_, _) => string.Join('\n', commands!.Select(command => $"{command.Key} {command.Value.Usage}"))),
            ["log"] = ("on|off", (_, words) => Say(casino.HouseLog.ShowsTraffic = words[0] == "on", "Traffic is shown", "Traffic is not shown")),
            ["seed"] = ("N", (_, words) => $"The seed is {casino.RandomSource.Seed = int.Parse(words[0])}"),
            ["update"] = ("CODE", (_, words) => $"The next client is refused with {settings.Refusal = int.Parse(words[0])}"),
            ["archive"] = ("", (_, _) => $"The texts are now in {settings.Archive = $"house-{casino.Now.ToUnixTimeSeconds()}.zip"}"),
            ["shutdown"] = ("SECONDS", (_, words) => Do(() => casino.ShutDown(int.Parse(words[0])))),
            ["who"] = ("", (_, _) => string.Join('\n', casino.Guests.Where(guest => guest.IsLoggedIn).Select(Describe))),
            ["balance"] = ("N", With((guest, words) => Balance(guest, Amount(words)))),
            ["points"] = ("N", With((guest, words) =>
            {
                guest.Account.Points = (int)Amount(words);
                guest.Send(Wire.Pipe("player", "GET_PLAYER_XP_ACK", guest.Account.Points, PlayerDesk.PointsForVipDay));
            })),
            ["vip"] = ("DAYS", With((guest, words) =>
            {
                guest.Account.VipUntil = casino.Now.AddDays((double)Amount(words));
                guest.Send(Wire.Json("player", "GET_SUBSCRIPTION_STATUS_ACK", PlayerDesk.Subscription(guest.Account, casino.Now)));
            })),
            ["levelup"] = ("", With((guest, _) => casino.Rise(guest.Account, Table(guest), wholeLevel: true))),
            ["jackpot"] = ("GROUP [AMOUNT]", With((guest, words) => HitJackpot(guest, words[0], words.Length > 1 ? Amount(words[1..]) : casino.Jackpots[words[0]]))),
            ["bonus"] = ("first|info|loop", With((guest, words) => OfferBonus(guest, words[0]))),
            ["disconnect"] = ("[REASON]", With((guest, words) => casino.PutOut(guest, Wire.Pipe("core", "DISCONNECT", words.FirstOrDefault() ?? "")))),
            ["kick"] = ("", With((guest, _) => casino.PutOut(guest, Wire.Pipe("player", "KICKED")))),
            ["ban"] = ("", With((guest, _) =>
            {
                guest.Account.Banned = true;
                casino.PutOut(guest, Wire.Pipe("player", "BANNED"));
            })),
            ["drop"] = ("", With((guest, _) => casino.Drop(guest))),
            ["mute"] = ("SECONDS", With((guest, words) => Mute(guest, (double)Amount(words)))),
            ["garble"] = ("", With((guest, _) => Garble(guest))),
            ["reject"] = ("COMMAND FIELDS...", With((guest, words) => reception.RefuseNext(guest, words[0], words[1..]))),
            ["next"] = ("cards XX XX ...", With((guest, words) => Table(guest).NextCards = Cards(words))),
            ["send"] = ("TEXT", With((guest, words) => Send(guest, string.Join(' ', words)))),
        };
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
        if (!commands.TryGetValue(words[0], out var command)) return $"There is no command \"{words[0]}\"; try help";
        try
        {
            var answer = command.Run(guest, words[1..]);
            casino.Save();
            return answer;
        }
        catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException or OverflowException or KeyNotFoundException or InvalidOperationException)
        {
            return $"{words[0]} {command.Usage}: {e.Message}";
        }
    }

    private static Func<Guest?, string[], string> With(Action<Guest, string[]> run) => (guest, words) =>
    {
        if (guest == null) return "Nobody is online";
        run(guest, words);
        return "";
    };

    private static string Do(Action action)
    {
        action();
        return "";
    }

    private static string Say(bool yes, string one, string other) => yes ? one : other;

    private static decimal Amount(string[] words) => decimal.Parse(words[0], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture);

    private static List<Card> Cards(string[] words) =>
        words is ["cards", .. var texts] && texts.Select(Card.Parse).ToList() is var cards && cards.Distinct().Count() == cards.Count
            ? cards
            : throw new FormatException("name each card once");

    private static PokerTable Table(Guest guest) => guest.Tables.LastOrDefault() ?? throw new InvalidOperationException("the player is at no table");

    // In a JSON message the table's name stands without the sign.
    private static void Send(Guest guest, string text) =>
        guest.Send(text.Contains("@T") ? text.Replace("@T", (text[0] == '{' ? "" : "@") + Table(guest).Rules.Instance) : text);

    private string Describe(Guest guest) =>
        $"{guest.Account.Name}: {Wire.Text(guest.Account.Balance)} chips, {string.Join(", ", guest.Tables.Select(table =>
            table.SeatOf(guest.Account) is { } seat ? $"{table.Rules.Name} ({Wire.Text(seat.Chips)})" : table.Rules.Name))}";

    private void Balance(Guest guest, decimal amount)
    {
        guest.Account.Balance = amount;
        casino.SayBalance(guest.Account);
    }

    private void HitJackpot(Guest guest, string group, decimal amount)
    {
        var player = guest.Account;
        casino.Jackpots[group] = Math.Max(0, casino.Jackpots[group] - amount);
        guest.Send(Wire.Json(Jackpots.ManagerOf(group), "JACKPOT_HIT", new Record
        {
            ["jackpot_group"] = group,
            ["jackpot"] = Wire.Text(casino.Jackpots[group]),
            ["player"] = new Record
            {
                ["won"] = Wire.Text(amount),
                ["hashed_id"] = player.Id,
                ["display_name"] = player.Name,
                ["avatar_url"] = casino.Picture(player),
            },
        }));
        Balance(guest, player.Balance + amount);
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
            "loop" => Wire.Json(Table(guest).Rules.Instance, "REACTIVATION_BONUS_LOOP", terms),
            _ => throw new FormatException("there is no such bonus"),
        });
    }

    private void Mute(Guest guest, double seconds)
    {
        guest.MutedUntil = casino.Now.AddSeconds(seconds);
        casino.Scheduler.After(seconds, () => { });
    }

    private static void Garble(Guest guest)
    {
        guest.Connection.Garbles = true;
        guest.Send(Wire.Pipe("core", "PING_ACK", 0));
    }
}
