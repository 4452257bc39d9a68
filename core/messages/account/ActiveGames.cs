using core.models;
using core.models.casino;
using core.models.poker;

namespace core.messages.account;

/// <summary>
/// After a login or a reconnect the server lists the games that the player is still in: they are opened again, and all others closed.
/// </summary>
internal static class ActiveGames
{
    private const uint AnswerSeconds = 8;

    public static void restore(API api, InboundMessage msg)
    {
        GameManager.active_games_awaited = false;
        if (msg.Json["active_games"] is not Record games) return;
        var details = games.Records("plain_detail").ToLookup(detail => detail.Text("iname"));
        var kept = new HashSet<string>();
        var toJoin = new List<(string Manager, string Table)>();
        foreach (var iname in games.List("plain").Select(Values.Text).OfType<string>())
        {
            kept.Add(iname);
            if (opener(iname) is { } open) reopen(api, iname, open, details[iname].FirstOrDefault());
            else toJoin.Add((GameManager.getManagerFromIname(iname), iname));
        }
        var tours = games.List("tour").OfType<IReadOnlyList<object?>>().ToList();
        // Each names its tournament and its table. A table that is open stays so, and keeps its place on the screen.
        kept.UnionWith(tours.SelectMany(tour => (string[])[tour.Cell(0), tour.Cell(1)]));
        toJoin.AddRange(tours.Select(tour => (tour.Cell(0), tour.Cell(1))));
        rejoin(api, toJoin);
        foreach (var game in GameManager.open_games.Where(game => !kept.Contains(game.iname!)).ToList())
        {
            // Not every server lists those that are only watched. Joined once more, such a table stays open, or has closed.
            // An acknowledge that nobody waits for would leave the next refusal, which is another table's, to this one.
            if (game is { self_sitting_here: false, quit_requested: false } and not TexasHoldem { is_tournament: true })
                api.callM(MethodName.ChooseGame, [game.iname], GameManager.getManagerFromIname(game.iname!), static _ => { }, _ => close(game));
            else close(game);
        }
    }

    private static void close(GameCore game)
    {
        if (GameManager.open_games.Contains(game)) GameManager.deleteGameByIname(game.iname!);
    }

    // Such a table, as a tournament's, would be out of sight for good if that went unanswered: the list is not done until then.
    private static void rejoin(API api, List<(string Manager, string Table)> tables)
    {
        var unanswered = tables.Count;
        GameManager.active_games_awaited = unanswered > 0;
        foreach (var (manager, table) in tables) api.callM(MethodName.ChooseGame, [table], manager, answered, answered, AnswerSeconds);

        void answered(Message _) => GameManager.active_games_awaited &= --unanswered > 0;
    }

    // None for a table that can only be joined anew.
    private static Func<Record, GameCore>? opener(string iname)
    {
        var manager = GameManager.getManagerFromIname(iname);
        return manager.StartsWith("vpoker_", StringComparison.Ordinal) ? videoPoker
            : manager.StartsWith("slot_", StringComparison.Ordinal) ? slot
            : manager.StartsWith("roulette", StringComparison.Ordinal) ? roulette
            : manager.StartsWith("tpoker_holdem_", StringComparison.Ordinal) ? poker
            : null;
    }

    private static void reopen(API api, string iname, Func<Record, GameCore> open, Record? detail)
    {
        if (detail == null) return;

        var game = GameManager.getGameCoreByIname(iname);
        if (game == null)
        {
            game = open(detail);
            game.iname = iname;
            game.is_attached = true;
            game.buyin_received = true;
            GameManager.addGame(game);
        }
        // The answer to that asks for the machine's round.
        if (game.lacks_bets) api.callM(MethodName.GetParams, [], iname);
        else if (game is TexasHoldem) api.callMBatch([[MethodName.AttachView, null, iname], [MethodName.ChatEnable, new List<object?> { true }, iname]]);
        else api.callM(MethodName.AttachView, [], iname);
    }

    private static Slot slot(Record detail) =>
        describe(new Slot { minbet = detail.Number("minbet", 0), localized_name_key = "SLOT", lines_inited = false, rejoined = true }, detail);

    private static VideoPoker videoPoker(Record detail) =>
        describe(new VideoPoker { minbet = detail.Number("minbet", 0), localized_name_key = "VIDEOPOKER" }, detail);

    private static Roulette roulette(Record detail)
    {
        var american = GameManager.getManagerFromIname(detail.Text("iname")).Contains(GameManager.ROULETTE_US);
        return describe(new Roulette
        {
            minbet = detail.Number("minbet", 0),
            variant = american ? RouletteVariant.US : RouletteVariant.EU,
            localized_name_key = american ? "ROULETTE00" : "ROULETTE",
        }, detail);
    }

    private static T describe<T>(T game, Record detail) where T : GameCore
    {
        game.name = detail.Text("ename");
        game.buyin_min = game.eff_buyin_min = detail.Number("eff_bimin", 0);
        game.buyin_max = game.eff_buyin_max = detail.Number("eff_bimax", 0);
        return game;
    }

    private static TexasHoldem poker(Record detail)
    {
        var game = new TexasHoldem { name_type = GameNameType.PrependLocale, selected_background = TexasHoldem.default_background };
        foreach (var row in TexasHoldem.data_translator)
            if (detail.Has(row.Text("from", ""))) game.Set(row.Text("to", ""), detail[row.Text("from", "")]);
        game.localized_name_key = game.kind_name_key;
        if (game.is_tournament) game.tour_manager = GameManager.getManagerFromIname(game.iname);
        return game;
    }
}
