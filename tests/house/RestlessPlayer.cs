/*
 * Drives one account through the house by chance, using nothing but timers and text requests. A
 * repeating step connects when no living guest is held, looks for a table when none is known, and
 * otherwise sends that table a random request. Replies are read only when the owner calls Listen,
 * which flushes the guest's texts and hands each to Hear; Hear updates id, session, table and
 * chair and books a fitting answer. Those four fields are the player's own picture of the house,
 * so a request may well come at the wrong moment.
 */
namespace tests.house;

/// <summary>
/// Somebody who plays by chance and does everything a person can: comes, goes, sits out, falls asleep, loses
/// the connection and comes back to it, opens tables and leaves them. Speaks the clients' language, but
/// without a network.
/// </summary>
internal sealed class RestlessPlayer
{
    private const string Lobby = Room.Lobby;

    private readonly Casino casino;
    private readonly Reception reception;
    private readonly Random random;
    private Guest? guest;
    /// <summary>
    /// The id and session outlive a connection, for RECONNECT needs both; table and chair are
    /// cleared by each Connect. An empty table means none is known, and "-" means no chair.
    /// </summary>
    private string id = "", session = "", table = "", chair = "-";

    public RestlessPlayer(Casino casino, Reception reception, Random random, string name)
    {
        (this.casino, this.reception, this.random) = (casino, reception, random);
        Account = casino.OpenAccount(name, "", 200_000);
        // Who can rise no further gets no chips for it.
        Account.Levels[Lobby] = Levels.Highest;
        Live();
    }

    public Account Account { get; }

    /// <summary>Reads what has come and reacts to it.</summary>
    public void Listen()
    {
        // Null until the first step has connected, 1 to 39 seconds after construction.
        if (guest is not { } at) return;
        List<string> texts = [];
        // The texts are gathered before any is heard, because Hear may send a request at once,
        // which must not happen in the middle of the flush.
        at.Flush(casino.Uptime, texts.Add, Task.CompletedTask);
        foreach (var text in texts) Hear(at, text);
    }

    private void Live()
    {
        casino.Scheduler.After(random.Next(1, 40), () =>
        {
            // Booked before acting, so the chain goes on whichever branch is taken, with one step
            // pending at a time.
            Live();
            if (guest is not { IsGone: false }) Connect();
            else if (table == "") Look();
            else Fidget();
        });
    }

    private void Connect()
    {
        if (guest != null) casino.Drop(guest);
        guest = Room.Connect(casino);
        (table, chair) = ("", "-");
        // Two draws of three resume a known session; the third, or a session emptied by
        // RECONNECT_REJ, logs in afresh.
        if (session != "" && random.Next(3) > 0) Send("auth", $"RECONNECT|{id}|{session}|android|test");
        else Send("auth", $"LOGIN_SEAMLESS|{reception.Auth.IssueToken(Account, false)}|android|test");
    }

    /// <summary>
    /// Draws 2 to 4 ask for one of the tables 1 to 4. The table field stays empty until Hear learns
    /// of a table, so after a refusal the next step simply looks again.
    /// </summary>
    private void Look() => Send(Lobby, random.Next(5) switch
    {
        0 => "CHOOSE_GAME_RANDOM_BUY_IN",
        1 => "CREATE_GAME|seats=4|sb=2.5|normT=8|privacy_level=public|ename=" + Account.Name,
        _ => $"CHOOSE_GAME|{Lobby}-{random.Next(1, 5)}",
    });

    private void Fidget()
    {
        // Draws 21 to 39 match no case, so 19 steps of 40 do nothing.
        switch (random.Next(40))
        {
            case 0: Send(table, "SIT_OUT"); break;
            case 1 or 2 or 3: Send(table, "SIT_IN"); break;
            case 4: Send(table, "SIT_OUT_NEXT_ROUND|" + YesOrNo()); break;
            case 5: Send(table, "SIT_IN_NEXT_BIG_BLIND|" + YesOrNo()); break;
            case 6 or 7: Send(table, "IM_BACK"); break;
            case 8: Send(table, "LEAVE_CHAIR"); break;
            case 9 or 10 or 11 or 12: Send(table, "CHOOSE_CHAIR|-1"); break;
            case 13: Send(table, "CHAT|Hello"); break;
            case 14: Send(table, "BUY_IN|200"); break;
            case 15: Send(table, "BET|20"); break;
            case 16: Send(table, "ATTACH_VIEW"); break;
            case 17: Send("auth", "LOGOUT"); break;
            case 18:
                Send(table, "QUIT_GAME");
                (table, chair) = ("", "-");
                break;
            // The id and session are kept, so the next Connect can try to resume.
            case 19 or 20: casino.Drop(guest!); break;
        }
    }

    private void Hear(Guest at, string text)
    {
        // Texts that start with a brace are JSON and give null here; the rest have the manager in
        // field 0, the command in field 1 and their values from field 2.
        var message = text[0] == '{' ? null : text.Split('|');
        switch (message?[1]["CA_MSG_".Length..])
        {
            case "LOGIN_ACK": (id, session) = (message[2], message[5]); Send("core", "LIST_ACTIVE_GAMES"); break;
            case "RECONNECT_ACK": session = message[2]; Send("core", "LIST_ACTIVE_GAMES"); break;
            case "RECONNECT_REJ": session = ""; break;
            case "CHOOSE_GAME_ACK": Sit(message[2]["iname=".Length..]); break;
            case "CHOOSE_CHAIR_ACK" when message[2] == id: chair = message[3]; break;
            case "LEAVE_CHAIR_ACK" when message[2] == chair: chair = "-"; break;
            // Next excludes its upper bound, hence the 1: a range of 100 to 400 can give 400 too.
            case "BUY_IN_RANGE": Soon("BUY_IN|" + random.Next((int)decimal.Parse(message[3]), (int)decimal.Parse(message[4]) + 1)); break;
            case "BUY_IN_ACK" when message[2] == chair: Soon("SIT_IN"); break;
            case "ADVANCE_STATE": Soon("SET_ANIM_DONE|" + message[4]); break;
            case "BIG_BLIND_Q" or "SMALL_BLIND_Q" or "MISSED_AND_NEW_PLAYER_BLIND_Q" when message[2] == chair:
                // Cuts the prefix and the last letter, so CA_MSG_BIG_BLIND_Q becomes BIG_BLIND_
                // and then BIG_BLIND_A|Y; one answer in 30 is N.
                Soon(message[1]["CA_MSG_".Length..^1] + (random.Next(30) == 0 ? "A|N" : "A|Y"));
                break;
            case "SHOW_Q" or "SINGLE_SHOW_Q" when message[2] == chair: Soon("SHOW_A|" + YesOrNo()); break;
            case "ACTING_PLAYER" when message[2] == chair:
                Soon(random.Next(10) switch
                {
                    < 3 => "FOLD",
                    < 8 => "BET|" + message[4],
                    8 => "BET|" + message[5],
                    _ => "BET|" + message[6],
                });
                break;
            case null when text.Contains("REBUY_Q"): Soon(random.Next(3) == 0 ? "SET_DONE" : "REBUY|200"); break;
            // The 8 skips iname and the three characters between it and its value. Only the first
            // table listed is taken.
            case null when text.Contains("LIST_ACTIVE_GAMES_ACK") && text.IndexOf("iname", StringComparison.Ordinal) is > 0 and var start:
                Sit(text[(start + 8)..text.IndexOf('"', start + 8)]);
                break;
        }

        void Sit(string name)
        {
            table = name;
            Soon("ATTACH_VIEW");
            // Soon waits less than 4 seconds, so ATTACH_VIEW goes out before this request, which
            // starts no earlier than 5.
            casino.Scheduler.After(5, () => Soon("CHOOSE_CHAIR|-1"));
        }

        // Sometimes nothing comes: the person has fallen asleep.
        void Soon(string request)
        {
            // Copied now, so the answer goes to the table that asked even if the player has moved
            // on by then.
            var to = table;
            if (random.Next(20) > 0) casino.Scheduler.After(random.NextDouble() * 4, () =>
            {
                // Send uses the current guest; without this check an answer owed on an old
                // connection would go out over a new one.
                if (guest == at && !at.IsGone && to != "") Send(to, request);
            });
        }
    }

    private string YesOrNo() => random.Next(2) == 0 ? "Y" : "N";

    private void Send(string manager, string request) =>
        reception.Receive(guest!, $"@{manager}|CA_MSG_{request}");
}
