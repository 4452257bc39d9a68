using System.Globalization;

namespace client.ui.windows;

// The signs for waiting. They don't queue with the message boxes.
public sealed partial class WindowManager
{
    public Node LoadingPanel = null!, ProgressPanel = null!;
    public Label LoadingText = null!, ProgressText = null!;
    public Slider ProgressBar = null!;

    private readonly List<Image> shades = [];
    private readonly HashSet<AnswerWait> waits = [];
    private readonly AnswerWait caller = new();

    /// <summary>Covers the screen while an answer is awaited. A window has its <see cref="Window.answer"/> for that.</summary>
    [Given] public void ShowLoading(bool value) => caller.Show(value);

    /// <summary>The same for an answer that takes its time.</summary>
    [Given] public void ShowLoadingLong(bool value) => caller.Show(value, isLong: true);

    public void ShowProgressbar(bool value)
    {
        ShowLoading(false);
        UpdateProgressbar(0);
        ProgressPanel.Active = value;
    }

    public void UpdateProgressbar(int percent)
    {
        if (percent is < 0 or > 100)
            throw new InvalidOperationException($"Percent must be between 0 and 100! (value: {percent})");
        ProgressBar.Part = percent / 100f;
        ProgressText.Text = percent.ToString(CultureInfo.InvariantCulture) + "%";
    }

    internal bool IsAwaited(AnswerWait wait) => waits.Contains(wait);

    internal void Await(AnswerWait wait, bool on, bool isLong)
    {
        if (on)
        {
            waits.Add(wait);
            LoadingText.Text = Localized.Get("generic", isLong ? "LOAD_WAIT_LONG" : "LOAD_WAIT");
        }
        else waits.Remove(wait);
        ShowWaits();
    }

    // The sign is up for as long as anybody waits, or the connection is on its way back. At the login window that shows it itself.
    private void ShowWaits()
    {
        var isReturning = ConnectionManager.instance?.Status switch
        {
            ConnectionManager.ReconnectStatus.Reconnecting => true,
            ConnectionManager.ReconnectStatus.ReLoginOnFocus => CurrentWindow is not { ID: WindowID.Login },
            _ => false,
        };
        if (isReturning && !LoadingPanel.Active) LoadingText.Text = Localized.Get("generic", "LOAD_WAIT");
        LoadingPanel.Active = waits.Count > 0 || isReturning;
    }

    private Node BuildWaiting() => Canvas(CanvasOrder.Waiting,
        LoadingPanel = Cover(Column(16, new Throbber().Size(64, 64), LoadingText = Kit.Line("", 18))),
        ProgressPanel = Cover(Column(16, ProgressBar = Bar().Size(300, 14), ProgressText = Kit.Amount("0%")))).Named("Waiting");

    // Of what lies behind the signs only the header can be clicked, where there is one: whoever won't wait goes back.
    private void SpareHeader(bool isVisible)
    {
        foreach (var shade in shades) shade.Stretch(0, isVisible ? HeaderBar.Height : 0, 0, 0);
    }

    // A small plate in the middle.
    private Node Cover(Node content)
    {
        var shade = Picture("").In(Look.Dimmer).Stretch();
        shades.Add(shade);
        var cover = Box(shade,
            Kit.Plate(content.Stretch(40, 28, 40, 28)).Size(400, 180).At(Edge.Centre));
        cover.Add(new FocusScope { Spared = Header });
        return cover.Show(false);
    }
}
