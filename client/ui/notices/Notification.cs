namespace client.ui.notices;

/// <summary>A short notice that needs no answer.</summary>
public class Notification
{
    public Wording Words;

    /// <summary>In the language of the moment.</summary>
    public string Text => Words.Text;

    /// <summary>The picture beside it.</summary>
    public Sprite? Icon1;

    /// <summary>What a click on it does.</summary>
    public Action? OnClick;

    /// <summary>A newer notice with the same key replaces the text of this one while it is on the screen.</summary>
    public string? StackKey;
}
