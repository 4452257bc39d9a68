/*
 * Keeps the list of players in step with its indexes by chair and id, the count of players per
 * hashed address, and self, the account's own seat. addPlayer() and removePlayer() must change all
 * of them together, or lookups would find people who have left. The update methods find a player
 * by id or chair, change the player and raise an event; for somebody who isn't at the table they
 * do nothing, whereas the get methods throw.
 */
using core.models.players;

namespace core.models;

// Who is at the table, found by chair and by id. The indexes hold what a player's
// chair and id were when added.
public partial class GameCore
{
    public void addPlayer(Player p)
    {
        players.Add(p);
        // The indexer overwrites: a second player with the same chair takes over the entry, though
        // the list holds both.
        players_chair_h[p.chair] = p;
        if (p.id != null) players_id_h[p.id] = p;
        if (p.id != null && p.id == Player.self.id)
        {
            // A table's description names no pictures.
            if (p.avatar_url != "") Player.self.avatar_url = p.avatar_url;
            self = p;
        }
        // Counts players per address: the first makes it 1, a second with the same address makes
        // it 2.
        if (p.md5_ip_address is { } address)
            players_md5_ip_h[address] = players_md5_ip_h.GetValueOrDefault(address) + 1;
    }

    public Player getPlayerByChair(int chair) => players_chair_h.TryGetValue(chair, out var player)
        ? player
        : throw new InvalidOperationException($"Player at chair {chair} doesnt exist");

    public Player getPlayerById(string id) => players_id_h.TryGetValue(id, out var player)
        ? player
        : throw new InvalidOperationException($"Player {id} doesnt exist");

    public bool playerExists(string id) => players_id_h.ContainsKey(id);

    public bool isChairTaken(int chair) => players_chair_h.ContainsKey(chair);

    /// <summary>
    /// Chair and id must still be those the player was added with, since the index entries are
    /// removed by their present values.
    /// </summary>
    public void removePlayer(Player p)
    {
        if (p.id == self_id) self = null;
        players_chair_h.Remove(p.chair);
        if (p.id != null) players_id_h.Remove(p.id);
        if (p.md5_ip_address is { } address && players_md5_ip_h.TryGetValue(address, out var count))
        {
            // Two sharing an address leave a count of 1; when the last one goes, the entry goes
            // too.
            if (count > 1) players_md5_ip_h[address] = count - 1;
            else players_md5_ip_h.Remove(address);
        }
        players.Remove(p);
    }

    public void removePlayers()
    {
        self = null;
        players.Clear();
        players_chair_h.Clear();
        players_id_h.Clear();
        players_md5_ip_h.Clear();
    }

    /// <summary>Whether nobody else at the table shares the player's network address.</summary>
    [Given]
    public bool isPlayerUnique(int chair)
    {
        if (!players_chair_h.TryGetValue(chair, out var player))
            throw new InvalidOperationException("Chair not taken.");
        // The player is counted too, so 1 means nobody else. A player without an address counts as
        // unique.
        return player.md5_ip_address is not { } address || players_md5_ip_h.GetValueOrDefault(address) == 1;
    }

    public void updatePlayerAvatar(Player p, string url, bool change = false)
    {
        // Compared before the new address is stored, or the two would always match. With change
        // set, the same address still counts as changed.
        var changed = change || p.avatar_url != url;
        p.avatar_url = url;
        // The profile is updated even when nothing changed here; only the events below are
        // skipped.
        if (p.id != null) Player.updateProfileAvatarUrl(p.id, url, change);
        if (!changed) return;
        // For the account's own picture, only the table's event is raised here.
        if (p.id != null && p.id != Player.self.id) Player.onUpdateAvatar(p.id, url);
        Raise(GameCoreCallbacks.AVATAR_CHANGE, "player", p);
    }

    public void updatePlayerAvatarById(string id, string url, bool change = false)
    {
        if (players_id_h.TryGetValue(id, out var player)) updatePlayerAvatar(player, url, change);
    }

    public void updatePlayerAvatarByChair(int chair, string url, bool change = false)
    {
        if (players_chair_h.TryGetValue(chair, out var player)) updatePlayerAvatar(player, url, change);
    }

    public void updatePlayerColorNoteById(string id, ColorNote note)
    {
        if (!players_id_h.TryGetValue(id, out var player)) return;
        player.color_note = note;
        player.muted = note.muted;
        Raise(GameCoreCallbacks.COLOR_NOTE_CHANGE, "player", player);
    }

    /// <summary>Marks a player's chat as muted. A note that exists keeps its own word on it.</summary>
    public void updatePlayerMutedById(string id, bool muted)
    {
        if (!players_id_h.TryGetValue(id, out var player)) return;
        // If a note with muted false exists and true is passed, the player becomes muted but the
        // note still says false.
        player.color_note ??= new ColorNote { muted = muted };
        player.muted = muted;
        Raise(GameCoreCallbacks.COLOR_NOTE_CHANGE, "player", player);
    }

    public void updatePlayerName(string id, string name)
    {
        if (!players_id_h.TryGetValue(id, out var player)) return;
        player.name = name;
        Raise(GameCoreCallbacks.PLAYER_NAME_CHANGE, "player", player);
    }
}
