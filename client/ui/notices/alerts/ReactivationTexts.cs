/*
 * Builds the alert texts for a returning player out of an AlertValues and localized templates.
 * FirstLogin, Info and Loop are the three entry points; each joins its parts with line breaks, and
 * private helpers supply the shared sentences and sums. Info gives the offer while loop_rounds is
 * below 1, and otherwise the state of the running loop. A missing or unreadable number reads as 0,
 * so its part is left out or counts as nothing.
 */
using core.state;

namespace client.ui.notices.alerts;

/// <summary>
/// Words for players who come back after a long time: what they get at once, and
/// what for every so many hands.
/// </summary>
public static class ReactivationTexts
{
    /// <summary>
    /// With more game names than this, Games lists kinds instead of single games.
    /// </summary>
    private const int MostGames = 6;

    /// <summary>The first login after that time.</summary>
    public static string FirstLogin(AlertValues v)
    {
        var text = Words("REACT_WELCOME_BACK");
        var prizes = new List<string>();
        if (v.Number("first_chips") > 0)
            prizes.Add(Filled("REACT_PRIZE_CHIPS", new() { ["chips"] = Money(v.Number("first_chips")) }));
        // Integer cuts off fractions, so half a day counts as 0 and adds no prize.
        if (v.Integer("first_subs_days") > 0)
            prizes.Add(Filled("REACT_PRIZE_VIP", new() { ["first_subs_days"] = v.Integer("first_subs_days") }));
        if (v.Integer("first_token_perc") > 0)
            prizes.Add(Filled("REACT_PRIZE_TOKEN", new() { ["first_token_perc"] = v.Integer("first_token_perc") }));
        if (prizes.Count > 0) text += "\n" + Words("REACT_PRIZE_AWARDED") + " " + string.Join(", ", prizes);
        // Without a loop there are no hands to play for, so the offer is left out.
        if (v.Integer("loops") >= 1) text += "\n" + Offer(v);
        return text + Games(v);
    }

    /// <summary>A reminder of the offer that runs.</summary>
    public static string Info(AlertValues v) => Words("REACT_WELCOME_BACK") + "\n"
        + (v.Integer("loop_rounds") < 1 ? Offer(v) : EachLoop(v) + "\n" + Progress(v, Money(v.Number("loop_chips")))) + Games(v);

    /// <summary>So many hands are played, and their reward has come.</summary>
    public static string Loop(AlertValues v)
    {
        // All loops are played, so no progress follows. The text starts with a line break, which
        // in a MessageText leaves the heading empty and puts everything in the body.
        if (v.Integer("rounds") == TotalHands(v))
            return "\n" + Filled("REACT_BONUS_COMPLETE", new() { ["total_chips"] = TotalChips(v) });
        var prize = Filled("REACT_PRIZE_CHIPS", new() { ["chips"] = Money(v.Number("loop_chips")) });
        return Words("REACT_CONGRATS") + "\n" + EachLoop(v) + "\n" + Words("REACT_PRIZE_AWARDED") + " " + prize + "\n"
            + Progress(v, Values.Text(v.Number("loop_chips")));
    }

    private static string Offer(AlertValues v) => Filled("REACT_OFFER_DESC_FIRST",
        new() { ["total_chips"] = Money(TotalChips(v)), ["total_hands"] = TotalHands(v), ["end_date"] = v.Date("end_date") });

    private static string EachLoop(AlertValues v) =>
        Filled("REACT_LOOP_COMPLETED_ROUNDS_N", new() { ["loop_rounds"] = v.Integer("loop_rounds") });

    private static string Progress(AlertValues v, string? loopChips) => Filled("REACT_OFFER_DESC_PLAYING", new()
    {
        ["loop_remain_hands"] = HandsLeft(v),
        ["loop_chips"] = loopChips,
        ["total_chips"] = Money(TotalChips(v)),
        ["total_hands"] = TotalHands(v),
        ["end_date"] = v.Date("end_date"),
    });

    private static string Games(AlertValues v)
    {
        // Splitting an empty text would still give one empty name, and a list line with it.
        if (v["games"] == "") return "";
        // Of dozens nobody would read the names.
        var games = v["games"].Split(',');
        // The limit looks at the raw count, before Distinct. Seven entries that all start with
        // "slot" become the single key SLOT, while six entries keep their own names in capitals.
        var names = games.Select(game => games.Length > MostGames ? KindOf(game) : game.ToUpperInvariant()).Distinct()
            .Select(key => Localized.Get("gamemanagers", key));
        return "\n" + Filled("REACT_GAMES_LIST", new() { ["games"] = string.Join(", ", names) });
    }

    private static string KindOf(string game) =>
        game.StartsWith("tpoker", StringComparison.Ordinal) ? "POKER"
        : game.StartsWith("vpoker", StringComparison.Ordinal) ? "VIDEOPOKER"
        : game.StartsWith("slot", StringComparison.Ordinal) ? "SLOT"
        : game.StartsWith("roulette", StringComparison.Ordinal) ? "ROULETTE_CATEGORY"
        : game.ToUpperInvariant();

    /// <summary>
    /// Hands until the next reward. With loops of 50 and 120 hands played, 120 % 50 is 20, so 30
    /// are left; at exactly 100 a full 50 are left. A loop of 0 gives 0 and avoids dividing by
    /// zero.
    /// </summary>
    private static int HandsLeft(AlertValues v) =>
        v.Integer("loop_rounds") is not 0 and var loop ? loop - v.Integer("rounds") % loop : 0;

    private static int TotalHands(AlertValues v) => v.Integer("loops") * v.Integer("loop_rounds");

    /// <summary>
    /// The chips at first login plus the reward of every loop: 1000 at first and 10 loops of 500
    /// make 6000.
    /// </summary>
    private static double TotalChips(AlertValues v) =>
        v.Number("first_chips") + v.Number("loop_chips") * v.Integer("loops");

    private static string Money(double chips) => chips.MoneyFormat(false);

    private static string Words(string key) => Localization.getString("alert", key);

    private static string Filled(string key, LParams values) => Localized.Get("alert", key, values);
}
