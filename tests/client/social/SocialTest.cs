using client.social.profile;
using client.ui.notices;
using core.models.players;
using core.net;
using house.accounts;

namespace tests.client.social;

/// <summary>A game in its lobby, logged in as a VIP, with a few regulars in the house.</summary>
public abstract class SocialTest : IDisposable
{
    protected static readonly string Wren = Identifiers.Bot("Wren"), Bodza = Identifiers.Bot("Bodza");

    private readonly List<string> sent = [];

    protected SocialTest()
    {
        try
        {
            Game.Start();
            LogIn();
        }
        catch
        {
            // Nobody disposes of a test that was never made, and the next game couldn't start.
            Game.Dispose();
            throw;
        }
    }

    internal HeadlessGame Game { get; } = new();

    protected static WindowManager Windows => WindowManager.Instance;
    protected static ProfileWindow Profile => (ProfileWindow)Windows.GetWindow(WindowID.Profile)!;
    protected static string Me => Player.self.id!;
    protected static IEnumerable<string> Toasts =>
        NotificationManager.Instance.GetAllNotifications().Select(notice => notice.Text);

    public void OnSend(Message message) =>
        sent.Add(string.Join('|', ((string[])message.data!).Skip(1)).Replace("CA_MSG_", ""));

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void LogIn(string name = "player", string password = "Player1")
    {
        Game.LogIn(name, password);
        Game.Until(() => Windows.CurrentWindow?.ID == WindowID.GameChooser);
        Game.Pass(1);
        // A toast comes when its picture has, and might lie over what is clicked just then.
        NotificationManager.Instance.NotificationObject.notificationPanel.Show(false);
        CallbackEx.Subscribe(ConnectionManager.Instance.Protocol, GameServerProtocolCallbacks.SEND, OnSend);
    }

    /// <summary>The arguments of each request with this command that the game has sent.</summary>
    protected List<string> Sent(string command) =>
        [.. sent.Where(request => (request + '|').StartsWith(command + '|')).Select(request => request[command.Length..].TrimStart('|'))];

    protected T Open<T>(WindowID window) where T : Window
    {
        Windows.ShowWindow(window);
        Settle();
        return (T)Windows.GetWindow(window)!;
    }

    protected void OpenProfile(string id)
    {
        ProfileWindow.ShowProfileWindow(id);
        Settle();
    }

    protected void Click(IHasNode it)
    {
        Assert.True(it.Node.ActiveInScene, $"{it.Node.Path} can't be seen");
        Game.Eyes.Click(it);
        Settle();
    }

    protected void Click(string what) => Click(Game.Eyes.Find(what));

    /// <summary>Presses a button of a message box or a question.</summary>
    protected void Answer(string key = "BTN_PROMPT_YES") => Click(Localized.Get("generic", key));

    protected void Do(string command)
    {
        Assert.Equal("", Game.House.Do(command));
        Settle();
    }

    /// <summary>An answer may lead to a question, and that to another.</summary>
    protected void Settle()
    {
        for (var i = 0; i < 3; i++) Game.Pass(0.1);
    }

    protected static string[] Shown(params Button[] buttons) =>
        [.. buttons.Where(button => button.Node.ActiveInScene).Select(button => button.Node.Name)];
}
