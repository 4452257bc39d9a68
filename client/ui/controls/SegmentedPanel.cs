namespace client.ui.controls;

/// <summary>
/// Parts one below the other, each with a header that folds it. The open ones share
/// the height that the folded ones leave.
/// </summary>
public sealed class SegmentedPanel : Component
{
    private bool[] isSubpanelOpen = [], isSubpanelVisible = [];
    private Routine? animationRoutine;

    public Panel[] panels = [];

    /// <summary>Height of a folded part.</summary>
    public float minPanelHeight = 60;

    /// <summary>In seconds.</summary>
    public float animationDuration = 0.5f;

    /// <summary>Pictures of the arrows.</summary>
    public string openArrow = "icons/up", closedArrow = "icons/down";

    /// <summary>Told the number of a part before its height changes.</summary>
    public event Action<int>? OnPanelWillOpen, OnPanelWillClose;

    public void TogglePanel(int idx)
    {
        Check(idx);
        if (animationRoutine is { IsRunning: true }) return;
        isSubpanelOpen[idx] = !isSubpanelOpen[idx];
        Tell(idx, isSubpanelOpen[idx]);
        Animate();
    }

    [Given]
    public void OpenPanel(int idx)
    {
        Check(idx);
        if (animationRoutine is { IsRunning: true } || isSubpanelOpen[idx]) return;
        isSubpanelOpen[idx] = true;
        Tell(idx, true);
        Animate();
    }

    /// <summary>Shows or hides a part as a whole; this also interrupts a motion.</summary>
    public void SetPanelVisibility(int idx, bool visible)
    {
        Check(idx);
        if (isSubpanelVisible[idx] == visible) return;
        isSubpanelVisible[idx] = visible;
        Tell(idx, visible);
        Animate();
    }

    protected override void OnCreated()
    {
        Prepare();
        for (var i = 0; i < panels.Length; i++)
        {
            var idx = i;
            panels[i].HeaderButton.Clicked.Add(() => TogglePanel(idx));
        }
    }

    protected override void OnEnabled() => Animate();

    private void Check(int idx)
    {
        if (idx < 0 || idx >= panels.Length) throw new ArgumentException("idx");
        Prepare();
    }

    // Parts may be folded or hidden before the panel was ever seen.
    private void Prepare()
    {
        if (isSubpanelOpen.Length == panels.Length) return;
        isSubpanelOpen = [.. panels.Select(_ => true)];
        isSubpanelVisible = [.. panels.Select(_ => true)];
    }

    private void Tell(int idx, bool opens) => (opens ? OnPanelWillOpen : OnPanelWillClose)?.Invoke(idx);

    private void Animate()
    {
        Stop(animationRoutine);
        if (IsLive) animationRoutine = Run(ChangeHeights());
    }

    private Steps ChangeHeights()
    {
        yield return Wait.Frame;
        var from = new float[panels.Length];
        var to = new float[panels.Length];
        var open = 0;
        var rest = Rect.Height;
        for (var i = 0; i < panels.Length; i++)
        {
            from[i] = panels[i].Part.Rect.Height;
            if (panels[i].ArrowImage is { } arrow)
                arrow.SpriteName = isSubpanelOpen[i] ? openArrow : closedArrow;
            if (!isSubpanelVisible[i]) continue;
            if (isSubpanelOpen[i]) open++;
            else rest -= to[i] = minPanelHeight;
        }
        for (var i = 0; i < panels.Length; i++)
            if (isSubpanelVisible[i] && isSubpanelOpen[i]) to[i] = rest / open;

        var start = Clock.Now;
        for (var t = 0f; t < 1; t = (float)(Clock.Now - start) / animationDuration)
        {
            for (var i = 0; i < panels.Length; i++) SetHeight(i, Ease.SmoothStep(from[i], to[i], t));
            yield return Wait.Frame;
        }
        for (var i = 0; i < panels.Length; i++) SetHeight(i, to[i]);
    }

    private void SetHeight(int i, float height)
    {
        var rect = panels[i].Part.Rect;
        rect.SizeDelta = new Vector2(panels[0].Part.Rect.SizeDelta.X, height);
        var element = LayoutElement.Of(panels[i].Part);
        element.Height = element.MinHeight = height;
    }

    /// <summary>A part, the button that folds it, and that button's arrow.</summary>
    public sealed record Panel(Button HeaderButton, Node Part, Image? ArrowImage = null);
}
