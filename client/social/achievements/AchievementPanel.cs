using core.models.players;
using core.state;

namespace client.social.achievements;

/// <summary>
/// Tells the player of a new achievement, and makes the names, descriptions and emblems of all of them.
/// </summary>
public sealed class AchievementPanel : Singleton<AchievementPanel>
{
    private const float Width = 440, Height = 84, TextLeft = 104, TextWidth = 280, TitleSize = 26;

    private readonly Subscriptions subscriptions = new();
    private readonly AudioSource audio = new();
    private bool isShowing;

    public Node Panel = null!;
    public Label TitleText = null!;
    public Medal Medal = null!;

    public Image Image => Medal.Image;

    public bool IsShowing => isShowing;

    /// <summary>It stays until it is clicked or the window changes.</summary>
    public void Show(PlayerAchievementObj a)
    {
        isShowing = true;
        audio.PlayOnce(Assets.Sound("sounds/win2"));
        TitleText.Text = GetAchievementName(a);
        TitleText.FitInto(TextWidth, TitleSize);
        GetAchievementImage(a.path, Image.Show(false));
        var levels = Global.achievements.Values.SelectMany(all => all).Where(level => level.feed_type == a.feed_type)
            .Select(level => level.req_count).Distinct().ToList();
        Medal.ShowLevels(Math.Max(1, levels.Count(needed => needed <= a.have)), levels.Count);
        Panel.Show();
    }

    public void Hide()
    {
        isShowing = false;
        Panel.Show(false);
    }

    public string GetAchievementName(PlayerAchievementObj a) => Fill(a.locale_key_1, a.req_count, () => a.type_round
        ? Localized.Get("gamemanagers", a.feed_type.ToUpperInvariant())
        : Localized.Get("achievements", FeedToID(a.feed_type)));

    public string GetAchievementName(FriendAchievementNotification a) =>
        Fill(a.locale_key_1, a.req_count, () => Localized.Get("achievements", FeedToID(a.feed_type)));

    public string GetAchievementDescription(PlayerAchievementObj a) =>
        Fill(a.locale_key_2, a.req_count, () => Localized.Get("achievements", FeedToID(a.feed_type) + "_D"));

    /// <summary>Shows the emblem that has the file name of this path; without one the image stays as it is.</summary>
    public void GetAchievementImage(string path, Image img)
    {
        if (Emblem(path) is { } emblem) img.Show().Sprite = emblem;
    }

    /// <summary>The key of a feat's texts.</summary>
    public string FeedToID(string feed) =>
        Global.achievement_translator.FirstOrDefault(entry => entry.Value == feed).Key ?? feed;

    public void OnAchievementUnlocked(Message message)
    {
        var unlocked = QuorraObj.From<PlayerAchievementObj>(message.data);
        if (IsShowing || WindowManager.Instance is { IsInGame: true } or { CurrentWindow: null or { ID: WindowID.Login or WindowID.MultiTable } }) NotificationManager.Instance.Tell(
            Localized.Later("achievements", "UNLOCKED_TITLE"), new(() => GetAchievementName(unlocked)), Emblem(unlocked.path));
        else Show(unlocked);
    }

    // Below the header and without a dimmer: the balance, the notices and all else stay in reach. Where there is no room for it, as
    // in a game, a notice tells of the feat.
    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Toasts + 1 });
        Node.Add(audio);
        Compose(Panel = Kit.Plate(
            (Medal = Medal.Of(66)).At(Edge.Left, 22),
            Kit.Strong("", 15).In(Look.Brass).Key("achievements", "UNLOCKED_TITLE").At(Edge.TopLeft, TextLeft, 18),
            TitleText = Kit.Title().At(Edge.TopLeft, TextLeft, 40),
            Kit.FlatIcon("icons/close", Hide).At(Edge.Right, 16))
            .OnClick(Hide).Size(Width, Height).At(Edge.Top, 0, HeaderBar.Height + 6).Show(false));
    }

    protected override void OnSingle() =>
        subscriptions.Add(PlayerCallbacks.SELF_ACHIEVEMENT_UNLOCKED, OnAchievementUnlocked);

    protected override void OnStarted() => WindowManager.Instance.OnBeforeWindowChange += (_, _) => Hide();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        subscriptions.Clear();
    }

    private static Sprite? Emblem(string path) => Assets.Picture("medals/" + Path.GetFileNameWithoutExtension(path).ToLowerInvariant());

    // The feat's own text is looked up only where it is wanted, or it would be listed as missing.
    private static string Fill(string key, int needed, Func<string> feat)
    {
        var count = ((double)needed).WholeChips();
        var text = Localized.Get("achievements", key).Replace("{0}", count);
        if (text.Contains("{1}")) text = text.Replace("{1}", feat());
        return text.Replace("{2}", count);
    }
}
