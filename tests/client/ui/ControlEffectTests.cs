/*
 * Drives a headless client with twelve bots through a list of doors, each an action that opens a
 * window or a lobby, and presses the controls found behind them. For one door, DeadControls has
 * OpenAnew bring up the window, takes from Controls what a pointer can reach, and compares Picture
 * before and after a click. Kind decides which controls count as the same. Paths of controls that
 * changed nothing are gathered over all doors and reported together. The client must be logged in
 * and at the game chooser before the first door is opened.
 */
using client.lobby.chooser;
using client.shop.gifts;
using client.social.profile;
using core.models.players;
using house.accounts;

namespace tests.client.ui;

/// <summary>Every button and switch of the windows around the games is pressed once, and something must come of it.</summary>
public sealed class ControlEffectTests : IDisposable
{
    private readonly HeadlessGame client = new(bots: 12);

    private static WindowManager Windows => WindowManager.Instance;

    public void Dispose() => client.Dispose();

    [Fact]
    public void No_control_that_can_be_pressed_is_without_an_effect()
    {
        client.Start();
        client.LogIn();
        client.Until(() => HeadlessGame.HasEverything && Windows.CurrentWindow?.ID == WindowID.GameChooser);
        client.House.Do("friend online");
        WindowID[] plain =
        [
            WindowID.Settings, WindowID.Help, WindowID.MenuFriends, WindowID.MenuChat, WindowID.SearchPlayer, WindowID.InviteFriends,
            WindowID.Leaderboards, WindowID.History, WindowID.BuyChips, WindowID.BuyVIP, WindowID.BonusShop, WindowID.DeliveryItems,
        ];
        string[] lobbies = ["tpoker_holdem_nl_jp", "tpoker_holdem_tour_sched", "slot*"];
        Action[] doors =
        [
            .. plain.Select(window => (Action)(() => Windows.ShowWindow(window))),
            () => ProfileWindow.ShowProfileWindow(Player.self.id!),
            () => ProfileWindow.ShowProfileWindow(Identifiers.Bot("Wren")),
            () => SendChipsWindow.SendChipsTo(Identifiers.Bot("Wren"), "Wren"),
            .. lobbies.Select(lobby => (Action)(() => GameEntry.Enter(lobby))),
            () => Windows.ShowWindow(WindowID.PokerFilter),
        ];

        // SelectMany is lazy, so it is ToList that opens the doors, one after the other in the
        // order of the array.
        var dead = doors.SelectMany(DeadControls).ToList();

        Assert.True(dead.Count == 0, string.Join('\n', dead));
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Exception"));
    }

    private List<string> DeadControls(Action open)
    {
        var dead = new List<string>();
        // Of the rows of a list one stands for all, and the own profile's way out would end the round.
        HashSet<string> tried = ["ButtonLogout"];
        Window? window = null;
        while (true)
        {
            // The window is opened anew when a click has led elsewhere, and also when nothing
            // untried is left in its present state, because an earlier click may have covered or
            // switched off some controls.
            if (window == null || Windows.CurrentWindow != window || Controls(window).All(control => tried.Contains(Kind(control))))
                window = OpenAnew(open);
            // Nothing untried right after a fresh opening ends the loop. Otherwise tried grows by
            // one kind each turn.
            if (Controls(window).LastOrDefault(control => !tried.Contains(Kind(control))) is not { } control) return dead;
            tried.Add(Kind(control));
            var path = control.Node.Path;
            // The pointer rests on the control before the picture is taken, so a mere hover effect
            // does not pass for the effect of the click.
            client.Eyes.Point(control).Step(2);
            var before = Picture(window);
            client.Eyes.Click(control);
            for (var i = 0; i < 10 && Picture(window) == before; i++) client.Pass(0.1);
            if (Picture(window) == before) dead.Add(path);
        }
    }

    private Window OpenAnew(Action open)
    {
        Windows.HideMessages();
        Windows.ShowWindow(WindowID.GameChooser);
        client.Pass(0.1);
        open();
        for (var i = 0; i < 4; i++) client.Pass(0.1);
        return Windows.CurrentWindow!;
    }

    /// <summary>
    /// Digits go from both ends only: "Row3" and "Row12" are both "Row", while a digit inside a
    /// name stays.
    /// </summary>
    private static string Kind(Widget control) => control.Node.Name.Trim("0123456789".ToCharArray());

    private static IEnumerable<Widget> Controls(Window window) => window.Node.AllBelow<Widget>()
        .Where(control => control is Button { IsLive: true, IsUsable: true } or Toggle { IsLive: true, IsUsable: true }
            && HitTest.Reaches(control));

    // What a player could tell apart, but for clocks, which go by themselves, and the looks of pressed buttons.
    private static string Picture(Window window) => string.Join('|', [
        Windows.CurrentWindow?.ID, Windows.HasPopup,
        .. window.Node.AllBelow<Label>().Where(label => label.IsLive && label.Text.Count(':') < 2).Select(label => (object)(label.Text, label.Color)),
        .. window.Node.AllBelow<Image>().Where(image => image.IsLive && image.Node.Get<Button>() == null).Select(image => image.SpriteName),
        .. window.Node.AllBelow<Toggle>().Select(toggle => (object)toggle.IsOn)]);
}
