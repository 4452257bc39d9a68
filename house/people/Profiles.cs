namespace house.people;

/// <summary>Describes a player to a viewer, who sees no note and no contact data but their own.</summary>
public sealed class Profiles(Casino casino)
{
    private Friendships Friendships => casino.People.Friendships;

    /// <summary>What every list says of a player.</summary>
    public Record Entry(Account player, Account viewer)
    {
        var entry = new Record
        {
            ["hashed_id"] = player.Id,
            ["display_name"] = player.Name,
            ["avatar_url"] = casino.Picture(player),
            ["subscribed"] = Wire.Text(player.IsVip(casino.Now)),
            ["online"] = Wire.Text(casino.People.Presence.IsOnline(player)),
            ["is_friend"] = Wire.Text(Friendships.AreFriends(player, viewer)),
            ["reg_date"] = Wire.Text(player.Registered),
            ["games"] = casino.Games.Values.Where(game => game.SeatOf(player) != null).Select(game => new Record
            {
                ["iname"] = game.Instance,
                ["ename"] = game.Name,
                ["type"] = game.Tournament == null ? "plain" : "tour",
                ["privacy_level"] = game.Privacy.ToUpperInvariant(),
                ["player_state"] = (int)game.SeatOf(player)!.State,
            }),
        };
        var note = viewer.Notes.GetValueOrDefault(player.Id, Note.None);
        var muted = viewer.Muted.Contains(player.Id);
        if (muted || note != Note.None)
            entry["player_comment"] = new Record { ["comment"] = note.Base64, ["color"] = note.Colour, ["chat_mute"] = Wire.Text(muted) };
        return entry;
    }

    public Record Full(Account player, Account viewer)
    {
        var profile = Entry(player, viewer);
        var chips = casino.Ledger.Total(player);
        profile["is_display_name_set"] = Wire.Text(player.IsBot || player.LoginName != null);
        profile["balance"] = Wire.Text(chips);
        profile["friends_n"] = Friendships.FriendsOf(player).Count() + player.FriendsElsewhere;
        profile["balance_hiscore_rank"] = new Record
        {
            ["global"] = Rank(casino.Accounts.All),
            ["friends"] = Rank(Friendships.FriendsOf(viewer).Append(viewer)),
        };
        profile["privileges_raw"] = "0";
        if (casino.People.Presence.IsOnline(player))
            profile["login_info"] = new Record { ["platform"] = "android", ["since"] = Wire.Text(player.Arrived) };
        else profile["last_login"] = LastLogin(player);
        if (player != viewer) return profile;
        var contact = player.Contact ?? new Contact("", "", "", "", "", player.Email);
        profile["xp"] = player.Points;
        profile["contact"] = new Record
        {
            ["name"] = contact.Name,
            ["country"] = contact.Country,
            ["city"] = contact.City,
            ["zip"] = contact.Zip,
            ["street"] = contact.Street,
            ["email"] = contact.Email,
        };
        return profile;

        int Rank(IEnumerable<Account> among) =>
            1 + ByChips(among.Where(other => !other.Banned).Union([player])).TakeWhile(other => other != player).Count();
    }

    /// <summary>The richest first; of equal ones the same is first for everybody.</summary>
    public IEnumerable<Account> ByChips(IEnumerable<Account> players) =>
        players.OrderByDescending(casino.Ledger.Total).ThenBy(player => player.Name);

    // Clients have no words for less than a day.
    private string LastLogin(Account player) => player.LastSeen == default
        ? "?"
        : (casino.Now - player.LastSeen).Days switch
        {
            < 1 => "",
            < 14 and var days => $"{days}d",
            < 60 and var days => $"{days / 7}w",
            < 365 and var days => $"{days / 30}m",
            _ => "12m+",
        };
}
