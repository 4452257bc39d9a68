/*
 * Follows alerts and notices from the call that raises them to the event that subscribers receive.
 * Events records what a given class dispatches, so each recorder must exist before the call it
 * should hear. The constructor resets the shared state first and then attaches the recorder for
 * Alert.
 */
using core.models.players;
using core.runtime;
using core.state;
using core.state.alerts;

namespace tests.core.state;

public class AlertTests
{
    private readonly Events events;

    public AlertTests()
    {
        CoreState.Reset();
        events = new Events(typeof(Alert));
    }

    [Fact]
    public void An_alert_names_itself_its_icon_and_one_button()
    {
        Alert.basicAlert(AlertID.PLAYER_KICKED, null, AlertIconType.ERROR);
        var alert = events.Data!;
        // Single fails unless there is exactly one button.
        var button = alert.Records("buttons").Single();
        Assert.Equal((AlertID.PLAYER_KICKED, AlertIconType.ERROR, null), (alert["id"], alert["title"], alert["text_values"]));
        Assert.Equal((AlertClickType.CLOSE, AlertButtonType.OK), (button["click_type"], button["type"]));
    }

    [Fact]
    public void A_button_does_its_work_and_then_reports_the_closing()
    {
        var steps = new List<string>();
        Callback.subscribe(typeof(Alert), AlertCallbacks.ALERT, message => steps.Add((string)message.data!));
        // The second argument comes back as the event's data once the button's own work is done,
        // so the order of the two steps is visible in the list.
        var view = Alert.alertButtonToAlertButtonT(
            new Record { ["click_type"] = AlertClickType.CUSTOM(() => steps.Add("work")), ["type"] = AlertButtonType.LOCALIZED("KEY") }, "closed");
        ((Action)view["on_click"]!)();
        Assert.Equal(["work", "closed"], steps);
        Assert.Equal("""{"text":"KEY","is_localized":true}""", view.Nested("label")!.ToJson());
        // A built-in label has no is_localized field at all.
        Assert.Equal("""{"text":"YES"}""", Alert.alertButtonTypeToAlertTextTypeT(AlertButtonType.YES).ToJson());
    }

    [Fact]
    public void Counts_are_announced_by_the_class_of_players_and_notices_under_their_own_names()
    {
        // The friend count is raised through Global but dispatched by Player, so both classes are
        // recorded.
        var (global, player) = (new Events(typeof(Global)), new Events(typeof(Player)));
        Global.onFriendCountChange();
        Global.onNotification(NotificationType.SERVER_SHUTDOWN, []);
        Global.onDisconnect("bye");
        Assert.Equal(["FRIEND_COUNT_CHANGE"], player.Names);
        Assert.Equal(["SERVER_SHUTDOWN", "SERVER_DISCONNECT"], global.Names);
        Assert.Equal("bye", global[^1].data);
    }
}
