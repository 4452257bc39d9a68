using System.Globalization;

namespace house.desks;

/// <summary>
/// Who the others are and how many, writing to them or not hearing them, and the own name among them.
/// </summary>
public static class SocialDesk
{
    private const int MostFound = 50, ShortestName = 3, LongestName = 30;

    public static void Open(Casino casino, Reception reception)
    {
        var people = casino.People;
        On("GET_MISSING_LOGIN_PROVIDERS", request => request.Acknowledge(new Record { ["providers"] = Array.Empty<object>() }));
        On("GET_PLAYERS_N", request => request.Acknowledge(new Record
        {
            ["online_players_n"] = new Record { ["friend_partner"] = 0, ["partner"] = casino.Accounts.All.Count(people.Presence.IsOnline) },
        }));
        On("GET_PLAYER_PROFILE", request => request.Acknowledge(people.Profiles.Full(casino.Accounts.Known(request[0]), request.Player)));
        On("SEARCH_PLAYER", request => Search(casino, request));
        On("SET_DISPLAY_NAME", request => Rename(casino, request));
        On("CHAT_MUTE_PLAYER", request => Mute(casino, request));
        On("PRIVATE_CHAT", request => people.Chat.Send(request.Player, casino.Accounts.Known(request[0]), request[1]));
        On("PRIVATE_CHAT_ENABLE", request =>
        {
            request.Player.TakesPrivateChat = request.Flag(0);
            if (!request.Player.TakesPrivateChat) casino.People.Chat.Silence(request.Player);
            casino.Accounts.MarkChanged();
            request.Acknowledge(request[0]);
        });

        void On(string command, Action<Request> answer) => reception.On("social", command, answer);
    }

    // Whoever lacks the keys for "Győző" finds that player as "gyozo".
    private static void Search(Casino casino, Request request)
    {
        const CompareOptions loosely = CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace;
        var compare = CultureInfo.InvariantCulture.CompareInfo;
        var found = casino.Accounts.All
            .Where(player => !player.Banned && compare.IndexOf(player.Name, request[0], loosely) >= 0)
            .OrderBy(player => player.Name.Length).ToList();
        request.Acknowledge(new Record
        {
            ["players"] = found.Take(MostFound).Select(player => casino.People.Profiles.Entry(player, request.Player)),
            ["list_truncated"] = Wire.Text(found.Count > MostFound),
        });
    }

    private static void Rename(Casino casino, Request request)
    {
        var (player, name) = (request.Player, request[0]);
        if (player.LoginName != null) throw new Refusal(0, "ALREADY");
        if (name == player.Name) throw new Refusal(0, "SAME");
        if (name.Length > LongestName) throw new Refusal(0, "TOO_LONG", LongestName);
        if (name.Length < ShortestName || !name.All(char.IsAsciiLetterOrDigit))
            throw new Refusal(0, "INVALID", "CHARS");
        if (casino.Accounts.Find(name) is { } other && other != player) throw new Refusal(0, "USED");
        var news = Wire.Pipe("social", "DISPLAY_NAME_CHANGED", player.Id, player.Name, name);
        casino.Accounts.Rename(player, name);
        request.Acknowledge();
        casino.People.Presence.TellAllWhoSee(player, news);
        // Only the profile tells a client that the name is settled.
        request.Guest.Send(Wire.Json("social", "GET_PLAYER_PROFILE_ACK", casino.People.Profiles.Full(player, player)));
    }

    private static void Mute(Casino casino, Request request)
    {
        var (self, other) = (request.Player, casino.Accounts.Known(request[1]));
        if (request.Flag(0)) self.Muted.Add(other.Id);
        else self.Muted.Remove(other.Id);
        casino.Accounts.MarkChanged();
        request.Acknowledge(request[0], self.Id, self.Name, casino.Picture(self), other.Id, other.Name, casino.Picture(other));
    }
}
