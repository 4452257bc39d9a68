using System.Diagnostics;
using System.Runtime.CompilerServices;
using core.models.players;
using core.net;
using house.accounts;
using house.games;

namespace tests.client.shop;

/// <summary>A player in the lobby, who goes shopping with the pointer. No program is really started for them.</summary>
internal sealed class Shopper : IDisposable
{
    private readonly Action<ProcessStartInfo> start = OpenAddress.Start;

    public Shopper(string name = "player", Action<ClientData>? brand = null,
        IReadOnlyDictionary<string, byte[]>? disk = null,
        Action? platform = null, bool hasTracker = false, string password = "Player1")
    {
        OpenAddress.Start = program => Opened.Add(Assert.Single(program.ArgumentList));
        Client = new HeadlessGame(brand, disk: disk, hasTracker: hasTracker);
        platform?.Invoke();
        Client.Start();
        if (!LoginController.IsLoggedIn) Client.LogIn(name, password);
        ComeIn();
    }

    public static WindowID? Current => WindowManager.Instance.CurrentWindow?.ID;

    public HeadlessGame Client { get; }

    /// <summary>Each request since the login, as its command and arguments.</summary>
    public List<string> Sent { get; } = [];

    /// <summary>What the desktop was asked to open.</summary>
    public List<string> Opened { get; } = [];

    public IEnumerable<string> Errors =>
        Client.Lines.Where(line => line.StartsWith("Error") || line.StartsWith("Exception"));

    public static T Window<T>() where T : Window => Assert.IsType<T>(WindowManager.Instance.CurrentWindow);

    /// <summary>Logs out, and in under another name.</summary>
    public void ChangeTo(string name, string password)
    {
        ConnectionManager.Instance.Disconnect();
        LogIn(name, password);
    }

    /// <summary>Waits for the login window, and comes in again.</summary>
    public void LogIn(string name, string password)
    {
        Client.Until(() => Current == WindowID.Login);
        Client.LogIn(name, password);
        ComeIn();
    }

    /// <summary>Looks at the player's account in the house, or changes something there.</summary>
    public T InHouse<T>(Func<Casino, Account, T> ask)
    {
        var id = Player.self.id!;
        return Client.House.Ask(casino => ask(casino, casino.Accounts.ById(id)!));
    }

    /// <summary>Shows a window, and waits until it has come to rest.</summary>
    public T Open<T>(WindowID id) where T : Window
    {
        WindowManager.Instance.ShowWindow(id);
        Wait(1.5);
        return Window<T>();
    }

    public void Click(IHasNode it)
    {
        Client.Eyes.Click(it);
        Client.Pass(0);
    }

    public void Click(string what) => Click(Client.Eyes.Find(what));

    /// <summary>Clicks the button of a card or row.</summary>
    public void ClickIn(string what) => Click(Client.Eyes.Find(what).Below<Button>()!);

    /// <summary>Runs an operator command, and lets the game hear what follows from it.</summary>
    public void Do(string command)
    {
        Assert.Equal("", Client.House.Do(command));
        Client.Pass(0);
    }

    /// <summary>The message box says this; it is closed.</summary>
    public void Reads(string section, string key, LParams? values = null)
    {
        var text = Localized.Get(section, key, values ?? []);
        Assert.True(Client.Eyes.TryFind(text) != null, $"Not to be seen: {text}\n{Client.Tail()}");
        WindowManager.Instance.ClosePopup();
        Client.Pass(0);
    }

    public void Wait(double seconds)
    {
        for (var left = seconds; left > 0; left -= 0.25) Client.Pass(0.25);
    }

    /// <summary>Waits for the web service or the network while the clocks stand still.</summary>
    public void Await(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string awaited = "")
    {
        for (var watch = Stopwatch.StartNew(); !holds(); Thread.Sleep(1))
        {
            if (watch.Elapsed.TotalSeconds > 30) Assert.Fail($"Not in 30 s: {awaited}. Shown is {Current}. Log:\n{Client.Tail()}");
            App.Current.Step(0);
        }
    }

    /// <summary>Nothing comes through while this is done, and for some seconds after it.</summary>
    public void Unheard(Action act, double seconds)
    {
        Client.Proxy.IsDead = true;
        act();
        Wait(seconds);
    }

    /// <inheritdoc cref="HeadlessGame.Interrupted"/>
    public void Interrupted(Action act, Func<Casino, Account, bool>? isDone = null) => Client.Interrupted(act, isDone);

    public void OnSend(Message message)
    {
        var request = string.Join('|', ((string[])message.data!).Skip(1)).Replace("CA_MSG_", "");
        if (!request.StartsWith("PING")) Sent.Add(request);
    }

    private void ComeIn()
    {
        Client.Until(() => HeadlessGame.HasEverything && Current == WindowID.GameChooser);
        Client.Pass(0);
        CallbackEx.Subscribe(ConnectionManager.Instance.gameProtocol, GameServerProtocolCallbacks.SEND, OnSend);
    }

    public void Dispose()
    {
        Client.Dispose();
        OpenAddress.Start = start;
    }
}
