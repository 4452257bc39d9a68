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

    /// <summary>Does something when Enter is pressed in the field.</summary>
    public static TextInput OnEnter(this TextInput input, Action act)
    {
        input.Ended.Bind(_ =>
        {
            if (Keys.WentDown(Key.Enter) || Keys.WentDown(Key.PadEnter)) act();
        });
        return input;
    }

    public static TextInput For(this TextInput input, TextKind kind)
    {
        input.Kind = kind;
        return input;
    }
}
