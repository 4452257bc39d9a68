using core.models.poker;
using core.runtime.utils;
using house.accounts;
using house.games;
using house.games.poker;
using house.games.poker.hands;
using house.games.roulette;
using house.games.tournaments;

namespace tests.client.restless.presses;

/// <summary>Tells, from the house's side, what it has done for the people here. What it does by its own rules isn't told.</summary>
internal sealed class HouseDeeds
{
    private static readonly Dictionary<Reason, Deed> bookings = new()
    {
        [Reason.BuyIn] = Deed.Brings,
        [Reason.EntryFee] = Deed.Enters,
        [Reason.Transfer] = Deed.SendsChips,
        [Reason.Gift] = Deed.BuysGifts,
    };

    private readonly HeadlessGame game;
    private readonly bool isReliable;
    private readonly List<Done> done = [];
    private readonly Dictionary<(Hand Hand, Seat Seat), HandReader> hands = [];

    // As they were last seen: what lies before each person, the bets among it, the points, and the places in tournaments to come.
    private readonly Dictionary<(GameInstance, Account), (decimal Chips, decimal Bets)> stacks = [];
    private readonly Dictionary<Account, (long Free, long InTournaments)> points = [];
    private HashSet<(Tournament Tournament, Account Player)> places = [];

    // A won place is paid at once with a prize of just that much.
    private (Account Player, decimal Chips, TimeSpan At) prize;

    /// <param name="isReliable">The house keeps its word, so that nobody can forget a seat.</param>
    public HouseDeeds(HeadlessGame game, bool isReliable)
    {
        (this.game, this.isReliable) = (game, isReliable);
        game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (player, chips, reason) => OnBooked(player, chips, reason, casino.Uptime);
            casino.RoundPlayed += round =>
            {
                if (IsWatched(round.Player) && round.Game is not PokerTable) done.Add(new(Deed.Plays, round.Bet, round.Game.Instance));
            };
            casino.Ledger.VipChanged += player => Hear(player, Deed.Buys);
            casino.SatDown += (table, player) => Hear(player, Deed.SitsDown, table.Instance);
            casino.People.Chat.Delivered += (writer, _, _) => Hear(writer, Deed.Writes);
            casino.People.Friendships.Asked += (asker, _) => Hear(asker, Deed.Befriends);
            casino.People.Friendships.Made += (_, player) => Hear(player, Deed.Befriends);
            casino.GotUp += (table, player) =>
            {
                if (IsWatched(player) && table.Tournament == null)
                    done.Add(new(Deed.GetsUp, stacks.GetValueOrDefault((table, player)).Chips, table.Instance));
            };
            casino.Closed += table =>
            {
                foreach (var seat in stacks.Keys.Where(seat => seat.Item1 == table).ToList()) stacks.Remove(seat);
            };
            // A house that ignores requests may never have told of the place.
            casino.LoggedOut += player => Hear(player, Deed.Goes,
                casino.Tournaments.All.FirstOrDefault(tournament => isReliable && tournament.IsWaiting && tournament.Players.Contains(player))?.Name ?? "");
            return true;
        });
    }

    /// <summary>Where the people here must be able to see their seats.</summary>
    public List<string> Seats { get; private set; } = [];

    /// <summary>What has been done since the last time.</summary>
    public List<Done> Read() => game.House.Ask(casino =>
    {
        foreach (var table in casino.Games.Values)
            foreach (var seat in table.Seats.Where(seat => IsWatched(seat.Player))) Follow(table, seat);
        foreach (var (played, reader) in hands)
        {
            done.AddRange(reader.Read());
            if (reader.Table.Hand != played.Hand) hands.Remove(played);
        }
        FollowPlaces(casino);
        Seats = [.. casino.Games.Values.Where(table => (isReliable || table.Tournament != null)
            && table.Seats.Any(seat => IsWatched(seat.Player) && casino.GuestOf(seat.Player) != null))
            .Select(table => table.Instance)];
        // An operator may set them while their owner is away.
        foreach (var player in casino.Guests.Where(guest => guest.IsLoggedIn && IsWatched(guest.Account)).Select(guest => guest.Account)
            .Union(points.Keys).ToList()) FollowPoints(player);
        List<Done> news = [.. done];
        done.Clear();
        return news;
    });

    /// <summary>A poker table waits for this word of the player, and will for a moment.</summary>
    public bool IsAsked(Offer offer) => game.House.Ask(casino => casino.Games.GetValueOrDefault(offer.Place) is PokerTable { Hand.Question: { Answer: null } question }
        && IsWatched(question.Seat.Player) && question.Until - casino.Uptime > TimeSpan.FromSeconds(1) && (offer.Deeds & AnswersTo(question.Kind)) != 0);

    // The buttons of the question before may still be sliding away.
    private static Deed AnswersTo(QuestionKind question) => question switch
    {
        QuestionKind.Turn => Deed.Bets | Deed.Folds,
        QuestionKind.Show => default,
        _ => Deed.PostsBlind,
    };

    // Company does what it likes.
    private static bool IsWatched(Account person) => !person.IsBot && !Company.Is(person);

    private void Hear(Account player, Deed deed, string place = "")
    {
        if (IsWatched(player)) done.Add(new(deed, Place: place));
    }

    private void OnBooked(Account player, decimal chips, Reason reason, TimeSpan now)
    {
        if (IsWatched(player) && chips < 0 && bookings.TryGetValue(reason, out var deed) && (reason != Reason.EntryFee || prize != (player, -chips, now)))
            done.Add(new(deed, -chips));
        if (reason == Reason.Purchase) Hear(player, Deed.Buys);
        prize = reason == Reason.Prize ? (player, chips, now) : default;
    }

    private void Follow(GameInstance table, Seat seat)
    {
        var before = stacks.GetValueOrDefault((table, seat.Player));
        stacks[(table, seat.Player)] = (seat.Chips + seat.Paid, seat.Paid);
        if (table is Machine && seat.Paid > before.Bets) done.Add(new(Deed.Begins, seat.Paid, table.Instance));
        if (seat is RouletteSeat && seat.Paid > before.Bets) done.Add(new(Deed.Lays, seat.Paid - before.Bets, table.Instance));
        if (table is PokerTable { Hand: { } hand } poker && hand.Players.Any(player => player == seat)) hands.TryAdd((hand, seat), new(poker, hand, seat));
    }

    private void FollowPlaces(Casino casino)
    {
        var now = casino.Tournaments.All.Where(tournament => tournament.IsWaiting)
            .SelectMany(tournament => tournament.Players.Where(IsWatched).Select(player => (Tournament: tournament, Player: player))).ToHashSet();
        foreach (var (tournament, _) in places.Except(now).Where(place => place.Tournament.IsWaiting))
            done.Add(new(Deed.Withdraws, Place: tournament.Name));
        // A fee in chips has been booked.
        foreach (var (tournament, _) in now.Except(places).Where(place => place.Tournament.Plan is { InPoints: true } or { Fee: 0 }))
            done.Add(new(Deed.Enters, tournament.Plan.Fee));
        places = now;
    }

    private void FollowPoints(Account player)
    {
        var (before, now) = (points.GetValueOrDefault(player), (player.Points, player.PointsInTournaments));
        points[player] = now;
        var spent = before.Free - now.Points - Math.Max(0, now.PointsInTournaments - before.InTournaments);
        if (spent > 0) done.Add(new(Deed.SpendsPoints, spent));
    }

    private sealed class HandReader(PokerTable table, Hand hand, Seat seat)
    {
        private static readonly Dictionary<string, TableState> stages = new()
        {
            ["deal_players"] = TableState.BET_FIRST,
            ["deal_flop"] = TableState.BET_FLOP,
            ["deal_turn"] = TableState.BET_TURN,
            ["deal_river"] = TableState.BET_RIVER,
        };

        private int read;
        private bool isAsleep;
        private TableState stage;

        public PokerTable Table => table;

        public IEnumerable<Done> Read()
        {
            foreach (var line in hand.Transcript.SeenBy(seat.Player).Skip(read))
            {
                read++;
                var what = line.Text("name")!;
                stage = stages.GetValueOrDefault(what, stage);
                if (line.Integer("chair", -1) != seat.Chair) continue;
                // The house acts for whoever has let the time run out.
                Deed? deed = isAsleep ? null : what switch
                {
                    "bet" => Deed.Bets,
                    "fold" => Deed.Folds,
                    _ when what.EndsWith("_blind") && table.Tournament == null => Deed.PostsBlind,
                    _ => null,
                };
                if (deed is { } own) yield return new(own, (decimal)line.Number("amount", 0), table.Instance, hand.Id.ToString(), stage);
                isAsleep = what == "timeout_pool";
            }
        }
    }
}
