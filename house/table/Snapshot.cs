/*
 * Gives a viewer the running state of a table as three JSON messages, tagged with the table's
 * instance name: the game, the avatars and the subscriptions. The game message takes its clocks
 * from the hand's open question and its players from the seats, described one by one. What it
 * holds depends on the viewer, because hidden cards are masked and raise limits go to the player
 * whose turn it is.
 */
using core.runtime;
using house.accounts;
using house.cards;
using house.net;

namespace house.table;

/// <summary>Describes a whole table to someone who has just come to it.</summary>
internal static class Snapshot
{
    /// <summary>
    /// An iterator: nothing is read until the caller enumerates, and each message is built when it
    /// is asked for. If the table changes between two of them, they describe different moments.
    /// </summary>
    public static IEnumerable<string> Of(PokerTable table, Account viewer)
    {
        var name = table.Rules.Instance;
        yield return Wire.Json(name, "GAME_STATE", State(table, viewer));
        yield return Wire.Json(name, "PLAYER_AVATARS", new Record
        {
            ["player_avatars"] = table.Seats.Select(seat => new object[] { seat.Chair, table.Picture(seat.Player) }),
        });
        yield return Wire.Json(name, "PLAYER_SUBSCRIPTIONS", new Record
        {
            ["player_subscriptions"] = table.Seats.Select(seat => new Record { ["chair"] = seat.Chair, ["active"] = Wire.Text(seat.Player.IsVip(table.Now)) }),
        });
    }

    private static Record State(PokerTable table, Account viewer)
    {
        var hand = table.Hand;
        // A question already answered counts as none, so the acting chair becomes -1 and both
        // clocks 0.
        var asked = hand?.Question is { Answer: null } question ? question : null;
        var left = asked == null ? 0 : (asked.Until - table.Now).TotalSeconds;
        // On a turn the deadline includes the time bank, and normal time runs out first. With a
        // bank of 20, 25 seconds left give 5 normal and 20 pool; 12 left give 0 and 12.
        var pool = asked?.Kind == QuestionKind.Turn ? Math.Min(left, asked.Seat.TimeBank) : 0;
        var state = new Record
        {
            ["creator_player_hashed_id"] = table.Rules.Creator,
            ["round_id"] = Wire.Text(hand?.Id),
            ["acting_player_idx"] = asked?.Seat.Chair ?? -1,
            ["dealer"] = hand?.Dealer.Chair ?? -1,
            ["state"] = (int)table.Voice.State,
            ["cards"] = hand?.Board.Select(card => card.ToString()) ?? [],
            ["pots"] = hand?.PotRecords() ?? [],
            ["normal_time_left"] = (int)(left - pool),
            ["pool_time_left"] = (int)pool,
            ["game_level_progress"] = Levels.Of(viewer, table.Rules.Manager),
            ["players"] = table.Seats.Select(seat => Describe(table, seat, viewer)),
        };
        // A question here implies a hand, since it was read from one.
        if (asked?.Kind == QuestionKind.Turn && asked.Seat.Player == viewer)
        {
            var choice = hand!.ChoiceOf(asked.Seat);
            state["min_raise_bet"] = Wire.Text(choice.LeastRaise);
            state["max_raise_bet"] = Wire.Text(choice.GreatestRaise);
        }
        return state;
    }

    private static Record Describe(PokerTable table, Seat seat, Account viewer)
    {
        // Closed cards go out as "0" each, so the viewer still learns how many a seat holds.
        var open = seat.Shown || seat.Player == viewer;
        // Stays empty for closed or missing cards, which makes the rank "0". A viewer's own
        // unshown cards get a rank but no best hand.
        Card[] known = open && seat.Cards.Length > 0 ? [.. seat.Cards, .. table.Hand?.Board ?? []] : [];
        return new Record
        {
            ["hashed_id"] = seat.Player.Id,
            ["display_name"] = seat.Player.Name,
            ["chair"] = seat.Chair,
            ["chips"] = Wire.Text(seat.Chips),
            ["current_bet"] = Wire.Text(seat.Bet),
            ["fold"] = Wire.Text(seat.Folded),
            ["state"] = (int)seat.State,
            ["platform"] = "android",
            ["privileges_raw"] = "0",
            ["streaming_enabled"] = "0",
            ["md5_ip_address"] = "",
            ["timeout"] = Wire.Text(seat.TimedOut),
            ["hand"] = seat.Cards.Select(card => open ? card.ToString() : "0"),
            ["best_hand"] = seat.Shown ? HandValue.Best(known).Select(card => card.ToString()) : [],
            ["best_hand_rank"] = known.Length > 0 ? HandValue.Of(known).ToString("x") : "0",
        };
    }
}
