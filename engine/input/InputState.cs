namespace engine.input;

/// <summary>Takes the events of a frame in their order: keeps what is held, and tells the objects.</summary>
internal sealed class InputState
{
    private readonly HashSet<Key> held = [], down = [];
    private readonly List<Touch> touches = [];

    public PointerState Pointer { get; } = new();
    public IReadOnlyList<Touch> Touches => touches;

    public bool Held(Key key) => held.Contains(key);
    public bool WentDown(Key key) => down.Contains(key);

    public void Take(InputQueue input)
    {
        Forget();
        Pointer.Begin();
        Focus.Resume();
        var due = FrameShare.Of(input);
        for (var i = 0; i < due; i++)
            try
            {
                Take(input[i]);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"while taking {input[i].Kind}");
            }
        input.Drop(due);
        Pointer.Follow();
    }

    /// <summary>Everybody whom the player meant has heard it: what comes later in the frame has nothing to do with it.</summary>
    public void Forget()
    {
        down.Clear();
        Pointer.Forget();
    }

    private void Take(InputEvent e)
    {
        if (e.Kind < InputKind.Focus) App.Current.TouchedAt = Clock.RealNow;
        switch (e.Kind)
        {
            case InputKind.Move: Pointer.Move(e.Point); break;
            case InputKind.Press: Pointer.Down(e.Number, e.Time ?? Clock.RealNow); break;
            case InputKind.Release: Pointer.Up(e.Number); break;
            case InputKind.Wheel: Pointer.Turn(e.Point); break;
            case InputKind.KeyDown when held.Add(e.Key):
                down.Add(e.Key);
                Press(e.Key);
                break;
            case InputKind.KeyRepeat: Press(e.Key); break;
            case InputKind.KeyUp: held.Remove(e.Key); break;
            case InputKind.Letter: Focused()?.OnLetter(e.Letter); break;
            case InputKind.TouchDown or InputKind.TouchMove or InputKind.TouchUp: Touch(e); break;
            // Keys that are let go elsewhere would stay down for ever.
            case InputKind.Blur: held.Clear(); break;
            case InputKind.Minimise: App.Current.Pause(true); break;
            case InputKind.Restore: App.Current.Pause(false); break;
            case InputKind.Close: App.Current.Quit(); break;
        }
    }

    private static IKeys? Focused() => Focus.Current?.Get<IKeys>();

    private void Press(Key key)
    {
        App.Current.Part<FocusState>().Finished = null;
        Focused()?.OnKey(key);
        if (key == Key.Tab) Focus.Step(Held(Key.LeftShift) || Held(Key.RightShift));
    }

    private void Touch(InputEvent e)
    {
        touches.RemoveAll(touch => touch.Finger == e.Number);
        if (e.Kind != InputKind.TouchUp) touches.Add(new Touch(e.Number, e.Point));
    }
}
