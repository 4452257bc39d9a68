namespace client.social.achievements;

/// <summary>One kind of achievement on a profile: its medal, its name, and how far it is to the next level.</summary>
public sealed class AchievementItem : Component
{
    public const float Width = 118, Height = 174;

    public Medal Medal = null!;
    public Label NameText = null!, ProgressText = null!;
    public Slider Slider = null!;
    public Button Button = null!;

    /// <param name="levels">All levels of its kind, the lowest first.</param>
    public void Put(PlayerAchievementObj a, PlayerAchievementObj[] levels)
    {
        AchievementPanel.Instance.GetAchievementImage(a.path, Medal.Image);
        NameText.Text = AchievementPanel.Instance.GetAchievementName(a);
        if (levels.Length == 0) return;
        var reached = levels.TakeWhile(level => level.have >= level.req_count).Count();
        var next = levels[Math.Min(reached, levels.Length - 1)];
        Medal.ShowLevels(reached, levels.Length);
        NameText.Color = reached > 0 ? Look.Ivory : Look.Haze;
        Slider.Show(next.have > 0).Part = next.have / (float)Math.Max(1, next.req_count);
        ProgressText.Text = AchievementDetail.Progress(next);
    }

    protected override void Build()
    {
        Node.Add(new Image { Color = Color.Clear });
        Button = Node.Add(new Button());
        Compose(
            (Medal = Medal.Of(98)).At(Edge.Top),
            Column(8,
                NameText = Kit.Line("", 14).Wrap(Width).Align(Edge.Top),
                Slider = Bar().Size(96, 12).Show(false)).Align(Edge.Top).Stretch(0, 102));
        Slider.Compose(ProgressText = Kit.Note().At(Edge.Top, 0, 18));
        Medal.ShowLevels(0, 0);
    }
}
