namespace core.models.casino;

/// <summary>The layout and the wheel: single zero, or double zero.</summary>
public enum RouletteVariant
{
    EU,
    US,
}
