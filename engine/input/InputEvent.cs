using System.Text;

namespace engine.input;

/// <summary>Something the player or the window did. Points are pixels from the lower left.</summary>
/// <param name="Time">When a button was pressed, in unscaled seconds; without it, the frame's time counts.</param>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Point = default, int Number = 0, Key Key = default, Rune Letter = default, double? Time = null);
