/*
 * Follows the players of a tournament through refusals, moves, exits and postal prizes. A reseat
 * goes to Move for our own player, which reuses or renames a table, or to MoveOther, which updates
 * whichever of the two tables is open. Both end in Seat. An exit is stored in
 * TexasHoldem.tour_winner_list under the sender's name, newest first, and our own is also
 * announced. Prizes that need an address become pending delivery items.
 */
using core.models.players;
using core.models.poker;
using core.state.alerts;
using core.state.shop;
using core.tours;
using static core.messages.poker.Refusal;
using static core.net.DataFormats;

namespace core.messages.poker.tournaments;

/// <summary>
/// A tournament's players: registering, moving between tables, falling out, and the
/// prizes that are sent by post.
/// </summary>
internal static class TournamentPlayers
{
    /// <summary>
    /// The first field after the reason in field 2, where the groups of three for STAT_LIMIT begin.
    /// </summary>
    private const int FirstLimit = 3;

    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_REGISTER_REJ", DELIMITED, RegisterRefused },
        { "CA_MSG_RESEAT_PLAYER", JSON, Reseat },
        { "CA_MSG_PLAYER_FELL_OUT", JSON, FellOut },
        { "CA_MSG_SPECIAL_PRIZE_CONTACT_FORM_Q", JSON, AskAddress },
    };

    /// <summary>
    /// For each reason, the figures to show and the message field that holds each: for BALANCE, the
    /// balance is in field 3 and the fee in field 4.
    /// </summary>
    private static readonly Dictionary<string, Figure[]> RegisterRefusals = new()
    {
        ["BALANCE"] = [new("chip_balance", 3), new("chip_fee", 4)],
        ["MAXED"] = [new("max_players_n", 3)],
        ["MIN_REG_AGE"] = [new("registered_before_date", 3), new("player_reg_date", 4)],
        ["XP"] = [new("xp_balance", 3), new("tour_fee", 4)],
    };

    /// <summary>
    /// The server's name for a limit, with the names under which the tournament's figure and the
    /// player's are shown. The upper and the lower limit share one player name, since the same
    /// figure is held against both.
    /// </summary>
    private static readonly Dictionary<string, (string tournament, string player)> Limits = new()
    {
        ["max_efficiency"] = ("tour_max_efficiency", "player_efficiency"),
        ["max_rounds_n"] = ("tour_max_rounds_n", "player_rounds_n"),
        ["min_efficiency"] = ("tour_min_efficiency", "player_efficiency"),
        ["min_rounds_n"] = ("tour_min_rounds_n", "player_rounds_n"),
    };

    private static void RegisterRefused(InboundMessage message)
    {
        // The other reasons have fixed fields and use the table above. This one lists as many
        // limits as were missed, so its figures are worked out from the message.
        if (message.Text(2) != "STAT_LIMIT")
        {
            Show(message, AlertID.HOLDEM_TOUR_REGISTER_REJ, RegisterRefusals);
            return;
        }
        // Each limit that the player missed: its name, the tournament's figure, the player's own.
        var figures = new List<Figure>();
        // Fields 3 to 5 reading min_rounds_n, 100, 40 give tour_min_rounds_n from field 4 and
        // player_rounds_n from field 5, and the next group starts at 6. An unknown limit is
        // skipped without losing the step, and a group cut short at the end is left out.
        for (var item = FirstLimit; message.Has(item + 2); item += 3)
            if (Limits.TryGetValue(message.Text(item), out var names))
                figures.AddRange([new(names.tournament, item + 1), new(names.player, item + 2)]);
        Show(message, AlertID.HOLDEM_TOUR_REGISTER_REJ, new Dictionary<string, Figure[]> { ["STAT_LIMIT"] = [.. figures] });
    }

    private static void Reseat(InboundMessage message)
    {
        var data = message.Json;
        // Both ends and the new chair are checked before anything changes, so a faulty message
        // can't take a player from one table without a place at the other.
        if (data.Nested("src") is not { } from || data.Nested("dst") is not { } to
            || to.Integer("chair") == null)
            message.Dropped("names no way");
        else if (data.Text("hashed_id") == Player.self.id) Move(message, from, to);
        else MoveOther(message, from, to);
    }

    // Either the new table is open here already, or the old one becomes it.
    private static void Move(InboundMessage message, Record from, Record to)
    {
        string source = from.Text("iname", ""), destination = to.Text("iname", "");
        var old = GameManager.getGameCoreByIname(source);
        if (GameManager.getGameCoreByIname(destination) is TexasHoldem table)
        {
            // When source and destination are the same table it must stay open, hence the
            // comparison. Otherwise the old one is closed, as the new one takes over.
            if (old != null && old != table) GameManager.deleteGameByIname(source);
        }
        else if (old is TexasHoldem moved)
        {
            // The old table object is kept and goes on under the new name. Its players and round
            // belong to the table we left, so both are cleared before Seat puts us in.
            GameManager.changeName(source, destination, to.Text("ename", ""));
            moved.removePlayers();
            moved.reset();
            table = moved;
        }
        else
        {
            message.Dropped("moves us from a table that isn't open");
            return;
        }
        table.controlpanel.state = ControlPanelState.ST_WAITING;
        Seat(message.Json, to, table);
        // Raised last, with the old names, when the table already has its new name and our seat.
        table.onGameNameChange(source, from.Text("ename", ""));
    }

    /// <summary>
    /// The two halves don't depend on each other. With only the old table open the player just
    /// leaves, with only the new one open the player just appears, and with neither nothing
    /// happens.
    /// </summary>
    private static void MoveOther(InboundMessage message, Record from, Record to)
    {
        var name = message.Json.Text("display_name", "");
        if (GameManager.getGameCoreByIname(from.Text("iname", "")) is TexasHoldem source
            && source.PlayerAt(from["chair"], message) is { } player)
        {
            source.Log(GameLog.Grey, name, "RESEAT", ("name", name), ("dest_table", to.Text("ename", "")));
            source.removePlayer(player);
            source.onChairLeft(player.chair);
            // The last player has gone, so what is left of the round is cleared and the empty
            // state announced.
            if (source.num_players == 0)
            {
                source.reset();
                source.onGameState();
            }
        }
        if (GameManager.getGameCoreByIname(to.Text("iname", "")) is TexasHoldem destination)
            Seat(message.Json, to, destination);
    }

    private static void Seat(Record data, Record to, TexasHoldem table)
    {
        // The player is built anew from the message, so nothing such as a bet or cards carries
        // over from the old table. Reseat has already made sure of the chair.
        var player = new Player
        {
            id = data.Text("hashed_id", ""),
            name = data.Text("display_name", ""),
            chair = to.Integer("chair", -1),
            avatar_url = data.Text("avatar_url", ""),
            stream_enabled = data["is_streaming_enabled"] is "1",
            privs = data.Integer("privileges_raw", 0),
            last_action = LastPlayerActionType.NONE,
            state = PlayerState.WAITING_TO_PLAY,
        };
        table.Seat(player);
        table.onChairChosen(player.chair);
    }

    private static void FellOut(InboundMessage message)
    {
        var data = message.Json;
        var entry = new Record
        {
            ["id"] = data.Text("hashed_id"),
            ["name"] = data.Text("display_name"),
            ["avatar_url"] = data.Text("avatar_url"),
            ["date"] = CoreClock.Local,
            ["place"] = data.Integer("place"),
            ["payout"] = Payout(data),
            ["iname"] = message.Sender(),
        };
        // The first exit of a tournament creates its list. The list is shared by reference, so the
        // changes below reach the stored one.
        if (!TexasHoldem.tour_winner_list.TryGetValue(message.Sender(), out var winners))
            TexasHoldem.tour_winner_list[message.Sender()] = winners = [];
        // Nobody finishes twice: this is another run of the same name.
        winners.RemoveAll(known => known.Text("id") == entry.Text("id"));
        winners.Insert(0, entry);

        // Someone else's exit only goes into the list. The events below are for our own.
        if (entry.Text("id") != Player.self.id) return;
        // Whoever has closed the table is told, too.
        TexasHoldem.onSelfFellOut(entry);
        foreach (var table in GameManager.open_games.OfType<TexasHoldem>()
            .Where(table => GameManager.getManagerFromIname(table.iname) == message.Sender()).ToList())
            table.onTourFellOut(entry);
    }

    private static Record? Payout(Record data)
    {
        if (data.Nested("prize") is not { } prize) return null;
        // Takes the second element of the first row, and only if it is a record. A row that is too
        // short or of another shape gives no satellite names instead of an error.
        var satellite = data.List("satellite_iname_info").FirstOrDefault() is IReadOnlyList<object?> and [_, Record names, ..] ? names : null;
        // A special prize counts only when the prize mentions it and special_prize describes it;
        // otherwise null is passed.
        var payout = HoldemTourList.Payout(
            prize.Number("chips", 0),
            prize.Text("satellite"),
            satellite == null ? null : Localization.addLocaleObject(satellite, null),
            prize["special"] == null || data.Nested("special_prize") is not { } special ? null : HoldemTourList.SpecialPrize(special));
        // Part of the chips, where they come in place of a seat.
        if (prize.Number("for_seat", 0) is > 0 and var forSeat) payout["for_seat"] = forSeat;
        return payout;
    }

    private static void AskAddress(InboundMessage message)
    {
        var prize = message.Json.Nested("prize");
        // The picture may be plain text or something else, such as a record by language, so
        // image_url is read twice: the cast gives null for anything but text, and Names gets the
        // value as it came.
        Global.addDeliveryItem(new DeliveryItem
        {
            id = message.Json.Integer("contact_id", 0),
            type = DeliveryItemType.TOUR,
            description = PrizeDelivery.Names(prize?["description"]),
            img_url_str = prize?["image_url"] as string,
            img_url_locale = PrizeDelivery.Names(prize?["image_url"]),
            click_url = prize?["click_url"] as string,
            date = CoreClock.Local,
            is_pending = true,
            form_data = PrizeDelivery.Contact(message.Json.Nested("contact"), note: null),
        });
        Global.onDeliveryItemAdded();
    }
}
