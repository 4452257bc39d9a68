using core.models;

namespace client.games.casino;

/// <summary>The parts that every machine has around its reels or cards.</summary>
internal static class MachineKit
{
    private const float StripHeight = 112;

    /// <summary>The machine's name as the lobby has it.</summary>
    public static string NameOf(GameCore machine) =>
        Localized.GetIfExists("gamemanagers", machine.manager.ToUpperInvariant(), machine.name ?? "");

    public static Label Title() => Kit.Title("", 58).In("#FFF3D0").At(Edge.Top, 0, 22).Named("Title");

    /// <summary>The strip along the lower edge, with the controls spread evenly over it.</summary>
    public static Node Strip(params Node[] controls)
    {
        var spread = controls.SelectMany(control => (Node[])[Space(), control]).Skip(1);
        var strip = Picture("machine-panel", Row(0, [.. spread]).Stretch(20, 16, 20, 14)).Stretch().Named("Strip");
        strip.Rect.SetInset(Edge.Bottom, 0, StripHeight);
        return strip;
    }
}
