using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using house.accounts;
using house.games;
using house.games.tournaments;
using house.games.tournaments.casino;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>What a tournament costs, who takes part, how they stand, and what they win.</summary>
internal static class TournamentClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        foreach (var row in Seen<PokerTourListItem>())
            foreach (var claim in Row(row, casino.Tournaments.Find(row.INAME), me)) yield return claim;
        if (Manager.CurrentWindow is PokerTourInfoWindow details && casino.Tournaments.Find(PokerTourInfoWindow.iname) is { } looked)
        {
            if (details.InfoBuyInText.IsLive) yield return new($"the details of {looked.Name}, fee", details.InfoBuyInText.Text, Fee(looked.Plan));
            foreach (var claim in Players(looked)) yield return claim;
        }
        foreach (var buttons in Seen<RegistrationButtons>())
        {
            if (casino.Tournaments.All.FirstOrDefault(each => Manager.CurrentWindow is PokerTourInfoWindow ? each.Name == PokerTourInfoWindow.iname
                : PokerTourLobbyWindow.IsSelected(each.Name)) is not { } tournament) continue;
            var (name, open) = (tournament.Name, tournament.Phase == Phase.Registering);
            yield return new($"the way into {name}", buttons.RegisterButton.Node.Active, open && !tournament.Players.Contains(me));
            yield return new($"the way out of {name}", buttons.UnregisterButton.Node.Active, open && tournament.Players.Contains(me));
        }
        foreach (var cup in Seen<CasinoTourListItem>().Where(cup => cup.RegisterButton.IsLive))
            yield return new("a cup that can be entered, over", HasPassed(cup.EndText.Text), false);
        if (Manager.CurrentWindow is CasinoTourInfoWindow { RegisterButton.IsLive: true, EndDateObject.IsLive: true } cupDetails)
            yield return new("a cup that can be entered, over", HasPassed(cupDetails.EndDateObject.ValueText.Text), false);
        foreach (var cup in Seen<CasinoTourListItem>())
            if (CasinoTournamentPlan.All.FirstOrDefault(plan =>
                CasinoTourWindow.GetTemplateNameByState(CasinoTourWindow.State) == plan.Entry.Manager) is { } plan)
                yield return new("the cup's fee", cup.FeeText.Text, plan.Fee > 0 ? plan.Fee.Full() : Localized.Get("lobby", "FREE"));
    }

    // A date is written without its year and seconds.
    private static bool HasPassed(string date) =>
        Enumerable.Range(1, 2 * CasinoTournamentPlan.Minutes).Any(minutes => TourTexts.Date(CoreClock.Local.AddMinutes(-minutes)) == date);

    private static IEnumerable<Claim> Row(PokerTourListItem row, Tournament? tournament, Account me)
    {
        if (tournament == null)
        {
            yield return new("the lobby's tournaments", row.NameText.Text, "no such tournament");
            yield break;
        }
        var players = tournament.IsRunning ? tournament.Remaining : tournament.Players.Count;
        yield return new($"the row of {tournament.Name}, players", row.PlayersText.Text.Split('/')[0], $"{players}");
        yield return new($"the row of {tournament.Name}, state", row.StateText.Text,
            Localized.Get("lobby", tournament.IsRunning ? "PLAYING" : tournament.Phase.ToString().ToUpperInvariant()));
        yield return new($"the row of {tournament.Name}, fee", row.BuyinText.Text, Fee(tournament.Plan));
        yield return new($"the row of {tournament.Name}, tick", row.Registered.IsLive && row.Registered.SpriteName == "icons/check",
            tournament.Players.Contains(me));
    }

    private static string Fee(TournamentPlan plan) =>
        string.Join(" + ", new[] { plan.Stake, plan.HouseFee }.Where(part => part > 0).Select(part => part.Full())) is { Length: > 0 } fee
        ? fee : Localized.Get("lobby", "BUYIN_FREE");

    // Who is out has a place; who is in has chips.
    private static IEnumerable<Claim> Players(Tournament tournament)
    {
        foreach (var row in Seen<TourInfoPlayerListItem>().Where(row => row.RankText.IsLive))
        {
            var name = row.NameText.Text;
            if (tournament.Placings.FirstOrDefault(placing => placing.Player.Name == name) is { } placing)
            {
                yield return new($"the place of {name}, {tournament.Name}", row.RankText.Text, $"{placing.Place}.");
                if (tournament.IsOver) yield return new($"the prize of {name}, {tournament.Name}",
                    row.PrizeText.IsLive ? Sentence.Read(row.PrizeText.Text.Split(" + ")[^1], "lobby", "PRIZE_CHIPS", "money") : "",
                    placing.Prize is { Chips: > 0 and var prize } ? prize.Whole() : "");
            }
            else if (tournament.Seating.Seats.FirstOrDefault(seat => seat.Player.Name == name) is { } seat)
                yield return new($"the chips of {name}, {tournament.Name}", row.ChipText.Text, (seat.Chips + seat.Paid).Whole());
        }
    }
}
