using house.games.poker.hands;

namespace house.games.poker;

/// <summary>Describes a whole table to someone who has just come to it.</summary>
internal static class Snapshot
{
    /// <summary>Which of these seats wear the VIP key.</summary>
    public static string Subscriptions(PokerTable table, IEnumerable<PokerSeat> seats) => Wire.Json(table.Instance, "PLAYER_SUBSCRIPTIONS", new Record
    {
        ["player_subscriptions"] = seats.Select(seat => new Record { ["chair"] = seat.Chair, ["active"] = Wire.Text(seat.Player.IsVip(table.Now)) }),
    });

    public static Record Of(PokerTable table, Account viewer)
    {
        var hand = table.Hand;
        var asked = hand?.Question is { Answer: null } question ? question : null;
        var left = asked == null ? 0 : (asked.Until - table.Casino.Uptime).TotalSeconds;
        var pool = asked?.Kind == QuestionKind.Turn ? Math.Min(left, asked.Seat.TimeBank) : 0;
        var state = new Record
        {
            ["creator_player_hashed_id"] = table.Rules.Creator,
            ["round_id"] = Wire.Text(hand?.Id),
            ["acting_player_idx"] = asked?.Seat.Chair ?? -1,
            ["dealer"] = hand?.Dealer.Chair ?? -1,
            ["state"] = (int)table.State,
            ["cards"] = hand?.Board.Select(card => card.ToString()) ?? [],
            ["pots"] = hand?.PotRecords() ?? [],
            ["normal_time_left"] = (int)(left - pool),
            ["pool_time_left"] = (int)pool,
            ["game_level_progress"] = Levels.Of(viewer, table.Rules.Manager),
            ["players"] = table.Seats.Select(seat => Describe(table, seat, viewer)),
        };
        if (asked?.Kind == QuestionKind.Turn && asked.Seat.Player == viewer)
        {
            var choice = hand!.ChoiceOf(asked.Seat);
            state["min_raise_bet"] = Wire.Text(choice.LeastRaise);
            state["max_raise_bet"] = Wire.Text(choice.GreatestRaise);
        }
        return state;
    }

    private static Record Describe(PokerTable table, PokerSeat seat, Account viewer)
    {
        var open = seat.Shown || seat.Player == viewer;
        Card[] board = [.. table.Hand?.Board ?? []];
        var player = seat.Describe();
        // The hand that took the last chips isn't over until new ones have come.
        if (table.IsRebuying(seat)) player["state"] = (int)SeatState.Playing;
        player["current_bet"] = Wire.Text(seat.Bet);
        player["fold"] = Wire.Text(seat.Folded);
        player["timeout"] = Wire.Text(seat.TimedOut);
        player["kicked"] = Wire.Text(seat.IsSentAway);
        player["hand"] = seat.Cards.Select(card => open ? card.ToString() : "0");
        player["best_hand"] = seat.Shown
            ? HandValue.Best(seat.Cards, board).Select(card => card.ToString())
            : [];
        player["best_hand_rank"] = open && seat.Cards.Length > 0
            ? HandValue.Of(seat.Cards, board).ToString("x")
            : "0";
        return player;
    }
}
