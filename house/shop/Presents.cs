namespace house.shop;

/// <summary>Presents of the house to somebody who is in it. Everybody hears who was lucky.</summary>
public sealed class Presents(Casino casino)
{
    private const int LeastSeconds = 240, MostSeconds = 600;

    private static readonly (string Type, int Amount)[] Choices =
        [("chip", 1_000), ("chip", 2_500), ("chip", 10_000), ("xp", 100), ("xp", 250), ("subs", 1), ("bonus_token", 75), ("spec", 1)];

    /// <summary>From now on somebody gets one every few minutes, while a person is there to hear of it.</summary>
    public void Begin() => Plan(casino.RandomSource.For("presents"));

    /// <param name="type">chip, xp, subs, bonus_token or spec.</param>
    /// <param name="amount">Chips, points, days or percent; a special prize has none.</param>
    public void Give(Account player, string type, int amount)
    {
        var gift = new Record { ["type"] = type, ["amount"] = amount };
        switch (type)
        {
            case "chip":
                casino.Ledger.Give(player, amount, Reason.Present);
                break;
            case "xp":
                casino.Ledger.GivePoints(player, amount, Reason.Present);
                break;
            case "subs":
                casino.Ledger.GiveVipDays(player, amount, Reason.Present);
                break;
            case "bonus_token":
                casino.Shop.Bonuses.GiveToken(player, amount);
                gift["deposit_providers"] = new[] { Package.Provider };
                break;
            case "spec":
                var mug = Article.Find("mug")!;
                gift["contact_id"] = casino.Shop.Prizes.Award(player, mug, PrizeSource.Present).Id;
                gift["image_url"] = casino.Shop.Picture(mug.Drawing);
                gift["click_url"] = "";
                gift["desc"] = mug.Description;
                break;
            default:
                throw new ArgumentException("there is no such present");
        }
        var message = Wire.Json("rnd_gifts", "RANDOM_GIFT", new Record
        {
            ["gift"] = gift,
            ["player"] = new Record { ["hashed_id"] = player.Id, ["display_name"] = player.Name, ["avatar_url"] = casino.Picture(player) },
            ["desc"] = gift["desc"],
        });
        // A client puts every special prize that it hears of on its own list.
        if (type == "spec") casino.News.Tell(player, message);
        else casino.Announce(player, message, type == "chip" ? amount : 0);
    }

    private void Plan(Random random) => casino.Scheduler.After(random.Next(LeastSeconds, MostSeconds), () =>
    {
        Plan(random);
        var persons = casino.Guests.Where(guest => guest.IsLoggedIn).Select(guest => guest.Account).ToList();
        if (persons.Count == 0) return;
        // The house is kinder to its guests than to its regulars: every third present is a person's.
        var candidates = random.Next(3) == 0 || casino.Regulars.All.Count == 0
            ? persons
            : [.. casino.Regulars.All];
        var choices = Choices.Where(choice => casino.Shop.HasStore || choice.Type != "bonus_token").ToArray();
        var (type, amount) = choices[random.Next(choices.Length)];
        Give(candidates[random.Next(candidates.Count)], type, amount);
    });
}
