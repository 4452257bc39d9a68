namespace house.desks;

/// <summary>Who the others are, how many there are, and whom one does not want to hear.</summary>
public static class SocialDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("GET_MISSING_LOGIN_PROVIDERS", request => request.Acknowledge(new Record { ["providers"] = Array.Empty<object>() }));
        On("LIST_FRIENDS", request => request.Acknowledge(new Record { ["friends"] = Array.Empty<object>() }));
        On("LIST_FRIEND_REQS", request => request.Acknowledge(new Record { ["friend_reqs"] = Array.Empty<object>() }));
        On("GET_FRIENDS_N", request => request.Acknowledge(new Record { ["friends_n"] = new Record { ["online"] = 0, ["total"] = 0 } }));
        On("GET_PLAYERS_N", request => request.Acknowledge(new Record
        {
            ["online_players_n"] = new Record { ["friend_partner"] = 0, ["partner"] = casino.Accounts.All.Count(player => IsOnline(casino, player)) },
        }));
        On("GET_PLAYER_PROFILE", request => request.Acknowledge(Profile(casino, Known(casino, request[0]), request.Guest.Account)));
        On("CHAT_MUTE_PLAYER", request =>
        {
            var (self, other) = (request.Guest.Account, Known(casino, request[1]));
            if (request.Flag(0)) self.Muted.Add(other.Id);
            else self.Muted.Remove(other.Id);
            casino.Accounts.MarkChanged();
            request.Acknowledge(request[0], self.Id, self.Name, casino.Picture(self), other.Id, other.Name, casino.Picture(other));
        });

        void On(string command, Action<Request> answer) => reception.On("social", command, answer);
    }

    private static Account Known(Casino casino, string id) => casino.Accounts.ById(id) ?? throw new Refusal("NO_SUCH_PLAYER");

    private static bool IsOnline(Casino casino, Account player) => player.IsBot || casino.GuestOf(player) != null;

    private static Record Profile(Casino casino, Account player, Account viewer)
    {
        var online = IsOnline(casino, player);
        var total = casino.Ledger.Total(player);
        var profile = new Record
        {
            ["hashed_id"] = player.Id,
            ["display_name"] = player.Name,
            ["avatar_url"] = casino.Picture(player),
            ["subscribed"] = Wire.Text(player.IsVip(casino.Now)),
            ["online"] = Wire.Text(online),
            ["is_display_name_set"] = "1",
            ["is_friend"] = "0",
            ["balance"] = Wire.Text(total),
            ["friends_n"] = 0,
            ["balance_hiscore_rank"] = new Record
            {
                ["global"] = 1 + casino.Accounts.All.Count(other => casino.Ledger.Total(other) > total),
                ["friends"] = 1,
            },
            ["reg_date"] = Wire.Text(player.Registered),
            ["games"] = casino.Games.Values.Where(table => table.SeatOf(player) != null).Select(table => new Record
            {
                ["iname"] = table.Instance,
                ["ename"] = table.Name,
                ["type"] = "plain",
                ["privacy_level"] = table.Privacy,
                ["player_state"] = table.SeatOf(player)!.State.ToString().ToUpperInvariant(),
            }),
            ["privileges_raw"] = "0",
        };
        if (online) profile["login_info"] = new Record { ["platform"] = "android", ["since"] = Wire.Text(player.Arrived) };
        if (player != viewer) return profile;
        profile["xp"] = player.Points;
        profile["contact"] = new Record { ["name"] = "", ["country"] = "", ["city"] = "", ["zip"] = "", ["street"] = "", ["email"] = player.Email };
        return profile;
    }
}
