using core.api;

namespace client.ui.windows;

/// <summary>
/// A window that first has to ask the server for what it shows. Its content stays hidden until <see cref="DataReady"/> is
/// called; without an answer it says so and closes itself. Content that is in sight when it asks again stays there.
/// </summary>
public abstract class DataDisplayWindow : Window
{
    private const float MAX_TIMEOUT = 10, MAX_TIMEOUT_LONG = 30, LoadingAfter = 1;

    private readonly List<Node> initiallyActiveObjects = [];
    private readonly AnswerWait sign = new();
    private bool dataReady;
    private double loadingStarted;
    private float timeout = MAX_TIMEOUT;
    private Routine? dataRequest;

    /// <summary>The window shows an answer already, and has only asked for a newer one.</summary>
    protected bool IsContentShown { get; private set; }

    public override bool IsComplete => IsContentShown;

    /// <summary>Sends the window's request. Called at the start of each activation, before anything is subscribed after it.</summary>
    protected abstract void StartDataRequest();

    /// <summary>The data has arrived.</summary>
    public void DataReady()
    {
        dataReady = IsContentShown = true;
        Stop(dataRequest);
        dataRequest = null;
        foreach (var part in initiallyActiveObjects)
            if (part.Exists()) part.Active = true;
        sign.End();
    }

    /// <summary>Asks for what the window shows. A refusal closes it while it has nothing to show.</summary>
    protected void Fetch(MethodName method, IReadOnlyList<object?>? parameters = null, Action<Message>? onAnswer = null) =>
        Requests.Ask(method, parameters, onAnswer: onAnswer, words: Requests.Silence, onRefusal: refusal =>
        {
            if (!refusal.IsUnanswered && dataRequest is { IsRunning: true }) GiveUp(refusal.Words);
        });

    /// <summary>Gives a slow answer more time; call it from <see cref="StartDataRequest"/>.</summary>
    public void EnableLongTimeout() => timeout = MAX_TIMEOUT_LONG;

    public override void OnActivated()
    {
        base.OnActivated();
        if (!IsContentShown)
            foreach (var part in initiallyActiveObjects)
                if (part.Exists()) part.Active = false;
        sign.End();
        loadingStarted = Clock.Now;
        dataReady = false;
        Stop(dataRequest);
        var wait = Run(WaitForData());
        dataRequest = wait.IsRunning ? wait : null;
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        sign.End();
        IsContentShown = false;
        Stop(dataRequest);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        initiallyActiveObjects.AddRange(Node.Children.Where(child => child.Active));
    }

    private Steps WaitForData()
    {
        timeout = MAX_TIMEOUT;
        StartDataRequest();
        while (!dataReady)
        {
            yield return Wait.Frame;
            if (dataReady) break;
            var elapsed = Clock.Now - loadingStarted;
            if (!IsContentShown && elapsed >= LoadingAfter) sign.Show(true, isLong: timeout > MAX_TIMEOUT && elapsed >= MAX_TIMEOUT);
            if (elapsed < timeout) continue;
            Log.Error($"Error: window {ID} timed out!");
            GiveUp(Localized.Get("errors", "REQUEST_PROCESS_ERROR"));
        }
    }

    private void GiveUp(string words)
    {
        if (words != "") WindowManager.Instance.MessageBox(words);
        var wasEmpty = !IsContentShown;
        DataReady();
        if (wasEmpty) WindowManager.Instance.CloseWindow(ID);
    }
}
