namespace client.ui.notices;

/// <summary>Every notice since the player came in, the newest last.</summary>
public sealed class NotificationWindow : Window, IListSource
{
    private Notification[] notices = [];

    public Func<NotificationRow> NotificationObject = static () => new();
    public RecyclingList ListPanel = null!;
    public Node EmptyPanel = null!;

    public override void OnActivated()
    {
        base.OnActivated();
        NotificationManager.Instance.Kept -= ShowNotices;
        NotificationManager.Instance.Kept += ShowNotices;
        ShowNotices();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        NotificationManager.Instance.Kept -= ShowNotices;
    }

    public override void OnOpened()
    {
        Layout.Now();
        if (notices.Length > 0) ListPanel.ShowRow(notices.Length - 1);
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => notices.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => NotificationRow.Height;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(NotificationObject);
        view.Setup(notices[row]);
        return view;
    }

    private void ShowNotices()
    {
        notices = NotificationManager.Instance.GetAllNotifications();
        NotificationManager.Instance.SetNotificationBadge(0, WindowManager.MenuItems.Notifications);
        EmptyPanel.Show(notices.Length == 0);
        ListPanel.Show(notices.Length > 0).Reload(keepPlace: true);
    }

    protected override void Build()
    {
        ID = WindowID.MenuNotifications;
        HeaderSettings.Icon = "icons/bell";
        HeaderSettings.IsMenuButtonVisible = true;
        // The bar stands in the margin.
        ListPanel = List(this, 6).Stretch(0, 0, -20, 0);
        ListPanel.Viewport!.Stretch(0, 0, 20, 0);
        EmptyPanel = Kit.EmptyNote(Kit.Line("", 17).Wrap(460).Align(Edge.Centre).Key("notifications", "EMPTY"));
        Compose(Kit.Sheet(Kit.Title("", 46).Key("notifications", "TITLE"), Box(ListPanel, EmptyPanel)));
    }
}
