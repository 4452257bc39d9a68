namespace client.ui.kit;

/// <summary>Chained words for texts, and for fields that are typed into.</summary>
public static class Typing
{
    /// <summary>Sets the lines a little further apart, for texts of several lines.</summary>
    public static Label Airy(this Label label)
    {
        label.LineSpacing = 1.12f;
        return label;
    }

    /// <summary>A click on the words is one on the switch beside them.</summary>
    public static Label Switching(this Label words, Toggle toggle)
    {
        words.TakesClicks = true;
        words.Node.Add(new PointerTriggers()).Add(PointerKind.Click, toggle.OnPointerClick);
        return words;
    }

    /// <summary>Does something when Enter is pressed in the field.</summary>
    public static TextInput OnEnter(this TextInput input, Action act)
    {
        input.Ended.Add(_ =>
        {
            if (input.IsEntered) act();
        });
        return input;
    }

    /// <summary>Dims a button that sends a field's text for as long as there is none.</summary>
    public static void NeedsTextIn(this Button button, TextInput input)
    {
        button.Interactable = false;
        input.Changed.Add(text => button.Interactable = text.Trim() != "");
    }

    public static TextInput For(this TextInput input, TextKind kind)
    {
        input.Kind = kind;
        return input;
    }
}
