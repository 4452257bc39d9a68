/*
 * Checks what each table keeps regardless of its game: its seats, the account's own seat, logs,
 * notes, gifts, name and JSON dump. Each test builds on one fresh GameCore, adds players by id and
 * chair, and reads back lookups or the events raised on the table, on Player or on Global. The
 * account is known by Player.self.id, so tests about the own seat set it before they add the
 * player. Failed lookups are expected as InvalidOperationException, some with their exact message.
 */
using core.models;
using core.models.players;
using core.state;

namespace tests.core.models;

public class GameCoreTests : CoreTest
{
    private readonly GameCore table = new();

    [Fact]
    public void The_account_finds_its_own_seat()
    {
        // With nobody seated the own-seat values fall back to -1, an empty id and state 0 instead
        // of throwing.
        Assert.Equal((-1, "", 0u, PlayerState.NONE, -1),
            (table.self_chair, table.self_id, table.self_state, table.self_playerstate, table.self_gift_idx));
        Player.self.id = "me";
        var me = new Player { id = "me", chair = 3, avatar_url = "me.png", state = PlayerState.PLAYING };
        table.addPlayer(me);
        // Seating the account also copies the picture to Player.self. PLAYING reads as 4 through
        // self_state.
        Assert.Equal((true, 3, 4u, "me.png"), (table.self_sitting_here, table.self_chair, table.self_state, Player.self.avatar_url));
        table.removePlayer(me);
        Assert.Null(table.self);

        // No chair is given, so the player is at the table as self without counting as sitting.
        table.addPlayer(new Player { id = "me" });
        Assert.NotNull(table.self);
        Assert.False(table.self_sitting_here);
        // Its description tells no picture, which doesn't mean that there is none.
        Assert.Equal("me.png", Player.self.avatar_url);
    }

    [Fact]
    public void Players_are_found_by_chair_and_id_or_refused_by_name()
    {
        table.addPlayer(new Player { id = "a", chair = 1 });
        // Both lookups must lead to the same object, since a change made through one has to show
        // through the other.
        Assert.Same(table.getPlayerById("a"), table.getPlayerByChair(1));
        Assert.False(table.isChairTaken(4));
        Assert.Equal("Player at chair 4 doesnt exist", Assert.Throws<InvalidOperationException>(() => table.getPlayerByChair(4)).Message);
        Assert.Equal("Player b doesnt exist", Assert.Throws<InvalidOperationException>(() => table.getPlayerById("b")).Message);
        // Uniqueness can't be asked of an empty chair; it throws instead of answering true or
        // false.
        Assert.Equal("Chair not taken.", Assert.Throws<InvalidOperationException>(() => table.isPlayerUnique(4)).Message);
        table.removePlayers();
        Assert.Equal((0, false, false), (table.num_players, table.playerExists("a"), table.isChairTaken(1)));
    }

    [Fact]
    public void Players_behind_one_address_are_told_apart_from_the_others()
    {
        var twin = new Player { id = "b", chair = 2, md5_ip_address = "x" };
        table.addPlayer(new Player { id = "a", chair = 1, md5_ip_address = "x" });
        table.addPlayer(twin);
        // The last two have no address at all. That doesn't count as sharing one, so both are
        // unique, while a and b share "x" and aren't.
        table.addPlayer(new Player { id = "c", chair = 3 });
        table.addPlayer(new Player { id = "d", chair = 4 });
        Assert.Equal([false, false, true, true], new[] { 1, 2, 3, 4 }.Select(table.isPlayerUnique));
        // The answer follows who is seated now: once b is gone, nobody else has "x" and a becomes
        // unique.
        table.removePlayer(twin);
        Assert.True(table.isPlayerUnique(1));
    }

    [Fact]
    public void A_log_keeps_its_newest_hundred_lines_and_announces_each()
    {
        var events = new Events(table);
        for (var i = 0; i <= 100; i++) table.addGameLog(new LogEntry { text = "line " + i });
        Assert.Equal((101, 100, "line 1"), (events.Count, table.game_log.Count, table.game_log[0].text));
        Assert.Same(table.game_log[^1], events[^1].data);
    }

    [Fact]
    public void Who_muted_the_account_is_noted_once()
    {
        // The same player muting twice leaves one line, but being muted by all is written down
        // each time.
        table.onChatMuted("a", "Wren");
        table.onChatMuted("a", "Wren");
        table.onChatMutedAll();
        table.onChatMutedAll();
        Assert.Equal(["CHAT_MUTED", "CHAT_MUTED_BY_ALL", "CHAT_MUTED_BY_ALL"], table.chat_log.Select(entry => entry.text));
    }

    [Fact]
    public void A_changed_picture_is_announced_at_the_table_and_for_others_to_everybody()
    {
        Player.self.id = "me";
        table.addPlayer(new Player { id = "me", chair = 1, avatar_url = "1.png" });
        table.addPlayer(new Player { id = "a", chair = 2, avatar_url = "1.png" });
        var events = new Events(table, typeof(Player));
        // The same picture and an unknown id are both silent. The force argument below announces
        // the unchanged picture anyway.
        table.updatePlayerAvatarById("a", "1.png");
        table.updatePlayerAvatarById("nobody", "2.png");
        Assert.Empty(events);
        table.updatePlayerAvatarById("a", "1.png", true);
        Assert.Equal(["UPDATE_AVATAR", "AVATAR_CHANGE"], events.Take());
        // Chair 1 is the account's own, so UPDATE_AVATAR isn't raised as it was for the other
        // player.
        table.updatePlayerAvatarByChair(1, "2.png");
        Assert.Equal(["AVATAR_CHANGE"], events.Take());
    }

    [Fact]
    public void Muting_a_player_leaves_an_existing_note_as_it_is()
    {
        var player = new Player { id = "a", color_note = new ColorNote { note = "fish", color = 2 } };
        table.addPlayer(player);
        // This player has no note, so muting creates one that carries the flag. The other's
        // existing note keeps muted as false, and only the player itself is marked.
        table.addPlayer(new Player { id = "b", chair = 1 });
        table.updatePlayerMutedById("a", true);
        table.updatePlayerMutedById("b", true);
        Assert.Equal((true, false), (player.muted, player.color_note!.muted));
        Assert.True(table.getPlayerById("b").color_note!.muted);
    }

    /// <summary>
    /// A plain name is cut at the dash, or kept whole without one. A path gives its third part:
    /// "/node/x/roulette/7" holds node, x and then roulette. A path too short for that gives an
    /// empty text.
    /// </summary>
    [Theory]
    [InlineData("tpoker_holdem_nl-12", "tpoker_holdem_nl")]
    [InlineData("/node/x/roulette/7", "roulette")]
    [InlineData("/node", "")]
    [InlineData("vpoker_jacks", "vpoker_jacks")]
    public void The_manager_is_read_from_the_tables_name(string iname, string manager) =>
        Assert.Equal(manager, new GameCore { iname = iname }.manager);

    [Theory]
    [InlineData(GameNameType.Normal, "#7")]
    [InlineData(GameNameType.Localized, "Roulette")]
    [InlineData(GameNameType.PrependLocale, "Roulette #7")]
    public void The_name_is_shown_with_or_without_the_kind_of_game(GameNameType type, string shown)
    {
        // The localized kinds look up ROULETTE in these texts; Normal shows the given name and
        // ignores them.
        Localization.setLocales("""{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[["en_US","gamechooser","ROULETTE","Roulette"]]}""");
        Assert.Equal(shown, new GameCore { name = "#7", name_type = type, localized_name_key = "ROULETTE" }.name);
    }

    [Fact]
    public void A_gift_is_announced_at_the_table_and_to_the_client()
    {
        var events = new Events(table, typeof(Global));
        table.onBuyGift(new Gift { name = "rose" });
        Assert.Equal(["BUY_GIFT", "GIFT_RECEIVED"], events.Take());
        // Nobody is seated here, so setting a gift throws, and it does so before anything is
        // announced.
        Assert.Throws<InvalidOperationException>(() => table.onSetGift(1));
        Assert.Empty(events);
    }

    [Fact]
    public void The_dump_is_json_with_the_players_in_it()
    {
        table.addPlayer(new Player { id = "a", name = "Wren", gift = new Gift { name = "rose" } });
        // Parsing the text back proves that it is valid JSON and that the gift is nested inside
        // its player.
        var dump = Record.Parse(table.ToString());
        var player = Assert.Single(dump.Records("players"));
        Assert.Equal(("1", "Wren", "rose"), (dump.Text("num_players"), player.Text("name"), player.Nested("gift")?.Text("name")));
    }
}
