using core.models.players;
using core.state;

namespace client.lobby.help;

/// <summary>The help: categories that unfold into their topics, and the page of the chosen one beside them.</summary>
public sealed class HelpWindow : Window
{
    private const float ListWidth = 288, PageLeft = 316, TopicHeight = 38, Gap = 6;

    private static string immediateOpenCategory = "", immediateOpenTopic = "";

    private readonly List<(Node Button, Image Arrow, Node Topics)> categories = [];
    private Node? currentButton;
    private string lastPage = "";
    private string? language;

    public ScrollView Scroller = null!, Page = null!;
    public Label HelpTitle = null!, HelpText = null!;
    public Node NoPage = null!;

    /// <summary>Opens the help at a topic, such as ("LOBBY", "VIP").</summary>
    public static void ShowCategory(string category, string topic)
    {
        immediateOpenCategory = category;
        immediateOpenTopic = topic;
        WindowManager.Instance.ShowWindow(WindowID.Help);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        if (language != Localization.current_lang)
        {
            CreateCategories();
            if (lastPage != "") ShowHelp(lastPage, null);
        }
        foreach (var topic in categories.SelectMany(category => category.Topics.Children)) topic.Show(HelpTopics.IsOffered(topic.Name));
    }

    public override void OnOpened()
    {
        OpenCategory(-1);
        if (immediateOpenCategory != "" && immediateOpenTopic != "")
        {
            OpenCategory(HelpTopics.Menu.ToList().FindIndex(row => row.Category == immediateOpenCategory));
            ShowHelp(immediateOpenTopic, null);
        }
        else if (lastPage != "") ShowHelp(lastPage, null);
        immediateOpenCategory = immediateOpenTopic = "";
    }

    /// <summary>What one player has read is no place to begin for the next one.</summary>
    public override void OnPlayerGone()
    {
        currentButton?.Find("Highlight")!.Show(false);
        currentButton = null;
        lastPage = HelpTitle.Text = HelpText.Text = "";
        NoPage.Show();
    }

    /// <summary>Makes the list anew, in the language of the moment and with every category folded.</summary>
    public void CreateCategories()
    {
        var list = Scroller.Content!;
        list.DestroyChildren();
        categories.Clear();
        language = Localization.current_lang;
        currentButton = null;
        foreach (var (category, topics) in HelpTopics.Menu)
        {
            var index = categories.Count;
            var arrow = Picture("icons/fwd").In(Look.Brass).Size(20, 20).At(Edge.Right, 14).Apart();
            var button = Button(Localization.getString("help", category), () => OpenCategory(index)).Align(Edge.Left).Holding(arrow).Named(category);
            var panel = Column(2, [.. topics.Select(TopicButton)]).Fill().Show(false);
            list.Holding(button, panel);
            categories.Add((button, arrow, panel));
        }
        Scroller.Offset = Vector2.Zero;
    }

    /// <summary>Unfolds one category and folds the others; one that was open is folded, too.</summary>
    public void OpenCategory(int idx)
    {
        for (var i = 0; i < categories.Count; i++)
        {
            var (_, arrow, topics) = categories[i];
            topics.Show(i == idx && !topics.Active);
            arrow.SpriteName = topics.Active ? "icons/down" : "icons/fwd";
        }
        Layout.Now();
        if (idx < 0 || !categories[idx].Topics.Active) return;
        Scroller.Offset = new Vector2(0, categories.Take(idx).Sum(category => category.Button.Rect.Height + Gap));
    }

    public void ShowHelp(string page, Node? sender)
    {
        currentButton?.Find("Highlight")!.Show(false);
        currentButton = sender;
        currentButton?.Find("Highlight")!.Show();
        lastPage = page;
        NoPage.Show(false);
        HelpTitle.Text = Localized.Get("help", page);
        HelpText.Text = (page == "BALANCE" ? BalanceText() : Localized.Get("help", page + "_TEXT")) + "\n";
        Page.Offset = Vector2.Zero;
    }

    protected override void Build()
    {
        ID = WindowID.Help;
        HeaderSettings.Icon = "icons/help";
        HeaderSettings.IsMenuButtonVisible = true;
        HelpText = Kit.Paragraph(width: 540);
        Scroller = Scroll(Column(Gap).Fill().Align(Edge.Top).Pad(2, 2, 18, 4)).Stretch();
        Scroller.Rect.SetInset(Edge.Left, 0, ListWidth);
        Page = Scroll(Column(14, HelpTitle = Kit.Title().In(Look.Brass), HelpText).Align(Edge.TopLeft)).Stretch(PageLeft, 0, -20, 0);
        NoPage = Box(Kit.EmptyNote(Kit.Line("", 17).Key("help", "CHOOSE"))).Stretch(PageLeft, 0, 0, 60);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("help", "TITLE"), Box(Scroller, Page, NoPage), 960));
    }

    private static string BalanceText()
    {
        var self = Player.self;
        var fillup = self.refill_fillup.WholeChips();
        return Localized.Get("help", "BALANCE_TEXT", new LParams
        {
            ["refill_period"] = self.refill_period_mins,
            ["start_chips"] = fillup,
            ["refill_fillup"] = fillup,
            ["refill_max"] = self.refill_max.WholeChips(),
        });
    }

    private Node TopicButton(string topic)
    {
        var button = Kit.FlatButton(Localization.getString("help", topic)).Align(Edge.Left).Size(0, TopicHeight).Named(topic);
        button.Text!.Bold = false;
        button.Text.FitInto(ListWidth - 56, 16);
        button.Clicked.Add(() => ShowHelp(topic, button));
        var highlight = new Image("row-selected") { TakesClicks = false }.Stretch().Apart().Named("Highlight").Show(false);
        button.Holding(highlight);
        highlight.Node.Index = 0;
        return button;
    }
}
