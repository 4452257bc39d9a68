using core.models.players;

namespace client.ui.notices;

/// <summary>
/// Shows short notices one after another, keeps a list of them all, and counts what waits behind the entries of the side menu.
/// </summary>
public sealed partial class NotificationManager : Singleton<NotificationManager>, IMoves
{
    private const float NOTIFICATION_SOUND_INTERVAL = 1.5f, GiftSeconds = 10, ReadingTime = 1.5f;
    private const int MostKept = 500;

    private readonly Subscriptions subscriptions = new();
    private readonly Queue<Notification> displayedNotifications = new();
    private readonly List<Notification> allNotifications = [];
    private readonly int[] notificationBadges = new int[Enum.GetValues<WindowManager.MenuItems>().Length];
    private readonly AudioSource audio = new();
    private double lastNotificationSoundPlayed = double.NegativeInfinity;
    private int playersGone;

    /// <summary>In seconds.</summary>
    public float FadeDuration = 0.5f, DisplayDuration = 3;

    public ToastView NotificationObject = new();

    /// <summary>The list has grown.</summary>
    public event Action? Kept;

    /// <summary>Notices wait as long as this says no. The player's summary answers, for they would lie over it.</summary>
    public static Func<bool> MayShow { get; set; } = () => false;

    /// <summary>Shows the profile of the player with this id.</summary>
    public static Action<string> ShowProfile { get; set; } = _ => { };

    /// <summary>A reward lies over everything, or is about to come; a notice on the screen stays until it is gone.</summary>
    public static bool IsCovered => WindowManager.instance?.Rewards.Exists(static reward => reward.IsExpected) == true;

    public bool IsNotificationDisplayed => NotificationObject.Node.Active;

    // Of a player without a picture. What tells of nobody has the bell.
    private static Sprite? DefaultAvatar => Assets.Picture(ClientConfig.clientData?.AvatarDefault ?? "faces/nobody");

    /// <summary>The notices of this player since the login, the silent ones included; of very many, the latest.</summary>
    public Notification[] GetAllNotifications() => [.. allNotifications];

    [Given] public void AddNotification(Wording text, Action? onClick) => AddNotification(text, null, onClick);

    /// <summary>Shows a notice; one with a picture comes as soon as that has arrived.</summary>
    /// <param name="key">By which it can be withdrawn.</param>
    public void AddNotification(Wording text, string? image_url1 = null, Action? onClick = null, string? key = null) =>
        WithPicture(image_url1, image_url1 == null ? Assets.Picture("rewards/notice") : DefaultAvatar, picture => Enqueue(new Notification { Words = text, Icon1 = picture, OnClick = onClick, StackKey = key }));

    /// <summary>The same for news without a badge of its own: it counts at the list of notices, until that is opened.</summary>
    public void Announce(Wording text, string? picture, Action? onClick)
    {
        CountUnread();
        AddNotification(text, picture, onClick);
    }

    [Given] public void AddSilentNotification(Wording text, Action? onClick) => AddSilentNotification(text, null, onClick);

    /// <summary>Adds a notice to the list without showing it now.</summary>
    public void AddSilentNotification(Wording text, string? image_url, Action? onClick) =>
        WithPicture(image_url, null, picture => Keep(new Notification { Words = text, Icon1 = picture, OnClick = onClick }));

    [Given] public void AddStackedNotification(string key, Wording text, Action? onClick) => AddStackedNotification(key, text, null, onClick);

    /// <summary>Shows a notice, or renews the text of the one on the screen when that has the same key.</summary>
    public void AddStackedNotification(string key, Wording text, string? imageUrl, Action? onClick)
    {
        WithPicture(imageUrl, null, picture =>
        {
            var notice = new Notification { Words = text, Icon1 = picture, OnClick = onClick, StackKey = key };
            // An older line may still wait for its turn.
            if (key == currentStackKey && !displayedNotifications.Any(other => other.StackKey == key)) (stackReplace, stackStart) = (notice, Clock.Now);
            else displayedNotifications.Enqueue(notice);
            Keep(notice);
        });
    }

    /// <summary>Shows a gift from the house to somebody; the player's own one stays longest.</summary>
    public void QueenNotification(string userId, Wording text1, Wording text2, Sprite? icon, string? avatar_url)
    {
        var seconds = userId == Player.self?.id ? GiftSeconds : 2 * DisplayDuration;
        var notice = new QueenNotification(userId, seconds, text1, text2, icon) { OnClick = userId == "" ? null : () => ShowProfile(userId) };
        if (string.IsNullOrEmpty(avatar_url))
        {
            notice.ProfilePic = DefaultAvatar;
            Enqueue(notice);
            return;
        }
        FileCache.Instance.DownloadCachedSprite(avatar_url, picture =>
        {
            notice.ProfilePic = picture;
            Enqueue(notice);
        }, error =>
        {
            Log.Error($"Unable to download profile picture! {avatar_url}\n{error}");
            Enqueue(notice);
        });
    }

    /// <summary>Shows news of the player's own in two lines.</summary>
    public void Tell(Wording heading, Wording text, Sprite? picture) =>
        Enqueue(new QueenNotification("", 2 * DisplayDuration, heading, text, null) { ProfilePic = picture });

    /// <summary>What notices of this key tell is over: none of them comes or stays on the screen.</summary>
    public void Withdraw(string key)
    {
        var others = displayedNotifications.Where(notice => notice.StackKey != key).ToArray();
        displayedNotifications.Clear();
        foreach (var notice in others) displayedNotifications.Enqueue(notice);
        if (unread?.StackKey == key) unread = null;
        skipCurrentNotification |= IsNotificationDisplayed && currentStackKey == key;
    }

    /// <summary>Takes the notice on the screen away.</summary>
    [Given] public void RemoveNotification() => skipCurrentNotification = true;

    private static Sound? NotificationSound => Assets.Sound("sounds/message");

    /// <summary>Lets a developer hear the sound of a notice.</summary>
    [Given]
    public void TestNotificationSound()
    {
        if (!audio.IsPlaying) audio.PlayOnce(NotificationSound);
    }

    [Given]
    public void AddNotificationBadge(int count, WindowManager.MenuItems index)
    {
        SetBadge(index, notificationBadges[Checked(index)] + count);
        Ring();
    }

    /// <summary>Lets it be heard that somebody has written or given something; for many at once, only once.</summary>
    public void Ring()
    {
        if (Clock.Now - lastNotificationSoundPlayed <= NOTIFICATION_SOUND_INTERVAL) return;
        audio.PlayOnce(NotificationSound);
        lastNotificationSoundPlayed = Clock.Now;
    }

    public void SetNotificationBadge(int count, WindowManager.MenuItems index) => SetBadge(index, count);

    [Given]
    public void RemoveNotificationBadge(int count, WindowManager.MenuItems index) =>
        SetBadge(index, Math.Max(0, notificationBadges[Checked(index)] - count));

    /// <summary>Nothing waits for whoever comes in.</summary>
    public void OnLogin(Message message)
    {
        for (var i = 0; i < notificationBadges.Length; i++) SetBadge((WindowManager.MenuItems)i, 0);
    }

    /// <summary>Nobody reads what was meant for another player.</summary>
    public void OnPlayerGone(Message message)
    {
        playersGone++;
        allNotifications.Clear();
        displayedNotifications.Clear();
        unread = null;
        skipCurrentNotification = IsNotificationDisplayed;
    }

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Toasts });
        Node.Add(audio);
        Compose(NotificationObject.Show(false));
    }

    protected override void OnSingle() => Run(Display());

    private static int Checked(WindowManager.MenuItems index) =>
        Enum.IsDefined(index) ? (int)index : throw new ArgumentException("Invalid notification badge index");

    private void SetBadge(WindowManager.MenuItems index, int count)
    {
        notificationBadges[Checked(index)] = count;
        WindowManager.instance?.UpdateNotificationBadges(notificationBadges.Sum(), (int)index, count);
    }

    private void WithPicture(string? address, Sprite? otherwise, Action<Sprite?> then)
    {
        var before = playersGone;
        if (string.IsNullOrEmpty(address)) then(otherwise);
        else FileCache.Instance.DownloadCachedSprite(address, picture =>
        {
            if (playersGone == before) then(picture);
        });
    }

    private void Enqueue(Notification notice)
    {
        displayedNotifications.Enqueue(notice);
        Keep(notice);
    }

    private void Keep(Notification notice)
    {
        if (allNotifications.Count == MostKept) allNotifications.RemoveAt(0);
        allNotifications.Add(notice);
        Kept?.Invoke();
    }
}
