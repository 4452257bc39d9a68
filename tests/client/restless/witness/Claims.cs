using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.games.poker;
using client.games.poker.actions;
using client.games.poker.overlays;
using client.games.poker.seats;
using client.games.poker.tile;
using client.lobby.tables;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using client.shop.gifts;
using client.shop.points;
using client.social;
using client.social.chat;
using client.social.profile;
using core.models;
using core.models.players;
using core.models.poker;
using core.state;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.poker.hands;
using house.games.tournaments;
using Casino = house.games.Casino;
using TableState = house.games.poker.TableState;

namespace tests.client.restless.witness;

/// <summary>All that the screen says at a moment and the house can be asked about.</summary>
internal static partial class Claims
{
    public const string NextFreeChips = "free chips at once";

    private static WindowManager Windows => WindowManager.Instance;

    public static IEnumerable<Claim> Of(Casino casino, Account me) =>
    [
        .. Header(casino, me), .. People(casino, me), .. Talks(casino), .. Tables(casino, me), .. Tournaments(casino, me), .. Shops(me),
        .. Machines(casino, me), .. PokerTables(casino, me), .. Tiles(casino, me), .. Questions(casino, me),
    ];

    public static string Whole(decimal chips) => ((double)chips).WholeChips();

    private static IEnumerable<T> Seen<T>() where T : Component => Scenes.All<T>().Where(part => part.IsLive);

    private static IEnumerable<Claim> Header(Casino casino, Account me)
    {
        var asked = casino.People.Friendships.Of(me).Count(entry => entry.Friendship is { Accepted: false } request && request.From != me.Id);
        yield return new("the number beside Friends", Windows.MenuBar.Entries[(int)WindowManager.MenuItems.Friends].NotificationBadge.Count, asked);
        yield return new("the number at the menu", Windows.Header.NotificationCounter.Count,
            Windows.MenuBar.Entries.Sum(entry => entry?.NotificationBadge.Count ?? 0));
        foreach (var header in Seen<ProfileHeader>())
        {
            yield return new("the header's name", header.UsernameLabel.Text, me.Name);
            yield return new("the header's key", header.VIPIcon.Node.Active, me.IsVip(casino.Now));
            // It counts when the notices have been read.
            if (!global::client.ui.notices.NotificationManager.Instance.IsNotificationDisplayed)
                yield return new("the header's balance", header.BalanceLabel.Text, Whole(me.Balance));
            var total = casino.Ledger.Total(me);
            yield return new("the offer of free chips", header.RefillButton.Node.Active, total < 5000);
            if (!header.RefillButton.Node.Active) continue;
            yield return new("the free chips", header.RefillAmountLabel.Text, "+" + Whole(5000 - total));
            yield return new(NextFreeChips, header.RefillButton.Interactable, me.LastRefill.AddMinutes(60) <= casino.Now);
        }
    }

    private static IEnumerable<Claim> People(Casino casino, Account me)
    {
        foreach (var row in Seen<UserListItem>())
        {
            if (casino.Accounts.ById(row.id) is not { } other) continue;
            yield return new($"the row of {other.Name}, name", row.NameLabel.Text, other.Name);
            yield return new($"the row of {other.Name}, relation", Offered(row.UnfriendButton, row.AcceptRequestButton, row.RequestSentButton),
                Relation(casino, me, other));
            if (!casino.People.Friendships.AreFriends(me, other)) continue;
            if (!me.Muted.Contains(other.Id)) yield return new($"the row of {other.Name}, presence", IsGreen(row.Avatar),
                casino.People.Presence.IsOnline(other));
            yield return new($"the row of {other.Name}, to join", row.JoinButton.Node.Active, CanJoin(casino, me, other));
        }
        if (Windows.CurrentWindow is not ProfileWindow { IsComplete: true } profile
            || casino.Accounts.ById(profile.Avatar.id) is not { } shown) yield break;
        yield return new("the profile's name", profile.NameLabel.Text, shown.Name);
        if (shown == me) yield break;
        yield return new("the profile's relation", Offered(profile.ButtonUnfriend, profile.ButtonAcceptFriend, profile.ButtonCancelFriend),
            Relation(casino, me, shown));
        yield return new("the profile's muting", profile.UnblockButton.Node.Active, me.Muted.Contains(shown.Id));
        if (!casino.People.Friendships.AreFriends(me, shown)) yield break;
        yield return new("the profile's presence", profile.ButtonChat.Node.Active, casino.People.Presence.IsOnline(shown));
        yield return new("the profile, to join", profile.ButtonJoin.Node.Active, CanJoin(casino, me, shown));
    }

    private static bool IsGreen(AvatarComponent avatar) => avatar.OnlineIndicator.Color.G > avatar.OnlineIndicator.Color.R;

    private static string Offered(Widget end, Widget accept, Widget sent) =>
        end.Node.Active ? "friends" : accept.Node.Active ? "asked by them" : sent.Node.Active ? "asked by me" : "strangers";

    private static string Relation(Casino casino, Account me, Account other) => casino.People.Friendships.Between(me, other) switch
    {
        null => "strangers",
        { Accepted: true } => "friends",
        { From: var from } => from == me.Id ? "asked by me" : "asked by them",
    };

    private static bool CanJoin(Casino casino, Account me, Account friend) => casino.People.Presence.IsOnline(friend)
        && casino.Games.Values.OfType<PokerTable>().Any(table => table.Tournament == null && table.SeatOf(friend) != null
            && (table.Privacy is "public" or "friends_only" || table.Privacy == "subscribers_only" && me.IsVip(casino.Now)));

    private static IEnumerable<Claim> Talks(Casino casino)
    {
        var talks = PrivateChatHandler.Instance.GetConversations(ConversationOrder.Username);
        yield return new("the number beside Private messages", Windows.MenuBar.Entries[(int)WindowManager.MenuItems.Chat].NotificationBadge.Count,
            talks.Sum(talk => talk.UnreadCount));
        foreach (var talk in talks.Where(talk => talk.IsOpen))
            if (casino.Accounts.ById(talk.UserId) is { } peer && Windows.CurrentWindow is PrivateChatWindow window)
            {
                yield return new("the talk's name", window.PeerName.Text, peer.Name);
                // Of a stranger nobody hears that they have gone or come.
                var me = casino.Accounts.ById(Player.self.id!)!;
                if (casino.People.Friendships.AreFriends(me, peer))
                    yield return new($"the talk with {peer.Name}, presence", window.InputPanel.Active, casino.People.Presence.IsOnline(peer));
            }
    }

    private static IEnumerable<Claim> Tables(Casino casino, Account me)
    {
        foreach (var row in Seen<PokerLobbyListItem>())
        {
            var named = casino.Games.Values.OfType<PokerTable>().Where(table => table.Tournament == null && table.Name == row.NameLabel.Text).ToList();
            if (named.Count == 0) yield return new("the lobby's tables", row.NameLabel.Text, "no such table");
            if (named is not [var table]) continue;
            yield return new($"the lobby's row of {table.Name}, seats", row.SeatsLabel.Text, $"{table.Seats.Count()}/{table.Chairs}");
            yield return new($"the lobby's row of {table.Name}, own seat", row.SittingImage.Active, table.SeatOf(me) != null);
        }
    }

    private static IEnumerable<Claim> Tournaments(Casino casino, Account me)
    {
        foreach (var row in Seen<PokerTourListItem>())
        {
            if (casino.Tournaments.Find(row.INAME) is not { } tournament)
            {
                yield return new("the lobby's tournaments", row.NameText.Text, "no such tournament");
                continue;
            }
            var players = tournament.IsRunning ? tournament.Remaining : tournament.Players.Count;
            yield return new($"the row of {tournament.Name}, players", row.PlayersText.Text.Split('/')[0], $"{players}");
            yield return new($"the row of {tournament.Name}, state", row.StateText.Text, State(tournament));
            yield return new($"the row of {tournament.Name}, tick", row.Registered.IsLive
                && row.Registered.SpriteName == "icons/check", tournament.Players.Contains(me));
        }
        if (Windows.CurrentWindow is PokerTourInfoWindow && casino.Tournaments.Find(PokerTourInfoWindow.iname) is { } looked)
            foreach (var claim in TournamentPlayers(looked)) yield return claim;
        foreach (var buttons in Seen<RegistrationButtons>())
        {
            if (casino.Tournaments.All.FirstOrDefault(each => Windows.CurrentWindow is PokerTourInfoWindow ? each.Name == PokerTourInfoWindow.iname
                : PokerTourLobbyWindow.IsSelected(each.Name)) is not { } tournament) continue;
            var (name, open) = (tournament.Name, tournament.Phase == Phase.Registering);
            yield return new($"the way into {name}", buttons.RegisterButton.Node.Active, open && !tournament.Players.Contains(me));
            yield return new($"the way out of {name}", buttons.UnregisterButton.Node.Active, open && tournament.Players.Contains(me));
        }
    }

    // Who is out has a place; who is in has chips.
    private static IEnumerable<Claim> TournamentPlayers(Tournament tournament)
    {
        foreach (var row in Seen<TourInfoPlayerListItem>().Where(row => row.RankText.IsLive))
        {
            if (tournament.Placings.FirstOrDefault(placing => placing.Player.Name == row.NameText.Text) is { } placing)
            {
                yield return new($"the place of {row.NameText.Text}, {tournament.Name}", row.RankText.Text, $"{placing.Place}.");
                if (tournament.IsOver) yield return new($"the prize of {row.NameText.Text}, {tournament.Name}", Sentence.Read(row.PrizeText.IsLive
                    ? row.PrizeText.Text.Split(" + ")[^1] : "", "lobby", "PRIZE_CHIPS")?["money"] ?? "0",
                    Whole(placing.Prize?.Chips ?? 0));
            }
            else if (tournament.Seating.Seats.FirstOrDefault(seat => seat.Player.Name == row.NameText.Text) is { } seat)
                yield return new($"the chips of {row.NameText.Text}, {tournament.Name}", row.ChipText.Text, Whole(seat.Chips + seat.Paid));
        }
    }

    private static string State(Tournament tournament) =>
        Localized.Get("lobby", tournament.IsRunning ? "PLAYING" : tournament.Phase.ToString().ToUpperInvariant());

    private static IEnumerable<Claim> Shops(Account me)
    {
        if (Windows.CurrentWindow is BonusShopWindow { IsComplete: true } shop)
            yield return new("the bonus shop's points", shop.XpPoints.Text, Localized.Get("bonusshop", "BONUS_POINTS",
                new LParams { ["count"] = ((double)me.Points).MoneyFormat() }));
        if (Windows.CurrentWindow is SendGiftWindow gifts)
            yield return new("the gifts' balance", gifts.BalanceText.Text, ((double)me.Balance).MoneyFormat(false));
    }

    private static IEnumerable<Claim> Machines(Casino casino, Account me)
    {
        if (Windows.CurrentWindow is SlotGameWindow slot && SeatAt(SlotGameWindow.game) is { Paid: 0 } atSlot)
            yield return new("the slot's balance", slot.controls.BalanceText.Text, Whole(atSlot.Chips));
        if (Windows.CurrentWindow is VideoPokerGameWindow poker && SeatAt(VideoPokerGameWindow.game) is { Paid: 0 } atPoker)
            yield return new("the video poker's balance", poker.BalanceText.Text, ((double)atPoker.Chips).MoneyFormat(false));
        if (Windows.CurrentWindow is RouletteGameWindow && SeatAt(CameraController.game) is { } atRoulette)
        {
            yield return new("the roulette's balance", Whole((decimal)CameraController.Instance.Board.BalanceText.Value), Whole(atRoulette.Chips));
            yield return new("the roulette's bets", Whole((decimal)CameraController.Instance.Board.BetText.Value), Whole(atRoulette.Paid));
        }

        Seat? SeatAt(GameCore? shown) => shown?.iname is { } name && casino.Games.TryGetValue(name, out var machine) ? machine.SeatOf(me) : null;
    }

    private static IEnumerable<Claim> PokerTables(Casino casino, Account me)
    {
        if (Windows.CurrentWindow is not PokerGameWindow window || PokerGameWindow.game is not { } shown || !GameManager.open_games.Contains(shown)
            || !casino.Games.TryGetValue(shown.iname!, out var game) || game is not PokerTable table) yield break;
        foreach (var chair in Enumerable.Range(0, table.Chairs))
        {
            var (view, seat) = (window.Seats.Of(chair), table.SeatAt(chair));
            yield return new($"chair {chair}, player", view.SeatedState.Active ? view.NameText.Text : "", seat?.Player.Name ?? "");
            if (seat == null || !view.SeatedState.Active) continue;
            var isAllIn = table.Hand != null && seat is { Chips: 0, Paid: > 0 };
            // What was won is still on its way to the seat.
            if (table.State is < TableState.SingleShowdown or TableState.Rebuy)
                yield return new($"chair {chair}, chips", view.ChipsText.Text, isAllIn
                    ? Localized.Get("game", "ALLIN") : ((double)seat.Chips).MoneyFormat());
            yield return new($"chair {chair}, sitting out", view.state == PokerPlayerState.SITOUT, seat.State == SeatState.SatOut);
        }
        if (window.Pot.Active && table.Hand is { } hand) yield return new("the pot", window.PotText.Text,
            ((double)hand.Pots.Sum(pot => pot.Amount)).MoneyFormat());
        if (table.SeatOf(me) is not { } own) yield break;
        var isAsked = table.Hand?.Question is { Answer: null, Kind: QuestionKind.Turn } question && question.Seat == own;
        if (isAsked && window.ControlPanel.GetStateButtonByName("Action", "CheckCallButton")?.Node.Get<BetButton>() is { IsLive: true } call)
        {
            var price = table.Hand!.ChoiceOf(own).Call;
            yield return new("the price of a call", call.Line.Text, price > 0 ? ((double)price).MoneyFormat() : Localized.Get("game", "CHECK"));
        }
        foreach (var clock in Seen<TournamentClockPanel>())
            if (casino.Tournaments.All.FirstOrDefault(each => each.Seating.Tables.Contains(table)) is { } tournament)
            {
                yield return new("the tournament's blinds", Sentence.Read(clock.Blinds.Text, "game", "BLINDS")?["blinds"] ?? "",
                    Blinds(table.Rules.SmallBlind, table.Rules.BigBlind));
                // A level that ends in the middle of a hand follows it.
                var next = tournament.Clock.Level.BigBlind == table.Rules.BigBlind ? tournament.Clock.Next : tournament.Clock.Level;
                yield return new("the tournament's next blinds", Sentence.Read(clock.Next.Text, "game", "TOUR_BLINDS_WILL_BE")?["blinds"] ?? "",
                    Blinds(next.SmallBlind, next.BigBlind));
            }
        yield return new("the own turn", window.ControlPanel.state == ControlPanelUIState.ACTION, isAsked);
    }

    private static string Blinds(decimal small, decimal big) => ((double)small).MoneyFormat() + "/" + ((double)big).MoneyFormat();

    private static IEnumerable<Claim> Tiles(Casino casino, Account me)
    {
        if (Windows.CurrentWindow?.ID != WindowID.MultiTable) yield break;
        foreach (var tile in MultiTable.Instance.GetGameEntries().OfType<PokerGamePreview>())
        {
            if (!casino.Games.TryGetValue(tile.Game.iname!, out var game) || game is not PokerTable table || table.SeatOf(me) is not { } own) continue;
            var view = tile.Display.Get<PokerMultitableHelper>()!;
            yield return new($"the tile of {table.Name}, name", view.Title.Text.EndsWith(table.Name), true);
            if (table.Hand?.Question is not { Answer: null, Kind: QuestionKind.Turn } question || question.Seat != own) continue;
            var call = table.Hand.ChoiceOf(own).Call;
            yield return new($"the tile of {table.Name}, action", view.ActionText.IsLive ? view.ActionText.Text : "",
                call > 0 ? Localized.Get("game", "CALL_MONEY", new LParams { ["money"] = ((double)call).MoneyFormat() }).Split('\n')[1]
                    : Localized.Get("game", "CHECK"));
        }
    }

    private static IEnumerable<Claim> Questions(Casino casino, Account me)
    {
        if (Windows.CurrentWindow is not BuyInWindow question || GameManager.open_games.Find(BuyIns.IsAskedFor) is not { } about) yield break;
        foreach (var line in question.TermsText.Text.Split('\n'))
            if (Sentence.Read(line, "buychips", "BALANCE") is { } balance)
                yield return new("the balance beside the question for chips", balance["money"], ((double)me.Balance).MoneyFormat(false));
        if (!casino.Games.TryGetValue(about.iname!, out var game)) yield return new("the question for chips", about.iname!, "no such game");
        else yield return new("the question for chips, own seat", true, game.SeatOf(me) != null);
    }
}
