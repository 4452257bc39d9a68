using client.games.multitable;
using tests.client.doors.connection;

namespace tests.client.doors;

// What a game that has just been started would show.
internal sealed partial class Visitor
{
    // It knows of no way back, no news that have been read, no conversation and no bet chosen at a machine, and can't tell a call from a bet.
    private static readonly string[] forgotten =
        ["/HeaderBackButton", "/NotificationCounter", "/PrivateChatWindow/", "BetText", "/BetMaxButton/", "/PayTable/", "/ActionImage/"];

    /// <summary>What the same account would see otherwise in it, in words.</summary>
    public List<string> ChangesByAFreshStart() => [.. ChangesBy(StartAfresh).Where(change => !forgotten.Any(change.Contains))];

    // The house has forgotten the session. The player comes to the same window, and what was entered and chosen there stays.
    private void StartAfresh()
    {
        var window = Current!.Value;
        var isInGame = Windows.IsInGame;
        // Whatever lies above these would be closed by them.
        if (window != WindowID.GameChooser) Windows.CloseWindow(WindowID.GameChooser);
        Windows.CloseWindow(WindowID.Login);
        Client.House.Ask(casino =>
        {
            foreach (var guest in casino.Guests) guest.Session = "";
            return true;
        });
        Client.Wire!.Cut();
        LookUntil(() => !LoginController.IsLoggedIn);
        LoginController.Instance.Login(Account.Name, Account.Password);
        LookUntil(() => LoginController.IsLoggedIn && Settings.HasAccountSettings);
        Look(1);
        LostAnswer.PutMessagesAway(Client);
        if (isInGame) MultiTable.Instance.ActivateFirstGame();
        else if (window != WindowID.GameChooser)
        {
            Windows.CloseWindow(WindowID.Login);
            Windows.Back();
        }
        Look(3);
    }

    private void LookUntil(Func<bool> holds)
    {
        for (var left = 60f; !holds(); left -= Frame)
        {
            Assert.True(left > 0, $"{Current} is shown. Log:\n{Client.Tail()}");
            Look(Frame);
        }
    }
}
