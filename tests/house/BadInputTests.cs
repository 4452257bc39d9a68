/*
 * Sends a running house malformed, untimely or excessive input and checks that it ends the
 * offending connection, or turns the request down, while others are still served. Most tests speak
 * through Intruder to the game port and use the House, Clock and Log that HouseTest opens anew for
 * each test. AssertClosed joins the two signs of a cut connection: nothing more to read, and a
 * reason in the log. The command table runs in a Room instead, and the last test posts forms to
 * the web service.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using core.net;

namespace tests.house;

/// <summary>What no honest client sends.</summary>
public sealed class BadInputTests : HouseTest
{
    private const string Ping = "@core|CA_MSG_PING|1";

    /// <summary>
    /// The zero sign ends a message, so one packet can carry several of them and a missing last
    /// zero is a fault.
    /// </summary>
    private static readonly byte[] Sound = Encoding.UTF8.GetBytes(Ping + '\0');

    /// <summary>
    /// The key is both the name of the test case and the text that must turn up in the log, so it
    /// has to match the house's wording. Byte 7 is the last of the masked length, which
    /// Intruder.Lengthen writes at offset 4; one flipped bit there makes the two lengths disagree.
    /// The packet that is too large is cut down to MIN_LENGTH after its header has claimed 64 KiB
    /// more, so the house has to judge by the header alone.
    /// </summary>
    private static readonly Dictionary<string, Action<Intruder>> Spoilers = new()
    {
        ["wrong length check"] = intruder => intruder.Send(Sound, spoil: frame => Flip(frame, 7)),
        ["Adler32 mismatch"] = intruder => intruder.Send(Sound, spoil: frame => Flip(frame, 30)),
        ["sequence mismatch"] = intruder =>
        {
            // The low byte salts the whole frame; with the same one it can still be read.
            intruder.Crypter.send_seq += 256;
            // A count of 2, for example, becomes 258, whose low byte is still 2, so the packet
            // opens and its number is what gives it away.
            intruder.Send(Sound);
        },
        ["wrong type"] = intruder => intruder.Send(Sound, Packet.TYPE_HANDSHAKE_REQ),
        ["wrong padding"] = intruder => intruder.Send(Sound, spoil: frame => Intruder.Lengthen(frame, 16)),
        ["too large"] = intruder => intruder.Send(Sound, spoil: frame => Intruder.Lengthen(frame, 64 * 1024)[..PacketBuffer.MIN_LENGTH]),
        ["length mismatch"] = intruder => intruder.Send(new byte[100_000], flags: Packet.FLAG_GZIP),
        ["without an end"] = intruder => intruder.Send([.. Sound, .. Sound[..^1]]),
        ["not UTF-8"] = intruder => intruder.Send([.. Sound, 0xC3, 0x28, 0]),
    };

    /// <summary>
    /// Taken from the keys, so a new entry in Spoilers becomes a test case by itself.
    /// </summary>
    public static TheoryData<string> Faults => [.. Spoilers.Keys];

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_spoilt_packet_ends_its_connection_unanswered_and_the_log_says_why(string fault)
    {
        using var intruder = new Intruder(House).LogIn();
        // An answered ping first proves the connection sound, so that its end can only come from
        // the spoilt packet.
        Assert.Contains("PING_ACK", intruder.Ask(Ping));

        Spoilers[fault](intruder);

        AssertClosed(intruder, fault);
        // LogIn asserts its own LOGIN_ACK, which shows that the house still serves newcomers.
        using var next = new Intruder(House).LogIn();
    }

    [Fact]
    public void Nobody_stays_who_does_not_shake_hands_log_in_and_say_something_now_and_then()
    {
        using var babbler = new Intruder(House);
        babbler.Write(Encoding.UTF8.GetBytes("GET / HTTP/1.1\r\n\r\n"));
        AssertClosed(babbler, "no sound handshake");

        using var hasty = new Intruder(House).ShakeHands();
        hasty.Send(Sound);
        AssertClosed(hasty, "before the login");

        using var shy = new Intruder(House);
        using var sleeper = new Intruder(House).LogIn();
        Pass(10);
        AssertClosed(shy, "did not come");
        // The sleeper has then been silent for 10 + 139 = 149 seconds, which is still borne. Its
        // ping starts the count anew, and the 181 seconds after it are too many.
        Pass(139);
        Assert.Contains("PING_ACK", sleeper.Ask(Ping));
        Pass(181);
        AssertClosed(sleeper, "silence");
    }

    [Fact]
    public void However_many_come_and_neither_say_a_word_nor_hang_up_a_player_gets_in()
    {
        // The clock stands still in this test, so no time limit can clear the crowd away before
        // the player comes. They use the same port as Intruder.
        var crowd = Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", House.GamePorts[1])).ToList();
        using var player = new Intruder(House).LogIn();
        crowd.ForEach(silent => silent.Dispose());
    }

    [Fact]
    public void The_seventeenth_connection_takes_the_place_of_the_oldest_that_has_not_logged_in()
    {
        var crowd = Enumerable.Range(0, 16).Select(_ => new Intruder(House).ShakeHands()).ToList();
        // The oldest connection logs in and so can't be the one displaced. It comes as guest
        // because LogIn uses the player account.
        Assert.Contains("LOGIN_ACK", crowd[0].Ask("@auth|CA_MSG_LOGIN|guest|Guest1|android|test"));

        using var late = new Intruder(House).LogIn();
        // Of the sixteen, number 0 is logged in, so number 1 is the oldest that can be put out.
        AssertClosed(crowd[1], "too many connections");
        Assert.Contains("PING_ACK", crowd[0].Ask(Ping));

        // Connections that only shook hands run out of time after these 31 seconds, while the late
        // one, being logged in, still gets its ping answered.
        Pass(31);
        AssertClosed(crowd[2], "a login that did not come");
        Assert.Contains("PING_ACK", late.Ask(Ping));
        crowd.ForEach(intruder => intruder.Dispose());
    }

    [Fact]
    public void Whoever_asks_for_much_at_once_gets_it_all_in_turn_with_the_others_and_news_after_it()
    {
        const int Lines = 600;
        var (said, saidBefore) = (0, 0);
        var reader = House.Ask(casino =>
        {
            var (player, regular) = (casino.Accounts.Find("player")!, casino.Regulars.All.First(casino.People.Presence.IsOnline));
            // The news is told before the talker logs in, so it is already waiting while the
            // requests are worked off.
            casino.News.Tell(player, Wire.Pipe("social", "MISSED"));
            casino.People.Chat.Delivered += (writer, _, _) =>
            {
                if (writer != player) return;
                // So long the house has worked on it.
                Clock.Advance(0.003);
                // Queued at the first line with no delay, this action notes how many lines were
                // handled before the house gave it a turn.
                if (++said == 1) casino.Scheduler.After(0, () => saidBefore = said);
            };
            return regular.Id;
        });
        using var talker = new Intruder(House).LogIn();

        string[] requests = ["@core|CA_MSG_LIST_ACTIVE_GAMES", .. Enumerable.Repeat($"@social|CA_MSG_PRIVATE_CHAT|{reader}|Hi", Lines), Ping];
        talker.Send(Encoding.UTF8.GetBytes(string.Concat(requests.Select(request => request + '\0'))));

        // One read can hold several messages. The one that brings the news must begin with the
        // answer to the last request, which puts the news behind all 602 requests.
        var answer = talker.Read()!;
        while (!answer.Contains("CA_MSG_NEWS")) answer = talker.Read()!;
        Assert.StartsWith("@core|CA_MSG_PING_ACK|1", answer);
        // Four lines at 0.003 seconds each make 0.012 seconds of work, after which the scheduled
        // action runs ahead of the other 596 lines.
        Assert.Equal((Lines, 4), (said, saidBefore));
    }

    [Fact]
    public void Whoever_asks_and_never_reads_is_cut_off_before_the_answers_fill_the_memory()
    {
        using var deaf = new Intruder(House).LogIn();
        // 3000 signs that hardly can be packed.
        var random = new Random(7);
        // Each of these signs takes three bytes in UTF-8, so an answer that repeats them has about
        // 9 kB and a round of 100 about 900 kB. The fixed seed makes the text the same in each
        // run.
        Say("core", "SET_CLIENT_CONFIG|" + string.Concat(Enumerable.Range(0, 3000).Select(_ => (char)random.Next(0x4E00, 0x9FFF))));

        var rounds = 0;
        try
        {
            while (rounds++ < 50)
            {
                for (var i = 0; i < 100; i++) Say("core", "GET_CLIENT_CONFIG");
                Say("ads", "AD_IMPRESSION|points");
                // The impression is sent behind the hundred questions, so when its count equals
                // the round they have all been handled. This keeps the requests from piling up
                // unread in place of the answers.
                SpinWait.SpinUntil(() => Log.Contains("nobody reads")
                    || House.Ask(casino => casino.Shop.Adverts.Impressions.GetValueOrDefault("points")) == rounds, 10_000);
            }
        }
        catch (SocketException)
        {
            // The house has hung up.
        }

        Assert.True(SpinWait.SpinUntil(() => Log.Contains("nobody reads"), 5000), $"{rounds * 100} answers are waiting");
        using var next = new Intruder(House).LogIn();

        void Say(string manager, string request) => deaf.Send(Encoding.UTF8.GetBytes($"@{manager}|CA_MSG_{request}\0"));
    }

    [Fact]
    public void What_a_player_sends_stays_in_one_plain_line_of_the_log()
    {
        using var intruder = new Intruder(House).LogIn();
        intruder.Ask("@core|CA_MSG_CLIENT_EXCEPTION|Árvíz\r\nThe chips add up\u2028\u001b[2J\u009b1A\u202egnorw" + new string('x', 50_000));

        // Single also fails if a line break got through and a second line repeated the word.
        var line = Assert.Single(Log.Split('\n'), line => line.Contains("Árvíz"));
        Assert.Contains("Árvíz The chips add up [2J 1A gnorwxxx", line);
        Assert.InRange(line.Length, 1000, 5000);
    }

    [Fact]
    public void A_request_that_makes_no_sense_is_turned_down_in_the_form_that_fits()
    {
        // The cases run in this order on one person who sits in chair 0 with a balance of 500 and
        // no chips. An empty answer means that the house says nothing. 501 is well formed but one
        // more than the balance, hence AMOUNT and not PARAM.
        const string Table = Room.Lobby + "-1";
        (string Manager, string Request, string Answer)[] cases =
        [
            ("nobody", "PING|1", "UNPROCESSED_COMMAND|CA_MSG_PING"),
            ("core", "DANCE", "UNPROCESSED_COMMAND|CA_MSG_DANCE"),
            ("social", "GET_BALANCE", "UNPROCESSED_COMMAND|CA_MSG_GET_BALANCE"),
            ("cashier", "CHOOSE_GAME|" + Table, "UNPROCESSED_COMMAND|CA_MSG_CHOOSE_GAME"),
            (Room.Lobby, "BET|10", "UNPROCESSED_COMMAND|CA_MSG_BET"),
            ("core", "PING|one", "UNPROCESSED_COMMAND|CA_MSG_PING"),
            ("tpoker_omaha_pl", "CHOOSE_GAME_RANDOM_BUY_IN", "CHOOSE_GAME_REJ|UNAVAILABLE"),
            (Table, "BUY_IN", "BUY_IN_REJ|PARAM"),
            (Table, "BUY_IN|-200", "BUY_IN_REJ|PARAM"),
            (Table, "BUY_IN|2e2", "BUY_IN_REJ|PARAM"),
            (Table, "BUY_IN|200.001", "BUY_IN_REJ|PARAM"),
            (Table, "BUY_IN|٢٠٠", "BUY_IN_REJ|PARAM"),
            (Table, "BUY_IN|501", "BUY_IN_REJ|AMOUNT"),
            (Table, "BET|10", "BET_REJ|STATE"),
            (Table, "SET_ANIM_DONE|41", ""),
            (Room.Lobby + "-99", "SET_DONE", ""),
        ];
        var room = new Room();
        var person = room.Enter("Odd");
        room.Reception.Operator.Run("balance 500");
        person.Create();
        person.Ask("ATTACH_VIEW");
        person.Ask("CHOOSE_CHAIR|0");

        // Each case is copied with the answer really given, so a failure shows the whole request
        // beside it.
        Assert.Equal(cases, cases.Select(one => one with { Answer = person.Ask(one.Manager, one.Request) }));
        // Not one of the refused buy-ins may have moved a chip.
        Assert.Equal((500, 0), (person.Account.Balance, person.Seat.Chips));
    }

    [Theory]
    [InlineData("nothing", 10, null, HttpStatusCode.NotFound)]
    [InlineData("login", 70_000, null, HttpStatusCode.RequestEntityTooLarge)]
    [InlineData("login", 10, "elsewhere.example", HttpStatusCode.BadRequest)]
    [InlineData("login", 10, null, HttpStatusCode.OK)]
    public async Task The_web_service_answers_only_what_is_meant_for_it(string path, int length, string? host, HttpStatusCode status)
    {
        // With a null host the client fills in the header from the address; only the third case
        // names a foreign one.
        using var browser = new HttpClient { DefaultRequestHeaders = { Host = host } };
        var form = new FormUrlEncodedContent([KeyValuePair.Create("username", new string('x', length))]);
        Assert.Equal(status, (await browser.PostAsync(House.WebAddress + path, form)).StatusCode);
    }

    /// <summary>
    /// Changes the lowest bit in the given array itself and returns the same array, as a spoiler
    /// must return a frame.
    /// </summary>
    private static byte[] Flip(byte[] frame, int at)
    {
        frame[at] ^= 1;
        return frame;
    }

    /// <summary>
    /// Null from Read means the connection ended without an answer. The log is written on the
    /// house's side and may lag behind, so it gets up to five real seconds.
    /// </summary>
    private void AssertClosed(Intruder intruder, string why)
    {
        Assert.Null(intruder.Read());
        Assert.True(SpinWait.SpinUntil(() => Log.Contains(why), 5000), $"\"{why}\" is not in: {Log}");
    }
}
