/*
 * Checks how an alert's id and values become the words and the kind of a message box, and how such
 * boxes follow one another on the screen. Most tests call AlertTexts.Compose directly and compare
 * its result, with no window involved. The last one sends alerts through Alert.basicAlert to an
 * AlertManager in the scene and has the robot read and close them. Language, player name,
 * screenshot quota and the skipping of login messages are static state, so a test sets what it
 * needs before it composes or sends.
 */
using client.ui.notices.alerts;
using core.models.players;
using core.state;
using core.state.alerts;

namespace tests.client.ui;

public sealed class AlertTests : UiTest
{
    // Every reason that any alert knows, and one that none does.
    private static readonly string[] reasons =
    [
        "IP_RESTRICT", "LOGGED_IN", "AUTH", "SHUTDOWN", "BLACKLISTED", "OUT_OF_DEMO_LOGINS", "NOT_ACTIVATED", "DEMO_LOGIN_DISABLED",
        "BANNED", "FORBIDDEN",
        "PLAY_BANNED", "BALANCE_TOO_HIGH", "REFILL_QUOTA_EXCEEDED", "REFILL_IP_QUOTA_EXCEEDED", "NOT_AVAILABLE",
        "SUBSCRIPTION_EXPIRED", "NOT_ENOUGH_BALANCE",
        "NOT_ENOUGH_STOCK", "SIZE", "OFFLINE", "DISABLED", "MUTED", "MUTED_BY_YOU", "ALREADY", "EMPTY", "SAME", "USED", "TOO_LONG",
        "INVALID", "NOT_FRIENDS",
        "BALANCE", "INAME", "PWD", "PWD_TRIES", "PLAYERS_NOT_FRIENDS", "GAMES_N_LIMIT", "CREATE", "GAME_CREATOR_MISSING", "IN_USE", "OWNER_KICKED",
        "TIME_LIMIT", "STAT_LIMIT_EFFICIENCY", "STAT_LIMIT_ROUNDS_N", "CHIPS", "STAT_LIMIT", "MAXED", "PASSWORD", "MIN_REG_AGE", "XP", "SOMETHING_NEW",
    ];

    /// <summary>
    /// Goes through each alert with each reason and both kinds of ban, also in pairs that the house
    /// may never send: whatever comes, there must be words for it.
    /// </summary>
    [Theory]
    [InlineData("en_US")]
    [InlineData("hu_HU")]
    public void Every_alert_has_its_words_in_both_languages(string language)
    {
        Localization.changeLanguage(language);
        foreach (var id in Enum.GetValues<AlertID>())
            foreach (var reason in reasons)
                foreach (var type in new[] { "PERMA", "UNTIL" })
                {
                    // One set of values serves all the alerts, and each takes from it what its
                    // text asks for. A text that needs a new value will need it here too, or its
                    // placeholder stays unfilled.
                    var values = new Dictionary<string, string>
                    {
                        ["reason"] = reason,
                        ["type"] = type,
                        ["invalid_reason"] = "CHARS",
                        ["login_ban_reason"] = "noise",
                        ["chips"] = "500",
                        ["xp"] = "20",
                        ["tour_min_rounds_n"] = "10",
                        ["tour_max_rounds_n"] = "20",
                        ["tour_min_efficiency"] = "30",
                        ["tour_max_efficiency"] = "40",
                        ["loops"] = "3",
                        ["loop_rounds"] = "10",
                        ["first_chips"] = "100",
                        ["first_subs_days"] = "2",
                        ["first_token_perc"] = "50",
                    };
                    var text = AlertTexts.Compose(id, new AlertValues(values)).Text;
                    // These three are taken as traces of a text that wasn't found or a placeholder
                    // that wasn't filled. No finished text may therefore contain a # of its own.
                    // The message names the alert and the reason, as one run covers them all.
                    Assert.False(text.Contains('#') || text.Contains("alert.") || text.Contains("%("), $"{id}, {reason}: {text}");
                }
    }

    /// <summary>
    /// Rows in pairs show what a value changes. An empty ban reason drops the sentence about it. An
    /// unknown reason is shown as it stands at login, but gives general advice when choosing a
    /// game. 95 seconds become 01:35, and IP_RESTRICT without seconds speaks of someone still
    /// sitting there. A bonus of 0 chips isn't mentioned. The welcome-back gift is complete at 30
    /// rounds, 3 loops of 10, and comes to 1000 + 3 × 5000 = 16000 chips. A refused logout for AUTH
    /// has no text at all.
    /// </summary>
    [Theory]
    [InlineData(AlertID.AUTH_LOGIN_REJ, "reason=BANNED,type=PERMA,login_ban_reason=", MessageType.Normal,
        "You can’t log in right now\nThis account has been closed.")]
    [InlineData(AlertID.AUTH_LOGIN_REJ, "reason=BANNED,type=PERMA,login_ban_reason=noise", MessageType.Normal,
        "You can’t log in right now\nThis account has been closed. The reason: noise")]
    [InlineData(AlertID.AUTH_LOGIN_REJ, "reason=Closed on Mondays", MessageType.Normal, "You can’t log in right now\nClosed on Mondays")]
    [InlineData(AlertID.HOLDEM_CHOOSE_GAME_REJ, "reason=BALANCE", MessageType.BuyChips,
        "You can’t join this game\nThis game asks you to bring more chips than you have.")]
    [InlineData(AlertID.HOLDEM_CHOOSE_GAME_REJ, "reason=NEW", MessageType.Normal,
        "You can’t join this game\nPlease try again, or choose another game.")]
    [InlineData(AlertID.HOLDEM_CHOOSE_CHAIR_REJ, "reason=TIME_LIMIT,secs_left=95", MessageType.Normal,
        "You left this table a moment ago. You can sit down again in 01:35.")]
    [InlineData(AlertID.HOLDEM_CHOOSE_CHAIR_REJ, "reason=IP_RESTRICT,secs_left=15", MessageType.Normal,
        "Someone from your connection has just left this table. You can sit down in 00:15.")]
    [InlineData(AlertID.HOLDEM_CHOOSE_CHAIR_REJ, "reason=IP_RESTRICT", MessageType.Normal,
        "Someone from your connection sits here. Only one of you can play at this table.")]
    [InlineData(AlertID.HOLDEM_CHOOSE_CHAIR_REJ, "reason=BANNED,type=PERMA,ban_reason=noise", MessageType.Normal,
        "Rook, you can no longer play. The reason: noise")]
    [InlineData(AlertID.GIFTS_BUY_GIFT_REJ, "reason=NEW", MessageType.Normal, "The gift couldn’t be sent\n")]
    [InlineData(AlertID.HOLDEM_CREATE_GAME_REJ, "reason=SUBSCRIPTION_EXPIRED", MessageType.BuyVIP,
        "The table couldn’t be opened\nCreating tables is for VIPs.")]
    [InlineData(AlertID.PLAYER_INVITE_BONUS_GRANTED, "id=7,name=Wren,chips=0,xp=50", MessageType.Normal,
        "Thank you for inviting a friend!\nWren has joined us. For you: 50 bonus points.")]
    [InlineData(AlertID.HOLDEM_TOUR_REGISTER_REJ, "reason=STAT_LIMIT,tour_max_efficiency=40,player_efficiency=55", MessageType.Normal,
        "This tournament is for players with certain results:\n- efficiency at most 40, yours is 55")]
    [InlineData(AlertID.AUTH_REACTIVATION_BONUS_FIRST_LOGIN, "first_subs_days=7", MessageType.Normal, "Welcome back!\nNow yours: VIP days: 7")]
    [InlineData(AlertID.AUTH_REACTIVATION_BONUS_LOOP, "rounds=30,loops=3,loop_rounds=10,loop_chips=5000,first_chips=1000", MessageType.Normal,
        "\nYou have collected the whole welcome-back gift: 16000 chips. It’s good to have you here.")]
    [InlineData(AlertID.AUTH_LOGOUT_REJ, "reason=AUTH", MessageType.Normal, "")]
    public void The_reason_chooses_the_words_and_the_box(AlertID id, string values, MessageType kind, string text)
    {
        // The ban from playing addresses the player by name, so the name must be set before the
        // text is composed.
        Player.self.name = "Rook";
        // Pairs are parted by commas and each is split at "=", so a value in the rows can hold
        // neither. A key with nothing after the sign gives an empty value, which is not the same
        // as a missing one. A key given twice would throw.
        var map = values.Split(',').Select(value => value.Split('=')).ToDictionary(value => value[0], value => value[1]);
        var box = AlertTexts.Compose(id, new AlertValues(map));
        Assert.Equal((kind, text), (box.Kind, box.Text));
    }

    /// <summary>
    /// The flag decides both the box and the words: without VIP the box sells it and the text
    /// mentions it, with VIP neither happens.
    /// </summary>
    [Theory]
    [InlineData(false, MessageType.BuyVIP)]
    [InlineData(true, MessageType.Normal)]
    public void More_screenshots_with_VIP_are_offered_only_to_whoever_has_none(bool vip, MessageType kind)
    {
        // Compose takes this from the global state, not from the alert's values, so it has to be
        // set first.
        Global.screenshot_quota_is_subscriber = vip;
        var box = AlertTexts.Compose(AlertID.PLAYER_UPLOAD_SCREENSHOT_START_REJ,
            new AlertValues(new Dictionary<string, string> { ["reason"] = "QUOTA", ["quota"] = "5" }));
        Assert.Equal((kind, !vip), (box.Kind, box.Text.Contains("With VIP")));
    }

    /// <summary>
    /// Two alerts sent in a row must show one after the other, the second once the first is closed.
    /// After that, the same bonus alert is sent with the skipping on and then off, so its absence
    /// the first time can be put down to the flag.
    /// </summary>
    [Fact]
    public void Alerts_queue_and_a_login_by_itself_repeats_nothing()
    {
        // The manager has to be in the scene, and a step gone by, before the first alert is sent.
        Scenes.Add(new AlertManager());
        Robot.Step();
        Alert.basicAlert(AlertID.PLAYER_KICKED, null, AlertIconType.WARNING);
        Alert.basicAlert(AlertID.CASHIER_CHARGE_REJ, null, AlertIconType.WARNING);
        Assert.NotNull(Robot.TryFind("You have been logged out by the house."));
        // Closing the first box makes room for the one that waited; it is looked for right after
        // the click, without another step.
        Robot.Step(10).Click("OK");
        Assert.NotNull(Robot.TryFind("The payment didn’t go through."));
        Robot.Step(10).Click("OK");

        AlertManager.SkipLoginMessages = true;
        Alert.basicAlert(AlertID.AUTH_REACTIVATION_BONUS_INFO, new Record { ["loops"] = "1" }, AlertIconType.INFO);
        Assert.Null(Robot.TryFind("Welcome back!"));
        // The flag is static and would outlive this test, so it is turned off here, which also
        // lets the same alert through below.
        AlertManager.SkipLoginMessages = false;
        Alert.basicAlert(AlertID.AUTH_REACTIVATION_BONUS_INFO, new Record { ["loops"] = "1" }, AlertIconType.INFO);
        Assert.NotNull(Robot.TryFind("Welcome back!"));
    }
}
