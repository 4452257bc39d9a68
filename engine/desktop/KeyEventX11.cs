namespace engine.desktop;

/// <summary>An event of the keyboard as the X library has it; others share the first five values.</summary>
internal readonly record struct KeyEventX11(
    int Type, nint Serial, int IsSent, nint Server, nint Window, nint Root, nint Inner, nint Time,
    int X, int Y, int RootX, int RootY, uint Held, uint Key)
{
    public const int KeyPress = 2, KeyRelease = 3, FocusIn = 9, FocusOut = 10;

    public bool IsKey => Type is KeyPress or KeyRelease;
    public bool IsFocus => Type is FocusIn or FocusOut;
}
