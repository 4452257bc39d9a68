using client.lobby.help;
using core.models.players;
using core.state;
using tests.client.ui;

namespace tests.client.lobby;

public sealed class HelpTests : UiTest
{
    private readonly HelpWindow help = new();

    public HelpTests()
    {
        Open(new NotedWindow(WindowID.GameChooser, []), help);
        Windows.ShowWindow(WindowID.GameChooser);
    }

    [Theory]
    [InlineData("en_US")]
    [InlineData("hu_HU")]
    public void Every_topic_has_its_page_with_nothing_left_to_fill_in(string language)
    {
        Localization.changeLanguage(language);
        Player.self.refill_max = 5000;
        foreach (var (category, topics) in HelpTopics.Menu)
            foreach (var topic in topics)
            {
                HelpWindow.ShowCategory(category, topic);
                Assert.DoesNotMatch(@"#help\.|%\(|\\", help.HelpTitle.Text + help.HelpText.Text);
                if (topic == "BALANCE") Assert.Contains("5,000", help.HelpText.Text);
            }
    }

    [Fact]
    public void One_category_is_open_at_a_time_and_the_last_page_is_kept()
    {
        HelpWindow.ShowCategory("PROFILE", "RANK");
        Robot.Step().Click("AVATAR").Click("STATISTICS");
        Assert.Equal("STATISTICS", Robot.Find("Highlight").Parent!.Name);
        Robot.Click("PROFILE");
        Assert.Null(Robot.TryFind("AVATAR"));
        Robot.Click("CASINO_RULES").Click("ROULETTE");
        Assert.Equal("Roulette", help.HelpTitle.Text);

        Windows.Back();
        HelpWindow.ShowCategory("LOBBY", "");
        Assert.Equal("Roulette", help.HelpTitle.Text);
        Assert.Null(Robot.TryFind("ROULETTE") ?? Robot.TryFind("BALANCE"));

        Windows.Back();
        Player.onSelfGone();
        Windows.ShowWindow(WindowID.Help);
        Assert.Equal(("", true), (help.HelpTitle.Text, help.NoPage.Active));
    }

    [Fact]
    public void What_no_menu_offers_has_no_topic()
    {
        foreach (var isOffered in (bool[])[false, true])
        {
            Global.shipping_prizes_enabled = isOffered;
            ClientConfig.clientData!.Tracker.BaseURL = isOffered ? "https://tracker.test" : "";
            HelpWindow.ShowCategory("LOBBY", "VIP");
            Robot.Step();
            Assert.Equal((isOffered, isOffered), (Robot.TryFind("PRIZE_LIST") != null, Robot.TryFind("BUG_REPORT") != null));
            Windows.Back();
        }
    }
}
