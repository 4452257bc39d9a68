using core.tours;

namespace client.shell;

// Finding things in a scene, colours, and doing something later.
public static partial class ExtensionMethods
{
    /// <summary>A condition that somebody waits for.</summary>
    public delegate bool WaitForDelegate();

    /// <summary>The first object of that name, this one included, as one reads the tree from the top.</summary>
    public static Node? FindChildRecursive(this Node tr, string name)
    {
        if (tr.Name == name) return tr;
        foreach (var child in tr.Children)
            if (child.FindChildRecursive(name) is { } found) return found;
        return null;
    }

    /// <summary>The names from the root down, joined by "/".</summary>
    [Given]
    public static string FullPath(this Node tr) =>
        tr.Parent is { } parent ? parent.FullPath() + "/" + tr.Name : tr.Name;

    /// <summary>The opaque colour of six hexadecimal digits; white when they can't be read.</summary>
    [Given] public static Color FromHex(this Color col, string hex) => FromHex(hex);

    /// <inheritdoc cref="FromHex(Color, string)"/>
    public static Color FromHex(string hex) =>
        hex.Length >= 6 && hex[0] != '#' && Color.TryHex(hex.AsSpan(0, 6), out var colour) ? colour : Color.White;

    /// <summary>The colour of a kind of tournament.</summary>
    public static Color ToPlinthColor(this HoldemTourColor colour) => colour switch
    {
        HoldemTourColor.BLUE => FromHex("1F5488FF"),
        HoldemTourColor.GREEN => FromHex("3B8820FF"),
        HoldemTourColor.GREY => FromHex("8C8C8CFF"),
        HoldemTourColor.RED => new Color(1, 0, 0),
        HoldemTourColor.YELLOW => new Color(1, 235 / 255f, 4 / 255f),
        _ => Color.White,
    };

    /// <summary>A picture of a whole texture.</summary>
    public static Sprite ToSprite(this Texture tex) => new(tex);

    /// <summary>
    /// Runs the action as soon as the condition holds: at once, or in a later frame.
    /// A hidden window may wait, too.
    /// </summary>
    public static Routine WaitFor(this Component behaviour, WaitForDelegate? condition, Action? action)
    {
        return Runner(behaviour).Run(Steps());

        Steps Steps()
        {
            while (condition?.Invoke() == false) yield return Wait.Frame;
            action?.Invoke();
        }
    }

    /// <summary>Runs the action after a wait; without one in the next frame.</summary>
    public static Routine CallAfter(this Component behaviour, Wait? first, Action? second)
    {
        return Runner(behaviour).Run(Steps());

        Steps Steps()
        {
            yield return first ?? Wait.Frame;
            second?.Invoke();
        }
    }

    // What is hidden can't run anything, and would lose it when it is hidden later.
    private static Component Runner(Component behaviour) =>
        behaviour.Node.ActiveInScene ? behaviour : Persistent.firstPersistent as Component ?? behaviour;
}
