using core.models.players;

namespace client.ui.windows;

/// <summary>
/// Shows one window at a time and remembers the way back. It also owns what lies around all windows: the header, the side
/// menu, message boxes and the signs for waiting.
/// </summary>
public sealed partial class WindowManager : Singleton<WindowManager>, IMoves
{
    // In seconds. After that it is better to see that something happens.
    private const double LongestKept = 0.5;

    private readonly Subscriptions subscriptions = new();
    private readonly Dictionary<WindowID, Window> windows = [];

    // The last one is current, those before it are covered.
    private readonly List<Window> currentWindows = [];
    private readonly Node[] layers = new Node[3];
    private WindowID threadedShowWindow = WindowID.None;
    private WindowChangedEvent? backButtonOverride;

    // The target of the running transition.
    private Window? upcomingWindow;
    private Window? overlay;
    private double openedAt;

    /// <summary>Told about a change of windows; the first one has no predecessor.</summary>
    public delegate void WindowChangedEvent(Window? from, Window to);

    /// <summary>Raised before the old window goes.</summary>
    public event WindowChangedEvent? OnBeforeWindowChange;

    /// <summary>Raised one frame after the new window has come.</summary>
    public event WindowChangedEvent? OnAfterWindowChange;

    public WindowID BaseWindow { get; set; } = WindowID.Login;

    public Window? CurrentWindow => currentWindows.Count > 0 ? currentWindows[^1] : null;

    public string PreviousWindowName => currentWindows.Count > 1 ? currentWindows[^2].ID.ToString() : "UNKNOWN";

    /// <summary>The current window belongs to a game.</summary>
    public bool IsInGame => CurrentWindow?.ID is WindowID.PokerGame or WindowID.SlotGame or WindowID.VideoPokerGame or WindowID.RouletteGame;

    /// <summary>The current window shows something that nothing may cover now.</summary>
    public bool HoldsNotices { get; private set; }

    /// <summary>A window lies over the current one.</summary>
    public bool HasOverlay => overlay is { IsLive: true };

    /// <summary>A step back is under way.</summary>
    public bool IsGoingBack { get; private set; }

    /// <summary>The current window came into sight by going back to it.</summary>
    public bool ActivatedFromBack { get; private set; }

    /// <summary>Every window calls this for itself.</summary>
    public void RegisterWindow(Window w, WindowID id)
    {
        if (!windows.TryAdd(id, w))
        {
            Log.Warning($"Window id registered twice: {id}, old: {windows[id].Node.Name}, new: {w.Node.Name}");
            return;
        }
        w.Node.Active = false;
        var old = w.Node.Parent;
        w.Node.SetParent(layers[(int)w.Layer]);
        w.Node.Scale = Vector3.One;
        if (old != null && old.Get<Canvas>() != null && old.Children.Count == 0) old.Destroy();
    }

    /// <summary>The registered window of an identifier; none before its scene has come up.</summary>
    public Window? GetWindow(WindowID id) => windows.GetValueOrDefault(id);

    /// <summary>The window is the current one, or on the way back.</summary>
    public bool IsOpen(WindowID id) => GetWindow(id) is { } window && currentWindows.Contains(window);

    /// <summary>Shows a window: a new one on top, or one of those below by closing all above it.</summary>
    public void ShowWindow(WindowID w)
    {
        ActivatedFromBack = false;
        if (IsShowPending(w) || Registered(w) is not { } to) return;
        var from = CurrentWindow;
        var index = currentWindows.LastIndexOf(to);
        if (to == from)
        {
            Deactivate(to);
            Open(to, true);
        }
        else if (index >= 0)
        {
            CloseDownTo(index + 1);
            Run(Change(from, to, true));
        }
        else
        {
            currentWindows.Add(to);
            Run(Change(from, to, false));
        }
    }

    /// <summary>The same by the identifier's exact name.</summary>
    public void ShowWindow(string windowID)
    {
        if (Enum.IsDefined(typeof(WindowID), windowID)) ShowWindow(Enum.Parse<WindowID>(windowID));
        else Log.Error($"Undefined window ID \"{windowID}\"");
    }

    /// <summary>Shows a window in the next frame.</summary>
    [Given]
    public void ShowWindowThreaded(WindowID w)
    {
        if (threadedShowWindow != WindowID.None) Log.Warning($"Warning: threaded show {threadedShowWindow} overridden with {w}");
        threadedShowWindow = w;
    }

    /// <summary>Lays a window over the current one, which stays current.</summary>
    public void ShowWindowOverlay(WindowID w)
    {
        ActivatedFromBack = false;
        if (IsShowPending(w) || Registered(w) is not { } window) return;
        overlay = window;
        PutInFront(window);
        window.Node.Active = true;
        window.OnActivated();
        window.OnOpened();
    }

    /// <summary>A lost connection has returned: the current window subscribes and asks again, and all that the player did stays.</summary>
    public void Refresh()
    {
        if (CurrentWindow is { } window) Activate(window);
    }

    /// <summary>Closes a window wherever it is on the way back.</summary>
    public void CloseWindow(WindowID id)
    {
        var index = currentWindows.FindIndex(window => window.ID == id);
        if (index < 0) return;
        if (index == currentWindows.Count - 1)
        {
            Back();
            return;
        }
        var closed = currentWindows[index];
        Close(closed);
        currentWindows.Remove(closed);
    }

    /// <summary>Goes back one window, unless somebody took over the back button.</summary>
    public void Back()
    {
        if (currentWindows.Count < 2) return;
        Window from = currentWindows[^1], to = currentWindows[^2];
        if (backButtonOverride != null)
        {
            backButtonOverride(from, to);
            return;
        }
        ActivatedFromBack = true;
        currentWindows.RemoveAt(currentWindows.Count - 1);
        Run(Change(from, to, true));
    }

    /// <summary>Hands the back button to somebody who has inner steps to go back.</summary>
    public void OverrideBackButton(WindowChangedEvent func) => backButtonOverride = func;

    public void RestoreBackButton() => backButtonOverride = null;

    /// <summary>Closes everything, because the connection has failed for good.</summary>
    public void HideAllWindows()
    {
        CloseDownTo(0);
        waits.Clear();
        HideMessages();
    }

    /// <summary>Posts an action for as long as there are windows. The only thing here that other threads may call.</summary>
    public void ThreadSafeCall(Action func) => App.Post(() =>
    {
        if (this.Exists()) func();
    });

    // After everything that may complete the window in this frame.
    void IMoves.Move()
    {
        if (Clock.RealNow - openedAt < LongestKept && CurrentWindow is { IsComplete: false }) App.Current.KeepPicture();
    }

    protected override void OnSingle() => subscriptions.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);

    protected override void OnFrame()
    {
        HoldsNotices = CurrentWindow is { HoldsNotices: true };
        ShowWaits();
        if (threadedShowWindow != WindowID.None && windows.ContainsKey(threadedShowWindow))
        {
            var window = threadedShowWindow;
            threadedShowWindow = WindowID.None;
            ShowWindow(window);
        }
    }

    private bool IsShowPending(WindowID w)
    {
        if (threadedShowWindow == WindowID.None) return false;
        Log.Warning($"Warning: ShowWindow({w}) skipped because threaded window pending {threadedShowWindow}");
        return true;
    }

    private Window? Registered(WindowID w)
    {
        if (!windows.TryGetValue(w, out var window)) Log.Error($"Unregistered window {w}");
        return window;
    }

    // One that closes may open another, as a question for chips leads back to its machine: that goes, too.
    private void CloseDownTo(int count)
    {
        while (currentWindows.Count > count)
        {
            var window = currentWindows[^1];
            try
            {
                Close(window);
            }
            catch (Exception error)
            {
                Log.Error($"Window {window.ID} failed clean up: {error.Message}");
            }
            currentWindows.Remove(window);
        }
    }

    private Steps Change(Window? from, Window to, bool back)
    {
        var opens = !ActivatedFromBack;
        if (back) IsGoingBack = true;
        upcomingWindow = to;
        Tell(OnBeforeWindowChange, from, to);
        if (from != null) Close(from);
        if (opens) Open(to, !back);
        else Activate(to);
        PutInFront(to);
        yield return Wait.Frame;
        Tell(OnAfterWindowChange, from, to);
        if (back) IsGoingBack = false;
        upcomingWindow = null;
    }

    // A listener that fails must not keep the window away.
    private static void Tell(WindowChangedEvent? listeners, Window? from, Window to)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener(from, to);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"in a listener to the change to {to.ID}");
            }
    }

    private static void PutInFront(Window window)
    {
        window.Rect.AnchoredPosition = Vector2.Zero;
        window.Node.Index = int.MaxValue;
    }

    /// <param name="isNew">It isn't one of those on the way back, which stand where they stood.</param>
    private void Open(Window w, bool isNew)
    {
        // Before the window is filled: it may begin elsewhere, as a conversation does with its newest line.
        if (isNew) ScrollToStart(w, static list => list is not RecyclingList);
        Activate(w);
        if (!w.Node.Active) return;
        if (isNew) ScrollToStart(w, static list => list is RecyclingList);
        Guard(w, w.OnOpened, "opening");
    }

    private static void ScrollToStart(Window w, Func<ScrollView, bool> which) => Guard(w, () =>
    {
        foreach (var list in w.Node.AllBelow<ScrollView>().Where(which).ToList())
        {
            // Its rows may be others by now.
            if (list is RecyclingList rows) rows.Reload();
            else list.Offset = default;
        }
    }, "scrolling");

    private void Activate(Window w)
    {
        Log.Plain($"...Window {w.ID} activated");
        openedAt = Clock.RealNow;
        w.Node.Active = true;
        Guard(w, w.OnActivated, "initializing");
        // A window that turns the player away has closed itself by now, and the header is another one's.
        if (!w.Node.Active) return;
        ShowBackground(!w.HasCustomBackground);
        UpdateHeader(w.GetHeaderSettings() ?? new WindowHeaderSettings());
    }

    private static void Close(Window w)
    {
        Deactivate(w);
        w.Node.Active = false;
    }

    private static void Deactivate(Window w) => Guard(w, w.OnDeactivated, "closing");

    // A window that fails must not keep the player from the others.
    private static void Guard(Window w, Action act, string what)
    {
        try
        {
            act();
        }
        catch (Exception error)
        {
            Log.Error($"Error while {what} window {w.ID}: {error}");
        }
    }
}
