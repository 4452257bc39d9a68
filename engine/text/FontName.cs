namespace engine.text;

/// <summary>The letters of the game, named after their use.</summary>
public enum FontName
{
    /// <summary>Everything that is read.</summary>
    Text,

    /// <summary>Headings and names on tiles; narrow.</summary>
    Title,

    /// <summary>Chips and other figures that stand out; narrow and strong.</summary>
    Amount,
}
