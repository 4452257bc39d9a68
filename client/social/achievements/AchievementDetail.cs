namespace client.social.achievements;

/// <summary>One level of an achievement in a list: what it takes, and how far the player is.</summary>
public sealed class AchievementDetail : Component
{
    public Medal Medal = null!;
    public Label TitleText = null!, DescriptionText = null!, ProgressText = null!;

    public static string Progress(PlayerAchievementObj level) =>
        $"{((double)level.have).WholeChips()} / {((double)level.req_count).WholeChips()}";

    public void Put(PlayerAchievementObj level)
    {
        var panel = AchievementPanel.Instance;
        var earned = level.have >= level.req_count;
        TitleText.Text = panel.GetAchievementName(level);
        DescriptionText.Text = panel.GetAchievementDescription(level);
        ProgressText.Text = earned ? Localized.Get("achievements", "ACHIEVEMENT_UNLOCKED") : Progress(level);
        ProgressText.Color = earned ? Look.Good : Color.White;
        panel.GetAchievementImage(level.path, Medal.Image);
        Medal.ShowLevels(earned ? 1 : 0, 1);
    }

    protected override void Build()
    {
        this.Size(0, 100);
        Node.Add(new Image("row-rest"));
        Compose(Row(16,
            Medal = Medal.Of(76),
            Column(4, TitleText = Kit.Strong(), DescriptionText = Kit.Note().Wrap(340)).Align(Edge.Left).Loose(),
            Space(),
            ProgressText = Kit.Amount("", 21)).Stretch(14, 0, 20, 0));
    }
}
