using client.games.poker;
using client.games.poker.actions;
using client.games.poker.overlays;
using client.games.poker.seats;
using client.shop.gifts;
using core.models.poker;
using core.state;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.poker.hands;
using house.games.tournaments;
using house.shop;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The poker table in front: who sits there with what, the pot, the own turn, and a tournament's stakes.</summary>
internal static class PokerClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        if (Manager.CurrentWindow is not PokerGameWindow window || PokerGameWindow.game is not { } shown || !GameManager.open_games.Contains(shown)
            || !casino.Games.TryGetValue(shown.iname!, out var game) || game is not PokerTable table) return [];
        var tournament = casino.Tournaments.All.FirstOrDefault(each => each.Seating.Tables.Contains(table));
        return [.. Chairs(window, table, me), .. Pot(window, table), .. table.SeatOf(me) is { } own ? Turn(window, table, own) : [],
            .. tournament != null ? Clock(table, tournament) : []];
    }

    private static IEnumerable<Claim> Chairs(PokerGameWindow window, PokerTable table, Account me)
    {
        foreach (var chair in Enumerable.Range(0, table.Chairs))
        {
            var (view, seat) = (window.Seats.Of(chair), table.SeatAt(chair));
            yield return new($"chair {chair}, player", view.SeatedState.Active ? view.NameText.Text : "", seat?.Player.Name ?? "");
            if (seat == null || !view.SeatedState.Active) continue;
            var isAllIn = table.Hand != null && seat is { Chips: 0, Paid: > 0 };
            // What was won is still on its way to the seat.
            if (table.State is < TableState.SINGLE_SHOWDOWN or TableState.REBUY)
                yield return new($"chair {chair}, chips", view.ChipsText.Text, isAllIn ? Localized.Get("game", "ALLIN") : seat.Chips.Short());
            // Whoever has just come is about to play.
            if (seat is { Chips: > 0, IsAwaited: false })
                yield return new($"chair {chair}, sitting out", view.state == PokerPlayerState.SITOUT, seat.State == SeatState.SatOut);
            // Only those who play here see the gifts.
            if (table.SeatOf(me) != null)
                yield return new($"chair {chair}, gift", view.GiftImage.Node.Active ? view.GiftImage.SpriteName! : "",
                    TableGifts.ShownBy(seat.Player) is { } gift ? GiftTile.PictureOf(gift.Name) : "");
        }
    }

    private static IEnumerable<Claim> Pot(PokerGameWindow window, PokerTable table)
    {
        if (window.Pot.Active && table.Hand is { } hand) yield return new("the pot", window.PotText.Text, hand.Pots.Sum(pot => pot.Amount).Short());
    }

    private static IEnumerable<Claim> Turn(PokerGameWindow window, PokerTable table, Seat own)
    {
        var isAsked = table.Hand?.Question is { Answer: null, Kind: QuestionKind.Turn } question && question.Seat == own;
        yield return new("the own turn", window.ControlPanel.state == ControlPanelUIState.ACTION, isAsked);
        var button = window.ControlPanel.GetStateButtonByName("Action", "CheckCallButton");
        if (!isAsked || button?.Node.Get<BetButton>() is not { IsLive: true } call) yield break;
        var price = table.Hand!.ChoiceOf((PokerSeat)own).Call;
        yield return new("what a call costs", call.Line.Text, price > 0 ? price.Short() : Localized.Get("game", "CHECK"));
    }

    private static IEnumerable<Claim> Clock(PokerTable table, Tournament tournament)
    {
        foreach (var clock in Seen<TournamentClockPanel>())
        {
            yield return new("the tournament's blinds", Sentence.Read(clock.Blinds.Text, "game", "BLINDS", "blinds"),
                Pair(table.Rules.SmallBlind, table.Rules.BigBlind));
            // A level that ends in the middle of a hand follows it.
            var isCurrent = tournament.Clock.Level.BigBlind == table.Rules.BigBlind;
            var next = isCurrent ? tournament.Clock.Next : tournament.Clock.Level;
            yield return new("the tournament's next blinds", Sentence.Read(clock.Next.Text, "game", "TOUR_BLINDS_WILL_BE", "blinds"),
                Pair(next.SmallBlind, next.BigBlind));
            if (isCurrent && tournament is { Phase: Phase.Playing, Clock.SecondsLeft: > 5 })
                yield return Claim.Countdown("the time to the next blinds",
                    Sentence.Read(clock.Time.Text, "game", "TOUR_BET_LEVEL_ENDS_IN", "time"), tournament.Clock.SecondsLeft);
        }
    }

    private static string Pair(decimal small, decimal big) => small.Short() + "/" + big.Short();
}
