using core.models.players;
using core.net;

namespace tests.client.restless.witness;

/// <summary>What the player has typed stays in its field until the player does something about it, or it has been sent.</summary>
internal sealed class TypedTexts : IDisposable
{
    // In seconds: what a key or a click brings about may take its time.
    private const double Moment = 1.5;

    // Names and passwords go to the web service, and each question for chips has an amount of its own.
    private static readonly WindowID?[] forms = [WindowID.Login, WindowID.Register, WindowID.ForgotPassword, WindowID.BuyIn, null];

    private readonly Watchdog dog;
    private readonly Dictionary<TextInput, string> covered = [];
    private Dictionary<TextInput, string> texts = [];
    private readonly List<string> sent = [];
    private GameServerProtocol? protocol;
    private string? player;

    public TypedTexts(Watchdog dog)
    {
        this.dog = dog;
        ConnectionManager.Instance.ProtocolChanged += Listen;
        Listen(ConnectionManager.Instance.Protocol);
    }

    public void Dispose()
    {
        ConnectionManager.Instance.ProtocolChanged -= Listen;
        if (protocol != null) Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
    }

    public void Look()
    {
        var isIdle = Clock.RealNow - App.Current.TouchedAt > Moment;
        var isSame = player == Player.self.id;
        player = Player.self.id;
        var now = Scenes.All<TextInput>().Where(field => field.IsLive).ToDictionary(field => field, field => field.Text);
        // Amounts are proposed by the game.
        if (isIdle && isSame && !forms.Contains(Sight.Current))
            foreach (var (field, text) in now)
                if (texts.TryGetValue(field, out var before) && text != before && before.Any(char.IsLetter)
                    && !sent.Exists(request => request.Contains(before.Trim())))
                    dog.Fault($"Typed and gone: {field.Node.Path} had '{Start(before)}' and has '{Start(text)}'");
        if (!LoginController.IsLoggedIn) covered.Clear();
        // What came over the window by itself gives it back as it was. Each profile has a note of its own.
        foreach (var (field, text) in texts)
            if (isIdle && isSame && !now.ContainsKey(field) && text.Any(char.IsLetter) && field.Node.Name != "NotesInput") covered[field] = text;
        foreach (var (field, text) in now)
            if (covered.Remove(field, out var before) && isSame && !forms.Contains(Sight.Current) && !text.Contains(before)
                && !sent.Exists(request => request.Contains(before.Trim())))
                dog.Fault($"Typed, covered and gone: {field.Node.Path} had '{Start(before)}' and has '{Start(text)}'");
        texts = now;
    }

    private void Hear(Message message) => sent.Add(string.Join('|', (string[])message.data!));

    private void Listen(GameServerProtocol next)
    {
        if (protocol != null) Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
        Callback.subscribe(protocol = next, GameServerProtocolCallbacks.SEND, Hear);
    }

    private static string Start(string text) => text[..Math.Min(text.Length, 40)];
}
