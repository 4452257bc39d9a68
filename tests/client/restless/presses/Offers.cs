using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.roulette.board;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.poker;
using client.games.poker.actions;
using client.games.poker.seats;
using client.lobby.tables;
using client.lobby.tournaments;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using client.shop.gifts;
using client.shop.points;
using client.social.chat;
using client.social.profile;
using core.models.casino;
using core.models.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless.presses;

/// <summary>All that the screen offers now, by the controls that offer it.</summary>
internal static class Offers
{
    public static Dictionary<Node, Offer> Now() => InFront().Append(InTheStore()).Where(offer => offer.Control != null)
        .ToDictionary(offer => offer.Control!.Node, offer => offer.Offer);

    /// <summary>The sum in a text, as exactly as it is written there.</summary>
    public static decimal Read(string text)
    {
        // A fee names the part for the prizes and the part for the house.
        if (text.Contains('+')) return text.Split('+').Sum(Read);
        var digits = string.Concat(text.Where(letter => char.IsAsciiDigit(letter) || letter == '.'));
        var scale = text.TrimEnd() switch { [.., 'K'] => 1e3, [.., 'M'] => 1e6, [.., 'B'] => 1e9, _ => 1 };
        // Of a shortened sum the rest is cut.
        return Values.Number(digits) is var sum and > 0 ? (decimal)(sum * scale + (scale > 1 ? scale / 10 : 0.01)) : 0;
    }

    private static IEnumerable<(IHasNode? Control, Offer Offer)> InFront() => Manager.CurrentWindow switch
    {
        PokerGameWindow { ControlPanel: { } panel } when PokerGameWindow.game is { } table => AtPoker(panel, table),
        RouletteGameWindow when CameraController.game is { } wheel && RouletteBet.instance is { } board => AtRoulette(board, wheel),
        SlotGameWindow { controls: { } slot } when SlotGameWindow.game is { iname: { } name } =>
            [Costing(slot.SpinButton, Deed.Plays | Deed.Begins, slot.TotalBetText, name)],
        VideoPokerGameWindow hand when VideoPokerGameWindow.game is { iname: { } name } machine =>
            [AtVideoPoker(machine, Costing(hand.DealButton, Deed.Plays | Deed.Begins, hand.BetText, name))],
        BuyInWindow question => [Costing(question.SendButton, Deed.Brings, question.SendButton.Text)],
        PokerLobbyWindow lobby => [(lobby.ChooseRandomButton, new(Deed.Brings, "Any seat", Offer.Anything))],
        PokerTourLobbyWindow lobby => lobby.Tours.Where(tour => PokerTourLobbyWindow.IsSelected(tour.iname))
            .SelectMany(tour => InTournament(tour.iname, TourTexts.Fee(tour.entry_fee))),
        PokerTourInfoWindow details => InTournament(PokerTourInfoWindow.iname, details.InfoBuyInText.Text),
        CasinoTourWindow => Seen<CasinoTourListItem>().Select(row => IntoCup(row.RegisterButton, row.FeeText)),
        CasinoTourInfoWindow cup => [IntoCup(cup.RegisterButton, cup.FeeObject.ValueText)],
        SendChipsWindow gift => [Costing(gift.SendButton, Deed.SendsChips, gift.SendButton.Text)],
        SendGiftWindow shop => [Costing(shop.UserSendButton, Deed.BuysGifts, shop.TotalCostText)],
        BonusShopWindow shop => [Costing(shop.BuyButton, Deed.SpendsPoints, shop.TotalSelectedPoints)],
        PrivateChatWindow talk => [(talk.SendButton, new(Deed.Writes, "Send"))],
        ProfileWindow profile => [(profile.ButtonAddFriend, new(Deed.Befriends, "Add friend")), (profile.ButtonAcceptFriend, new(Deed.Befriends, "Accept"))],
        _ => [],
    };

    private static (IHasNode? Control, Offer Offer) InTheStore() =>
        (Scenes.All<Button>().FirstOrDefault(button => button.Node.Name == "PracticeBuy"), new(Deed.Buys, "Buy"));

    private static (IHasNode?, Offer) Costing(Widget control, Deed deed, Label? price, string place = "") =>
        Costing(control, deed, price?.Text ?? "", place);

    private static (IHasNode?, Offer) Costing(Widget control, Deed deed, string price, string place = "") =>
        (control, new(deed, $"{TextOf(control.Node)} for {price}", Read(price), place));

    // A machine doesn't give a whole hand away at the first glance.
    private static (IHasNode?, Offer) AtVideoPoker(VideoPoker machine, (IHasNode? Control, Offer Offer) draw) => (draw.Control,
        draw.Offer with { MayComeToNothing = machine.state == VideoPokerServerState.STATE_HOLD && !machine.cards_held.Contains(true) });

    // A free place stands in no books.
    private static (IHasNode?, Offer) IntoCup(Button way, Label fee)
    {
        var (control, offer) = Costing(way, Deed.Enters, fee);
        return (control, offer with { MayComeToNothing = offer.Chips == 0 });
    }

    private static IEnumerable<(IHasNode?, Offer)> InTournament(string name, string fee)
    {
        if (Seen<RegistrationButtons>().FirstOrDefault() is not { } buttons) yield break;
        yield return Costing(buttons.RegisterButton, Deed.Enters, fee);
        yield return (buttons.UnregisterButton, new(Deed.Withdraws, "Withdraw", Place: name));
    }

    // A chip goes where the pointer is.
    private static IEnumerable<(IHasNode?, Offer)> AtRoulette(RouletteBet board, Roulette wheel)
    {
        if (board.PlaceAt(Pointer.Position) is { } place && RouletteBet.PositionOf(place) is var position)
            yield return (board.BetClickAreaButton, new(Deed.Lays, "A chip on " + position, (decimal)board.PriceOf(position), wheel.iname!)
            {
                MayComeToNothing = board.PriceOf(position) <= 0 || CameraController.Instance is not { state: CameraController.GameState.Bet, inAnimation: false },
            });
        yield return (Scenes.All<Button>().FirstOrDefault(button => button.Node.Name == "Rebet"),
            new(Deed.Lays, "Repeat", Offer.Anything, wheel.iname!) { MayComeToNothing = true });
    }

    private static IEnumerable<(IHasNode?, Offer)> AtPoker(PokerControlPanelComponent panel, TexasHoldem table)
    {
        Offer Offered(Deed deeds, string says, decimal chips) => new(deeds, says, chips, table.iname!, table.round_id, table.state);
        yield return (panel.AllInButton, Offered(Deed.Bets, "All in", (decimal)table.self_chips));
        var blind = panel.PostBlindButton.Text!.Text;
        yield return (panel.PostBlindButton, Offered(Deed.PostsBlind, blind, Read(blind) is > 0 and var price ? price : Offer.Anything));
        if (!table.self_sitting_here)
            foreach (var seat in Seen<PokerPlayerComponent>().Where(seat => seat.EmptySeatState.ActiveInScene))
                yield return (seat.EmptySeatState, new(Deed.SitsDown, "A free seat", Place: table.iname!));
        foreach (var button in Scenes.All<BetButton>())
        {
            var sum = Read(button.Line.Text);
            var says = $"{(button.Word.Node.Active ? button.Word.Text : "")} {button.Line.Text}".Trim();
            var (deeds, most) = button.Node.Name switch
            {
                "FoldButton" or "PreFoldButton" => (Deed.Folds, 0),
                "PreCheckFoldButton" => (Deed.Folds | Deed.Bets, 0),
                "PreCheckButton" => (Deed.Bets, 0),
                "CheckCallButton" or "PreCallButton" => (Deed.Bets, sum),
                "PreCallAnyButton" => (Deed.Bets, Offer.Anything),
                // Without a sum it only asks how much.
                "RaiseButton" when sum > 0 => (Deed.Bets, sum),
                "RaiseButton" when says == Localized.Get("game", "BTN_ALLIN") => (Deed.Bets, (decimal)table.self_chips),
                _ => default,
            };
            if (deeds == default) continue;
            var isAhead = button.Node.Name.StartsWith("Pre");
            yield return (button, Offered(deeds, says, most) with { IsAhead = isAhead, IsLit = button.Highlight.ActiveInScene });
        }
    }
}
