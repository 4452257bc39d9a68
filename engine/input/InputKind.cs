namespace engine.input;

public enum InputKind
{
    Move, Press, Release, Wheel,
    KeyDown, KeyRepeat, KeyUp, Letter,
    TouchDown, TouchMove, TouchUp,
    Focus, Blur, Minimise, Restore, Close
}
