using client.lobby.rewards;
using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using house.accounts;
using house.games.tournaments;

namespace tests.client.restless.witness.told;

/// <summary>Places in tournaments, jackpots and boxes of a level, as they are told over the game.</summary>
/// <param name="isRepeated">The house tells a place again if the connection broke.</param>
internal sealed class Results(Watchdog dog, HouseBooks books, bool isRepeated)
{
    // In seconds: for so long nothing has kept the game from telling a place.
    private const double ToTell = 60;

    private readonly HashSet<Placing> told = [];
    private readonly List<double> logouts = [];
    private List<Placing> late = [];
    private (object? Panel, string Text) shown;
    private double lookedAt, quietFor;
    private bool isHere;

    public void Look()
    {
        LookForUntold();
        // Of two places that read alike the second one follows at once.
        if (TourWinPanel.instance?.Content is { } content && content.Get<Opening>() == null) content.Add(new Opening(() => shown = default));
        var (panel, text, judge) = InSight();
        // In the panel of a level the player may look at other boxes later.
        var isNew = panel != shown.Panel || panel is TourWinPanel && text != shown.Text;
        shown = (panel, text);
        if (panel == null || !isNew) return;
        dog.Note("reads the result: " + text);
        if (books.Ask(judge) is { } truth) dog.Fault($"Told as a result: '{text}', but {truth}");
    }

    private void LookForUntold()
    {
        if (isHere && !LoginController.IsLoggedIn) logouts.Add(dog.Now);
        isHere = LoginController.IsLoggedIn;
        var isQuiet = LoginController.IsLoggedIn && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle
            && Sight.Manager is { HasPopup: false, HoldsNotices: false } && shown.Panel == null;
        quietFor += isQuiet ? dog.Now - lookedAt : 0;
        lookedAt = dog.Now;
        if (!isRepeated || quietFor < ToTell) return;
        quietFor = 0;
        var untold = books.Ask(known => known.Places.Except(told).Where(place => !WasLeft((known.Casino.Now - place.Date).TotalSeconds)).ToList()) ?? [];
        foreach (var place in untold.Intersect(late))
            if (told.Add(place)) dog.Fault($"Nobody has told the player of place {place.Place} in a tournament, at {place.Date:HH:mm:ss}");
        late = untold;
    }

    // What still waited for its turn when the player logged out isn't told any more.
    private bool WasLeft(double secondsAgo) => logouts.Exists(at => at - (dog.Now - secondsAgo) is > 0 and < ToTell);

    private (object? Panel, string Text, Func<HouseBooks, string?> Judge) InSight()
    {
        if (TourWinPanel.instance is { IsShowing: true } tour)
        {
            var prizes = tour.WinningItems.Where(item => item.Node.Active).Select(item => item.Text.Text).ToList();
            return (tour, string.Join(" / ", [tour.NameText.Text, tour.PlaceText.Text, .. prizes]), books => PlaceObjection(books, tour, prizes));
        }
        if (JackpotPanel.instance is { IsShowing: true } jackpot) return (jackpot, jackpot.AmountLabel.Text, books =>
            Sentence.Read(jackpot.AmountLabel.Text, "game", "JACKPOT_CHIPS_AWARDED") is { } won
                && !books.HasBooked(books.Me, won["money"], Reason.Jackpot) ? "no such jackpot was paid" : null);
        if (ChestPanel.instance is { IsShowing: true, WinImage.Node.Active: true } chest) return (chest, chest.HintLevel.Text, books =>
            Sentence.Read(chest.HintLevel.Text, "game", "CHEST_LEVEL") is { } reached
                && !books.Me.Levels.Values.Any(level => $"{(int)level}" == reached["level"]) ? "that level hasn't been reached" : null);
        return (null, "", _ => null);
    }

    private string? PlaceObjection(HouseBooks books, TourWinPanel tour, List<string> prizes)
    {
        var chips = prizes.Select(prize => Sentence.Read(prize, "game", "TOUR_WON_CHIPS", "money")).FirstOrDefault(money => money != "", "");
        if (Enum.GetValues<CasinoTourState>().Any(kind =>
            tour.NameText.Text == Localized.Get("lobby", $"CASINO_TOUR_{kind.ToString().ToUpperInvariant()}_TITLE")))
            // Whoever was away reads it upon the next login.
            return chips == "" || books.HasBooked(books.Me, chips, Reason.Prize) ? null : "no such prize was paid";
        var place = Sentence.Read(tour.PlaceText.Text, "game", "TOUR_PLACED") is { } placed ? placed["num"] : "1";
        var own = books.Places.ToLookup(each => ($"{each.Place}", each.Prize is { } prize && prize.Chips > prize.ForSeat
            ? (prize.Chips - prize.ForSeat).Short() : ""));
        if (!own.Contains((place, chips))) return "the places are " + string.Join(", ", own.Select(each => each.Key));
        told.Add(own[(place, chips)].Except(told).FirstOrDefault(own[(place, chips)].First()));
        return null;
    }

    private sealed class Opening(Action opened) : Component
    {
        protected override void OnEnabled() => opened();
    }
}
