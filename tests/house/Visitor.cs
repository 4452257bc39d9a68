using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using core.api;
using core.models.poker;
using core.net;
using core.runtime.utils;
using core.state;
using house;
using tests.core;
using tests.core.net;

namespace tests.house;

/// <summary>
/// A player with the game's own core, who comes to a running house. Both keep one
/// clock, and the visitor moves it.
/// </summary>
internal sealed class Visitor : IDisposable
{
    private static readonly HttpClient Web = new();

    private readonly House house;
    private readonly DrivenClock clock;
    private readonly FramePump pump = new();
    private volatile bool closed;
    private int ping, echo;

    public Visitor(House house, DrivenClock clock)
    {
        this.house = house;
        this.clock = clock;
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.INBOUND_DATA, message =>
        {
            var heard = (InboundMessage)message.data!;
            if (heard.command == "CA_MSG_PING_ACK") echo = int.Parse(heard.Field(2)!);
            else Heard.Add(heard);
        });
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.CLOSE, _ => closed = true);
        Callback.subscribe(pump.Connection, GameServerProtocolCallbacks.SEND, message => Asked.Add(((string[])message.data!)[1]));
    }

    /// <summary>Every message of the house so far.</summary>
    public List<InboundMessage> Heard { get; } = [];

    /// <summary>The commands of every request so far.</summary>
    public List<string> Asked { get; } = [];

    public API Api => pump.Connection.api;

    public IEnumerable<string?> Commands =>
        Heard.Select(message => message.command?.Replace(API.MSG_PREFIX, ""));

    /// <summary>The table this player has open.</summary>
    public TexasHoldem Table => (TexasHoldem)GameManager.open_games[0];

    /// <summary>Asks the web service, as the game does before it connects.</summary>
    public static Record Call(House house, string method, params (string Name, string Value)[] form) =>
        Call(house.WebAddress, method, form);

    public static Record Call(string house, string method, params (string Name, string Value)[] form)
    {
        var body = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        var answer = form.Length == 0
            ? Web.GetAsync(house + method)
            : Web.PostAsync(house + method, body);
        return Record.Parse(answer.Result.Content.ReadAsStringAsync().Result);
    }

    /// <summary>A token for the game server, for a name and a password.</summary>
    public static Record Token(House house, string name, string password)
    {
        using var certificate = X509Certificate2.CreateFromPem(house.Certificate);
        var secret = certificate.GetRSAPublicKey()!.Encrypt(Encoding.UTF8.GetBytes(password), RSAEncryptionPadding.Pkcs1);
        return Call(house, "login", ("username", name), ("password", Convert.ToBase64String(secret)), ("encrypted", "true"));
    }

    /// <summary>Learns where the game server is, and its key.</summary>
    public static void ReadConfiguration(House house)
    {
        var settings = Call(house, "client_settings/?build=1&platform=android").Nested("result")!;
        Global.parse_config(StringUtils.zlibBase64DecodeStr(settings.Text("config")!, false));
    }

    public void Connect()
    {
        ReadConfiguration(house);
        pump.Connect(Global.gs_data!.ports[0], key: Global.gs_data.key!);
        pump.Until(() => pump.Connection.state == State.HANDSHAKE);
    }

    public void LogIn(string name = "player", string password = "Player1")
    {
        var token = Token(house, name, password).Nested("result")!.Text("token");
        Connect();
        Api.callM(MethodName.LoginWithToken, [token, "android", "test"]);
        Answer("LOGIN_ACK");
    }

    /// <summary>Waits for an answer without letting time pass.</summary>
    public InboundMessage Answer(string command)
    {
        pump.Until(() => Commands.Contains(command));
        return Heard.Last(message => message.command == API.MSG_PREFIX + command);
    }

    /// <summary>Lets time pass until a new message with that command comes.</summary>
    public InboundMessage Until(string command)
    {
        var from = Heard.Count;
        Until(() => Commands.Skip(from).Contains(command), command);
        return Heard.Skip(from).First(message => message.command == API.MSG_PREFIX + command);
    }

    /// <summary>
    /// Lets time pass until something is true. Both sides have heard each other before the clock moves on.
    /// </summary>
    public void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string awaited = "")
    {
        for (var steps = 0; ; steps++)
        {
            Api.callM(MethodName.Ping, [++ping]);
            pump.Until(() => echo == ping);
            if (done()) return;
            if (steps == 4000) Assert.Fail($"Not in a quarter of an hour: {awaited}. Heard last: {string.Join(", ", Commands.TakeLast(20))}");
            clock.Advance(0.25);
            // The house has done its part when it answers.
            house.Do("");
        }
    }

    /// <summary>Waits until the house has hung up.</summary>
    public void UntilClosed() => pump.Until(() => closed);

    public void Dispose() => pump.Dispose();
}
