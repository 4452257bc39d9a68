/*
 * Plays the part of an erratic client in a tournament house. Live is the heartbeat: every few
 * seconds it either connects or has Act do something at random. Apart from that, Answer replies to
 * the tournament tables when it is this player's turn. Both end in Send, which hands the request
 * to the reception as text, as if it came over the wire. The Random is the caller's, so a seed
 * fixes the whole run.
 */
using house.games.poker;
using house.games.poker.hands;
using house.games.tournaments;

namespace tests.house.games.tournaments;

/// <summary>
/// Somebody who registers for whatever is offered, and then does everything a person can: plays by chance,
/// falls asleep, withdraws, leaves the table and comes back, watches other tables, loses the connection and
/// logs out.
/// </summary>
internal sealed class RestlessEntrant
{
    /// <summary>
    /// Each entry is equally likely, so IM_BACK, which is here twice, comes twice as often. Many do
    /// not fit the state of the table, and it has to cope with them.
    /// </summary>
    private static readonly string[] Fidgets =
    [
        "SIT_OUT", "SIT_IN", "IM_BACK", "IM_BACK", "SIT_OUT_NEXT_ROUND|Y", "SIT_IN_NEXT_BIG_BLIND|Y", "LEAVE_CHAIR", "CHOOSE_CHAIR|-1",
        "BUY_IN|200", "REBUY|200", "BET|20", "FOLD", "ATTACH_VIEW", "QUIT_GAME", "CHAT|Hello",
    ];

    private readonly Room room;
    private readonly Random random;
    /// <summary>
    /// Null until the first connection, and afterwards possibly one that is gone.
    /// </summary>
    private Guest? guest;

    public RestlessEntrant(Room room, Random random, string name)
    {
        this.room = room;
        this.random = random;
        Account = room.Casino.OpenAccount(name, "", 1_000_000);
        Casino.Ledger.GivePoints(Account, 100_000, Reason.Operator);
        // Listens from the start to each tournament table as it opens, including those where this
        // player does not sit; Answer sorts the questions out.
        Casino.Opened += game =>
        {
            if (game is TournamentTable table) table.Asked += question => Answer(table, question);
        };
        Live();
    }

    public Account Account { get; }

    private Casino Casino => room.Casino;

    /// <summary>
    /// Books the next turn before acting, 1 to 29 seconds ahead, so the chain does not depend on
    /// what the action does.
    /// </summary>
    private void Live() => Casino.Scheduler.After(random.Next(1, 30), () =>
    {
        Live();
        if (guest is not { IsGone: false }) Connect();
        else Act(guest);
    });

    private void Connect()
    {
        // Must be read before guest is replaced, since the old session is what a reconnect needs.
        var session = guest?.Session;
        guest = Room.Connect(Casino);
        // Two times in three an earlier session is resumed; otherwise, and on the first
        // connection, this is a fresh login.
        Send("auth", session != null && random.Next(3) > 0
            ? $"RECONNECT|{Account.Id}|{session}|android|test"
            : $"LOGIN_SEAMLESS|{room.Reception.Auth.IssueToken(Account, false)}|android|test");
    }

    private void Act(Guest at)
    {
        // Empties what has piled up for this guest; the text itself is thrown away.
        at.Flush(Casino.Uptime, _ => { }, Task.CompletedTask);
        foreach (var unseen in at.Games.Where(game => !game.Audience.Has(Account)).ToList())
            Send(unseen.Instance, "ATTACH_VIEW");
        var all = Casino.Tournaments.All;
        // There must be at least one tournament, or the index fails. So the house has to be
        // started before the first turn comes.
        var any = all[random.Next(all.Count)];
        // Of twenty outcomes 0 to 2 register and 9 to 14 fidget at a table. An 8 logs out one time
        // in four and otherwise falls through to fidgeting. From 15 on nothing happens, nor does a
        // fidget without a table.
        switch (random.Next(20))
        {
            case < 3: Send(any.Name, "REGISTER|backroom"); break;
            case 3: Send(any.Name, "UNREGISTER"); break;
            case 4 or 5: Send(any.Name, $"CHOOSE_GAME|{any.Name}/{random.Next(1, 4)}"); break;
            case 6: Send("tpoker_holdem_tour", "SUBSCRIBE_OR_GET_COMPLETED_TOURNAMENT_INFO|" + any.Name); break;
            case 7: Casino.Drop(at); break;
            case 8 when random.Next(4) == 0: Send("auth", "LOGOUT"); break;
            case < 15 when at.Games.Count > 0: Send(at.Games[random.Next(at.Games.Count)].Instance, Fidgets[random.Next(Fidgets.Length)]); break;
        }
    }

    /// <summary>
    /// Ignores other players' questions and, one time in fifteen, its own, so that the table's time
    /// limit is tried as well.
    /// </summary>
    private void Answer(PokerTable table, Question question)
    {
        if (question is not { Kind: QuestionKind.Turn } || question.Seat.Player != Account
            || random.Next(15) == 0)
            return;
        var choice = table.Hand!.ChoiceOf(question.Seat);
        // Folds three times in ten, calls four times, makes the least raise once and the greatest
        // twice.
        var request = random.Next(10) switch
        {
            < 3 => "FOLD",
            < 7 => "BET|" + Wire.Text(choice.Call),
            7 => "BET|" + Wire.Text(choice.LeastRaise),
            _ => "BET|" + Wire.Text(choice.GreatestRaise),
        };
        // Up to four seconds pass before the answer, and by then the connection may be gone, in
        // which case Send drops it.
        Casino.Scheduler.After(random.NextDouble() * 4, () => Send(table.Instance, request));
    }

    private void Send(string manager, string request)
    {
        if (guest is { IsGone: false }) room.Reception.Receive(guest, $"@{manager}|CA_MSG_{request}");
    }
}
