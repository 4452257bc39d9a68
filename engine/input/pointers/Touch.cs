namespace engine.input.pointers;

/// <summary>A finger on the screen, in pixels from the lower left.</summary>
public readonly record struct Touch(int Finger, Vector2 Point);
