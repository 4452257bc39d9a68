using house.games.poker.hands;
using house.@operator;
using house.people;

namespace house.bots;

/// <summary>
/// The regulars' social life: they ask and accept, answer a line, come and go, and
/// the first friend among them sends a few chips.
/// </summary>
public sealed class SocialBots
{
    private const int HandsBeforeAsking = 8, EnoughFriends = 5, WelcomeChips = 2500, SecondsToWelcomeChips = 75, SecondsBetweenWalks = 45;

    private readonly Casino casino;
    private readonly Random random;
    private readonly Dictionary<(Account Person, Account Bot), int> handsTogether = [];
    private readonly HashSet<Account> askedTonight = [];
    private readonly Dictionary<(Account Person, Account Bot), string> lastAnswers = [];

    // The ids of the people who have had their welcome.
    private readonly HashSet<string> welcomed;

    private SocialBots(Casino casino, Operator commands)
    {
        this.casino = casino;
        random = casino.RandomSource.For("social bots");
        welcomed = casino.Accounts.Kept<HashSet<string>>("welcomed");
        casino.RoundPlayed += OnRound;
        casino.LoggedIn += guest => OnLoggedIn(guest.Account);
        Friendships.Asked += ThinkOver;
        Friendships.Made += OnFriendship;
        casino.People.Chat.Delivered += Answer;
        casino.Scheduler.Every(SecondsBetweenWalks, GoForWalks);
        commands.AddForPlayer("friend", "online|offline|request|chat TEXT|chips N", (guest, words) => Obey(guest.Account, words));
    }

    private Friendships Friendships => casino.People.Friendships;
    private Presence Presence => casino.People.Presence;

    public static void Open(Casino casino, Reception reception) =>
        _ = new SocialBots(casino, reception.Operator);

    // A habit that one regular in so many has, the same ones in every run.
    private static bool Has(Account bot, string habit, int oneIn) =>
        new RandomSource(0).For(habit + bot.Name).Next(oneIn) == 0;

    private static bool PlaysInHungarian(Account person) => person.Choices.Language == "hu_HU";

    private IEnumerable<Account> FriendsOf(Account person) =>
        Friendships.FriendsOf(person).Where(friend => friend.IsBot);

    private bool IsStranger(Account person, Account bot) =>
        Friendships.Between(person, bot) == null && !person.Muted.Contains(bot.Id);

    private void OnLoggedIn(Account person)
    {
        askedTonight.Remove(person);
        // A request may have been left open when the house closed.
        foreach (var (other, _) in Friendships.Of(person).Where(entry => !entry.Friendship.Accepted)) ThinkOver(person, other);
    }

    // One of them asks in an evening, and none asks somebody who has company enough.
    private void OnRound(PlayedRound round)
    {
        var person = round.Player;
        if (person.IsBot || askedTonight.Contains(person) || round.Details is not Hand hand) return;
        foreach (var bot in hand.Players.Select(seat => seat.Player).Where(player => player.IsBot && IsStranger(person, player)))
        {
            var hands = handsTogether[(person, bot)] = handsTogether.GetValueOrDefault((person, bot)) + 1;
            if (hands != HandsBeforeAsking || Has(bot, "shy", 8)) continue;
            askedTonight.Add(person);
            if (Friendships.Of(person).Count() < EnoughFriends) Friendships.Ask(bot, person);
            return;
        }
    }

    private void ThinkOver(Account person, Account bot)
    {
        if (!bot.IsBot) return;
        casino.Scheduler.After(random.Next(3, 9), () =>
        {
            if (Friendships.Between(person, bot) is not { Accepted: false } request
                || request.From != person.Id)
                return;
            if (!Presence.IsOnline(bot)) ThinkOver(person, bot);
            else if (Has(bot, "shy", 8)) Friendships.Decline(bot, person);
            else Friendships.Accept(bot, person);
        });
    }

    // The first friend writes first, so that somebody without VIP has a conversation too.
    private void OnFriendship(Account asker, Account asked)
    {
        var (person, bot) = asker.IsBot ? (asked, asker) : (asker, asked);
        if (!bot.IsBot || !welcomed.Add(person.Id)) return;
        casino.Scheduler.After(10, () => Write(bot, person, PrivateTalk.ToNewFriend(PlaysInHungarian(person))));
        casino.Scheduler.After(SecondsToWelcomeChips, () =>
        {
            if (Friendships.AreFriends(bot, person) && bot.Balance >= WelcomeChips)
                Friendships.GiveChips(bot, person, WelcomeChips);
        });
    }

    private void Answer(Account person, Account bot, string line)
    {
        if (!bot.IsBot) return;
        var last = lastAnswers.GetValueOrDefault((person, bot));
        var choice = PrivateTalk.Answers(line, PlaysInHungarian(person)).Where(answer => answer != last).ToList();
        var answer = lastAnswers[(person, bot)] = choice[random.Next(choice.Count)];
        // As long as it takes to type.
        casino.Scheduler.After(1.5 + answer.Length / 15.0, () => Write(bot, person, answer));
    }

    private void Write(Account bot, Account person, string line)
    {
        if (Presence.IsOnline(bot) && casino.People.Chat.Objection(bot, person) == null)
            casino.People.Chat.Send(bot, person, line);
    }

    // Only those go whom somebody would miss: the tables need all the others.
    private void GoForWalks()
    {
        var friends = casino.Guests.Where(guest => guest.IsLoggedIn).SelectMany(guest => FriendsOf(guest.Account)).Distinct().ToList();
        foreach (var bot in friends.Where(bot => Presence.IsOnline(bot) && Has(bot, "restless", 2) && bot.Arrived.AddMinutes(10) < casino.Now))
            if (random.Next(8) == 0
                && !GamesOf(bot).Any(game => game.Tournament != null || game.Audience.Watchers.Count > 0))
                Leave(bot, random.Next(180, 480));
    }

    private List<GameInstance> GamesOf(Account bot) =>
        [.. casino.Games.Values.Where(game => game.SeatOf(bot) != null)];

    private void Leave(Account bot, int seconds)
    {
        foreach (var game in GamesOf(bot).Where(game => game.Tournament == null)) game.LeaveChair(bot);
        Presence.Leaves(bot);
        casino.Scheduler.After(seconds, () => Presence.Returns(bot));
    }

    private void Obey(Account person, string[] words)
    {
        switch (words[0])
        {
            case "request":
                Friendships.Ask(Stranger(person), person);
                break;
            case "offline":
                Leave(Friend(person, online: true), 3600);
                break;
            case "online":
                var friend = Friend(person, online: false);
                Presence.Leaves(friend);
                Presence.Returns(friend);
                break;
            case "chat":
                casino.People.Chat.Send(Friend(person, online: true), person, string.Join(' ', words[1..]));
                break;
            case "chips":
                Friendships.GiveChips(Friend(person, online: true), person, Operator.Amount(words[1..]));
                break;
            default:
                throw new FormatException("a friend can't do that");
        }
    }

    private Account Stranger(Account person) => casino.Regulars.All.First(bot => IsStranger(person, bot));

    // The operator's friend: one in the right state if there is one, and a new one for who has none.
    private Account Friend(Account person, bool online)
    {
        if (FriendsOf(person).OrderBy(bot => Presence.IsOnline(bot) != online).FirstOrDefault() is { } friend)
            return friend;
        friend = Stranger(person);
        welcomed.Add(person.Id);
        Friendships.Ask(person, friend);
        Friendships.Accept(friend, person);
        return friend;
    }
}
