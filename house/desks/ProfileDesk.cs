/*
 * Answers the "player" commands about profiles: achievements, statistics, notes, portraits,
 * contact data and invitations. Reading commands look up the account named in the request and
 * shape a record from it. Commands that store something on an account set it there, call
 * MarkChanged on the accounts and only then answer. Text that may hold any characters, in notes
 * and invitations, arrives as Base64 and goes through Decode.
 */
using System.Text;
using house.people;

namespace house.desks;

/// <summary>
/// What a profile shows beside the player's name, and what players leave with the
/// house: notes, picture, address, invitations.
/// </summary>
public static class ProfileDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("LIST_AVAILABLE_ACHIEVEMENTS", request => request.Acknowledge(new Record { ["achievements"] = AchievementCatalogue.Entries }));
        On("GET_PLAYER_ACHIEVEMENTS", request =>
            request.Acknowledge(new Record { ["hashed_id"] = request[0], ["achievements"] = Achievements.Rows(casino.Accounts.Known(request[0])) }));
        On("GET_PLAYER_GAME_STATS", request => SendStatistics(casino, request));
        On("GET_PLAYER_COMMENT", request => request.Acknowledge(Note.Fields(request.Player, casino.Accounts.Known(request[0]).Id)));
        On("SET_PLAYER_COMMENT", request => KeepNote(casino, request));
        On("UPLOAD_AVATAR", request => KeepPortrait(casino, request));
        On("SET_CONTACT_DATA", request =>
        {
            request.Player.Contact = new Contact(request[0], request[1], request[2], request[3], request[4], request[5]);
            casino.Accounts.MarkChanged();
            request.Acknowledge();
        });
        // The first argument is the encoded text, the second is passed on as it is, and the
        // addresses start at the third. "a,b" and "b" together give a and b, once each.
        On("INVITE_PLAYER", request =>
        {
            // Clients put several addresses into one argument.
            var addresses = request.Arguments.Skip(2).SelectMany(list => list.Split(',')).Distinct().ToList();
            casino.People.Invitations.Lay(request.Player, request[1], addresses, Decode(request[0]));
            request.Acknowledge();
        });

        void On(string command, Action<Request> answer) => reception.On("player", command, answer);
    }

    /// <summary>
    /// The arguments are the cookie, the player's id and then the games to count. The cookie goes
    /// back unchanged, so a client can tell which of its questions this answers.
    /// </summary>
    private static void SendStatistics(Casino casino, Request request)
    {
        var tally = Tally.Of(casino.Accounts.Known(request[1]), request.Arguments.Skip(2));
        request.Acknowledge(new Record
        {
            ["hashed_id"] = request[1],
            ["_cookie"] = request[0],
            ["game_stats"] = new Record
            {
                ["rounds_n"] = Wire.Text(tally.Rounds),
                ["tarvok_factor"] = Wire.Text(tally.WinRatio),
                ["strength"] = Wire.Text(tally.Strength),
                ["efficiency"] = Wire.Text(tally.Efficiency),
            },
        });
    }

    /// <summary>
    /// The note is filed under the id of the player it is about, on the writer's own account, so a
    /// second note on the same player replaces the first.
    /// </summary>
    private static void KeepNote(Casino casino, Request request)
    {
        var other = casino.Accounts.Known(request[0]);
        request.Player.Notes[other.Id] = new Note(Decode(request[1]), request.Integer(2));
        casino.Accounts.MarkChanged();
        request.Acknowledge(other.Id);
    }

    private static void KeepPortrait(Casino casino, Request request)
    {
        var player = request.Player;
        // The version must grow with each upload, even for two in one second or when the clock
        // went back: if the last version was 1,000 and the clock also says 1,000, the new one is
        // 1,001. It has to be worked out before the old portrait is replaced.
        var version = Math.Max(casino.Now.ToUnixTimeSeconds(), (player.Portrait?.Version ?? 0) + 1);
        player.Portrait = Portrait.From(request[0], version);
        casino.Accounts.MarkChanged();
        // The answer names the player, so it serves the others as well.
        casino.People.Presence.TellAllWhoSee(player, Wire.Pipe("player", "UPLOAD_AVATAR_ACK", player.Id, casino.Picture(player)));
    }

    /// <summary>
    /// Text that isn't valid Base64 throws before the caller has stored anything; bytes that aren't
    /// valid UTF-8 become replacement characters.
    /// </summary>
    private static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));
}
