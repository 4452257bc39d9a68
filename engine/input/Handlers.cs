namespace engine.input;

// What a component may want to hear of. Each event goes to the nearest object upwards that handles its kind.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerLeave
{
    void OnPointerLeave(PointerEvent e);
}

public interface IPointerPress
{
    void OnPointerPress(PointerEvent e);
}

/// <summary>Hears of the release of a press that began on it, wherever the pointer is then.</summary>
public interface IPointerRelease
{
    void OnPointerRelease(PointerEvent e);
}

/// <summary>Pressed and released on it, without a drag in between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

public interface IDrag
{
    void OnDragStart(PointerEvent e) { }
    void OnDrag(PointerEvent e);
    void OnDragEnd(PointerEvent e) { }
}

public interface IWheel
{
    /// <summary><see cref="PointerEvent.Moved"/> tells how far the wheel turned.</summary>
    void OnWheel(PointerEvent e);
}

/// <summary>
/// Does something else from time to time, or from place to place, though it stays the same object. A click
/// that comes just after such a change was meant for what was there before.
/// </summary>
public interface IMeaning
{
    /// <summary>What a click on this pixel would be about: a caption, a name, a thing.</summary>
    object? MeaningAt(Vector2 pixel);

    /// <summary>Since when it has been in sight, where this is known.</summary>
    double Since => double.NegativeInfinity;
}

/// <summary>Can have the focus: by a press on it, with Tab, or by code.</summary>
public interface ISelect
{
    void OnSelect();
    void OnDeselect();

    /// <summary>Whether Tab stops here.</summary>
    bool TakesFocus => true;
}

/// <summary>Hears the keyboard while it has the focus.</summary>
public interface IKeys
{
    void OnKey(Key key);
    void OnLetter(System.Text.Rune letter);
}
