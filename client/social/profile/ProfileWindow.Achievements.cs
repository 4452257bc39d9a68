using client.social.achievements;
using core.models.players;
using core.state;

namespace client.social.profile;

// The medals by category, and the levels of one of them.
public sealed partial class ProfileWindow
{
    private readonly Dictionary<string, Node> achievementCategories = [];
    private readonly Dictionary<string, AchievementItem> achievementObjects = [];

    // What the grid was built for; the catalogue may come late, or change with a login.
    private List<string> achievementKeys = [];

    public Node AchievementParent = null!, AchievementDetailsPanel = null!, AchievementDetailParent = null!;
    public ScrollView AchievementDetailScroller = null!;

    /// <summary>What an item is found by: the same for every player, whatever level they have reached.</summary>
    public static string AchievementHash(string category, PlayerAchievementObj a) =>
        $"{category}.{a.feed_type}";

    public void SetupAchievements()
    {
        var all = BestAchievements();
        var keys = all.ConvertAll(entry => AchievementHash(entry.Category, entry.Best));
        if (!keys.SequenceEqual(achievementKeys))
        {
            achievementKeys = keys;
            AchievementParent.DestroyChildren();
            achievementCategories.Clear();
            achievementObjects.Clear();
        }
        RefreshAchievements();
    }

    public void RefreshAchievements()
    {
        foreach (var (category, best) in BestAchievements())
        {
            var item = ItemOf(category, best);
            item.Put(best, LevelsOf(category, best));
            item.Button.Clicked.RemoveAll();
            item.Button.Clicked.Add(() => ShowAchievementDetails(category, best));
        }
    }

    public void ShowAchievementDetails(string category, PlayerAchievementObj a)
    {
        AchievementDetailParent.DestroyChildren();
        foreach (var level in LevelsOf(category, a).DefaultIfEmpty(a)) CreateAchievementDetail(level);
        AchievementDetailScroller.Offset = Vector2.Zero;
        AchievementDetailsPanel.Show();
    }

    public void CreateAchievementDetail(PlayerAchievementObj level)
    {
        var row = new AchievementDetail().Built();
        row.Put(level);
        AchievementDetailParent.Holding(row);
    }

    private static List<(string Category, PlayerAchievementObj Best)> BestAchievements() => Player.getProfile(id) is not { } profile ? [] :
    [
        .. from category in Global.getAchievementCategories()
           from best in QuorraObj.GetArray<PlayerAchievementObj>(Global.getBestAchievements(profile, category))
           select (category, best),
    ];

    private static PlayerAchievementObj[] LevelsOf(string category, PlayerAchievementObj a) => Player.getProfile(id) is { } profile
        ? QuorraObj.GetArray<PlayerAchievementObj>(Global.getAchievementDetails(profile, category, a.feed_type))
        : [];

    private AchievementItem ItemOf(string category, PlayerAchievementObj a)
    {
        var key = AchievementHash(category, a);
        if (achievementObjects.TryGetValue(key, out var item)) return item;
        achievementObjects[key] = item = new AchievementItem().Built().Named(key);
        GridOf(category).Holding(item);
        return item;
    }

    private Node GridOf(string category)
    {
        if (achievementCategories.TryGetValue(category, out var grid)) return grid;
        achievementCategories[category] = grid =
            Grid(0, AchievementItem.Width, AchievementItem.Height, 8).Align(Edge.TopLeft).Named("AchievementGrid");
        AchievementParent.Holding(Kit.Title("", 22).In(Look.Brass).Key("achievements", category), grid);
        return grid;
    }

    private Node BuildAchievements()
    {
        MainScroller = Scroll(AchievementParent = Column(10).Fill().Align(Edge.Top)).Stretch(30, 66, 20, 14);
        return Kit.Plate(Kit.Title("", 27).Key("profile", "ACHIEVEMENTS_TITLE").At(Edge.TopLeft, 30, 24), MainScroller);
    }

    private Node BuildAchievementDetails()
    {
        AchievementDetailScroller = Scroll(AchievementDetailParent = Column(6).Fill().Align(Edge.Top));
        return Dialog.Of(Kit.Title().Key("profile", "ACHIEVEMENTS_TITLE"), AchievementDetailScroller, 720, 440,
            () => AchievementDetailsPanel.Show(false));
    }
}
