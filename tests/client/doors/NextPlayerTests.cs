/*
 * Compares what the guest finds behind a wing's doors on an untouched client with what the guest
 * finds after somebody else has used it. Visit runs once for each case with a Visitor of its own,
 * and gives a Standing for each door name. Only the second run begins with LeaveTraces, which
 * fills in everything, leaves messages open and logs out.
 */
using client.ui.account;
using client.ui.notices;

namespace tests.client.doors;

/// <summary>One player fills in and chooses everything, logs out, and another one sits down at the same machine.</summary>
public sealed class NextPlayerTests
{
    private const string Secret = "Between you and me";

    [Theory]
    [InlineData("Lobby"), InlineData("People"), InlineData("Shops"), InlineData("Tournaments")]
    public void Another_account_finds_a_fresh_game(string wing)
    {
        var fresh = Visit(wing, comesSecond: false);

        var found = Visit(wing, comesSecond: true);

        // Both visits walk the same wing, so doors are matched by name; one that only the second
        // visit had would throw here.
        var faults = found.SelectMany(door => door.Value.Since(fresh[door.Key]).Select(change => $"{door.Key}: {change}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static Dictionary<string, Standing> Visit(string wing, bool comesSecond)
    {
        using var visitor = new Visitor();
        if (comesSecond) LeaveTraces(visitor, wing);
        // The account changes only now, so the traces are those of the visitor's first account.
        visitor.Account = ("guest", "Guest1");
        // What belongs to the machine, such as the volume, stays.
        var doors = visitor.DoorsOf(wing).Where(door => door.Window != WindowID.Settings).DistinctBy(door => door.Name);
        // Names are the keys and a repeated one would throw, hence only the first door of each
        // name is kept.
        return doors.ToDictionary(door => door.Name, door =>
        {
            visitor.Enter(door);
            return new Standing(onlyChoices: true);
        });
    }

    private static void LeaveTraces(Visitor visitor, string wing)
    {
        ((LoginWindow)WindowManager.Instance.GetWindow(WindowID.Login)!).UsernameInput.Text = visitor.Account.Name;
        // A filter may hide the way to the other doors.
        foreach (var door in visitor.DoorsOf(wing).OrderBy(door => door.Window == WindowID.PokerFilter))
        {
            visitor.Enter(door);
            visitor.FillInEverything();
        }
        for (var i = 0; i < 2; i++)
        {
            WindowManager.Instance.MessageBox(Secret);
            NotificationManager.Instance.AddNotification(Secret);
        }
        WindowManager.Instance.MessageBoxCashier(Secret);
        LoginController.Instance.Logout();
        visitor.Client.Until(() => !LoginController.IsLoggedIn);
        // The name typed into the login window at the start must not greet the next player.
        Assert.All(WindowManager.Instance.CurrentWindow!.Node.AllBelow<TextInput>(), field => Assert.NotEqual(visitor.Account.Name, field.Text));
        // Looking once a second, ten times over, also catches a message that comes up late.
        for (var i = 0; i < 10; i++)
        {
            visitor.Look(1);
            Assert.Null(visitor.Client.Eyes.TryFind(Secret));
        }
    }
}
