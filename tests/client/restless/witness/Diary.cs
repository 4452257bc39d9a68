using client.social.chat;
using core.models.players;
using core.net;
using house.accounts;
using house.games;

namespace tests.client.restless.witness;

/// <summary>What has happened between the players, as the house knows it.</summary>
internal sealed class Diary
{
    public const string Talk = "the lines of the talk with";

    private readonly List<Line> lines = [];
    private readonly List<Booking> bookings = [];
    private readonly Watchdog dog;

    // Since when the player who is here has been here.
    private double loggedInAt;

    public Diary(HeadlessGame game, Watchdog dog)
    {
        this.dog = dog;
        game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (player, chips, reason) => bookings.Add(new(dog.Now, player, chips, reason));
            casino.People.Chat.Delivered += (writer, reader, text) => lines.Add(new(dog.Now, writer, reader, text));
            casino.RoundPlayed += round => Rounds.Add(round);
            return true;
        });
        Callback.subscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
    }

    public void OnLogin(Message message) => loggedInAt = dog.Now;

    /// <summary>Chips that a player got from another one, or gave.</summary>
    public IEnumerable<(double At, Account From, Account To, decimal Chips)> Transfers =>
        bookings.Zip(bookings.Skip(1)).Where(pair => pair is
        {
            First: { Reason: Reason.Transfer, Chips: < 0 }, Second:
            {
                Reason: Reason.Transfer,
                Chips: > 0
            }
        })
            .Select(pair => (pair.First.At, pair.First.Player, pair.Second.Player, pair.Second.Chips));

    public List<PlayedRound> Rounds { get; } = [];

    public IEnumerable<Booking> Bookings => bookings;

    public IEnumerable<Line> Lines => lines;

    /// <summary>Each private talk holds all that was said since the login, once.</summary>
    public IEnumerable<Claim> Claims(Account me)
    {
        foreach (var talk in PrivateChatHandler.Instance.GetConversations(ConversationOrder.Username))
        {
            var said = lines.Where(line => line.At > loggedInAt && (line.Writer == me && line.Reader.Id == talk.UserId || line.Reader == me
                && line.Writer.Id == talk.UserId))
                .Select(line => Pipe.withoutEscapes(line.Text)).TakeLast(5).ToList();
            if (said.Count > 0)
                yield return new($"{Talk} {talk.Username}", string.Join(" / ", talk.Lines
                    .Select(line => Pipe.withoutEscapes(line.Text)).TakeLast(said.Count)), string.Join(" / ", said));
        }
    }

    public sealed record Line(double At, Account Writer, Account Reader, string Text);

    public sealed record Booking(double At, Account Player, decimal Chips, Reason Reason);
}
