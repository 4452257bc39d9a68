namespace engine.widgets;

/// <summary>Something to choose in a <see cref="Dropdown"/>; derive from it to add what belongs to it.</summary>
public class Option(string text, Sprite? picture = null)
{
    public string Text { get; set; } = text;
    public Sprite? Picture { get; set; } = picture;

    public static implicit operator Option(string text) => new(text);
}
