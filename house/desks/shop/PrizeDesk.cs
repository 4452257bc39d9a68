using house.shop;

namespace house.desks.shop;

/// <summary>The four lists of a player's prizes, each in its manager's own form, and their addresses.</summary>
public static class PrizeDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        List("xp_gifts", "LIST_MY_XP_GIFTS", "my_gifts", PrizeSource.BonusShop);
        List("rnd_gifts", "LIST_MY_RANDOM_SPEC_GIFTS", "my_gifts", PrizeSource.Present);
        List("casino_tour", "LIST_MY_PRIZES", "my_prizes", PrizeSource.CasinoTournament);
        List("tpoker_holdem_tour", "LIST_MY_SPEC_PRIZES", "my_spec_prizes", PrizeSource.PokerTournament);
        reception.On("player", "SET_TXN_CONTACT_DATA", request =>
        {
            casino.Shop.Prizes.Address(request.Player, request.Integer(0), [.. request.Arguments.Skip(1).Take(6)], request[7]);
            request.Acknowledge();
        });

        void List(string manager, string command, string list, PrizeSource source) =>
            reception.On(manager, command, request =>
        {
            var prizes = request.Player.Belongings.Prizes.Where(prize => prize.Source == source);
            request.Acknowledge(new Record { [list] = prizes.Select(prize => Describe(casino, prize)) });
        });
    }

    /// <summary>An article in the form in which poker tournaments name their prizes.</summary>
    public static Record PokerForm(Casino casino, Article article) => new()
    {
        ["description"] = new Record
        {
            ["en_US"] = new Record { ["short"] = article.English },
            ["hu_HU"] = new Record { ["short"] = article.Hungarian },
        },
        ["image_url"] = casino.Shop.Picture(article.Drawing),
        ["click_url"] = "",
    };

    private static Record Describe(Casino casino, Prize prize)
    {
        // An article may have left the catalogue since it was won.
        var article = Article.Find(prize.Article) ?? new Article(prize.Article, 0, prize.Article, prize.Article);
        var entry = new Record
        {
            ["contact_id"] = prize.Id,
            ["is_pending"] = Wire.Text(casino.Shop.Prizes.IsPending(prize)),
            ["is_filled"] = Wire.Text(prize.Address.Length > 0),
            ["contact_email_only"] = Wire.Text(article.IsEmailOnly),
            ["ts"] = Wire.Text(prize.When),
            ["note"] = prize.Note,
        };
        if (prize.Source == PrizeSource.PokerTournament)
        {
            entry["format"] = "new";
            entry["prize"] = PokerForm(casino, article);
            return entry;
        }
        entry["name"] = article.Name;
        entry["desc"] = article.Description;
        entry["price"] = article.Price;
        entry[prize.Source == PrizeSource.BonusShop ? "image" : "image_url"] = casino.Shop.Picture(article.Drawing);
        return entry;
    }
}
