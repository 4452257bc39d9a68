namespace client.ui.layout;

/// <summary>
/// A floating panel that is moved by dragging and resized by a handle at its lower right, so its pivot
/// belongs at the upper left. It fades in and out, and can remember its size and place between runs.
/// </summary>
public sealed class ResizablePanel : Component, IPointerPress
{
    public const string PREF_SIZE_W = "ts1srOWtRh", PREF_SIZE_H = "ITUmFSdzrH", PREF_POS_X = "G39hX4E5s0", PREF_POS_Y = "w2SLcIdkef";

    private Vector2 dragStart, posStart, sizeStart;
    private bool dragging, resizing;

    // Pixels for each unit of the panel.
    private float scale = 1;
    private Tween? animRoutine;

    /// <summary>The handle: a press on it resizes, a press anywhere else drags.</summary>
    public Node? resizeRect;

    public Vector2 minimumSize;

    /// <summary>Seconds of either fade.</summary>
    public float openAnimDuration = 0.9f;

    public bool saveToPreferences;
    public string preferencesPrefix = "";

    /// <summary>The panel has faded out. Its object is still there; hiding it is up to the owner.</summary>
    public event Action? Closed;

    /// <summary>The size that it began with.</summary>
    public Vector2 savedSize { get; private set; }

    /// <summary>The place that it began at.</summary>
    public Vector2 savedPosition { get; private set; }

    private Group group => Node.Get<Group>() ?? Node.Add(new Group());

    private bool IsFading => animRoutine is { IsRunning: true };

    /// <summary>Fades in, unless a fade is running.</summary>
    public void Open()
    {
        if (!IsFading) animRoutine = Fade(0, 1, null);
    }

    /// <summary>Saves and fades out, unless a fade is running.</summary>
    public void Close()
    {
        if (IsFading) return;
        Save();
        animRoutine = Fade(1, 0, () => Closed?.Invoke());
    }

    public void Save()
    {
        if (!saveToPreferences) return;
        Preferences.Set(preferencesPrefix + PREF_SIZE_W, Rect.SizeDelta.X);
        Preferences.Set(preferencesPrefix + PREF_SIZE_H, Rect.SizeDelta.Y);
        Preferences.Set(preferencesPrefix + PREF_POS_X, Rect.AnchoredPosition.X);
        Preferences.Set(preferencesPrefix + PREF_POS_Y, Rect.AnchoredPosition.Y);
    }

    public void OnPointerDown(PointerEvent eventData)
    {
        scale = Node.Above<Canvas>() is { PixelScale: > 0 } canvas ? canvas.PixelScale : Screen.PixelsPerUnit;
        resizing = resizeRect != null && resizeRect.Rect.Covers(eventData.Point);
        dragging = !resizing;
        sizeStart = Rect.SizeDelta;
        posStart = Rect.AnchoredPosition;
        dragStart = eventData.Point;
    }

    void IPointerPress.OnPointerPress(PointerEvent e) => OnPointerDown(e);

    protected override void OnCreated()
    {
        Rect.SizeDelta = savedSize = Stored(PREF_SIZE_W, PREF_SIZE_H) ?? Rect.SizeDelta;
        Rect.AnchoredPosition = savedPosition = Stored(PREF_POS_X, PREF_POS_Y) ?? Rect.AnchoredPosition;
    }

    protected override void OnFrame()
    {
        if (!dragging && !resizing) return;
        var delta = (Pointer.Position - dragStart) / scale;
        if (dragging) Rect.AnchoredPosition = posStart + delta;
        else Rect.SizeDelta = Vector2.Max(minimumSize, sizeStart + new Vector2(delta.X, -delta.Y));
        if (Pointer.Held()) return;
        dragging = resizing = false;
        Save();
    }

    protected override void OnDisabled()
    {
        dragging = resizing = false;
        animRoutine?.Stop();
    }

    private Vector2? Stored(string x, string y) => Preferences.Has(preferencesPrefix + x) && Preferences.Has(preferencesPrefix + y)
        ? new Vector2(Preferences.GetFloat(preferencesPrefix + x), Preferences.GetFloat(preferencesPrefix + y))
        : null;

    private Tween Fade(float from, float to, Action? then) =>
        Tween.Run(this, openAnimDuration, part => group.Alpha = float.Lerp(from, to, part), then: then);
}
