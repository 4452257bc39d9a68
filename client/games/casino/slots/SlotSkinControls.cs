using core.state.catalogue;

namespace client.games.casino.slots;

/// <summary>
/// The drawings, colours and sounds of one skin: read from its folder with the
/// first hold, and freed with the last release.
/// </summary>
public sealed class SlotSkinControls(SlotSkin skin)
{
    private readonly string folder = skin.Id.ToLowerInvariant().Replace('_', '-');

    public SlotSkin Skin => skin;

    public int refCount { get; private set; }

    /// <summary>In the order of <see cref="SlotPays.Symbols"/>; empty while nobody holds the skin.</summary>
    public IReadOnlyList<Sprite> Symbols { get; private set; } = [];

    public SlotPalette Palette { get; private set; }

    public Sprite? Background { get; private set; }

    public Sprite? MultitableBackground => Background;

    /// <summary>The frame with the empty reels in it.</summary>
    public Sprite? Cabinet { get; private set; }

    public Sound? AmbientSound => Mixer.Main.Find(Sounds + "ambient");

    public Sound? WinSound(double won, double stake) => Mixer.Main.Find(WinFigure.Of(won, stake, Sounds + "win"));

    private string Pictures => $"slots/{folder}/";

    private string Sounds => $"sounds/slots/{folder}-";

    /// <summary>The picture of a code on the server's grid; none for a code that no skin has.</summary>
    public Sprite? GetSymbol(string code) =>
        code is [var first, ..] && SlotPays.Symbols.IndexOf(first) is >= 0 and var at ? Symbols[at] : null;

    /// <summary>Takes one hold on the skin.</summary>
    public SlotSkinControls GetControls()
    {
        if (refCount == 0) Load();
        refCount++;
        return this;
    }

    /// <summary>Gives one hold back.</summary>
    public void ReleaseControl()
    {
        Log.Plain($"Relasing slot skin {skin.Id}; ref count {refCount}");
        if (refCount == 0 || --refCount > 0) return;
        Symbols = [];
        Background = Cabinet = null;
        Assets.Drop(Pictures);
        Assets.Drop(Sounds);
    }

    private void Load()
    {
        Palette = SlotPalette.Parse(Assets.Text(Pictures + "skin.json") ?? throw Missing("skin.json"));
        Symbols = [.. SlotPays.Symbols.Select(code => Drawing(code.ToString()))];
        Background = Drawing("background");
        Cabinet = SlotCabinet.Draw(Pictures + "cabinet", Palette);
    }

    private Sprite Drawing(string name) => Assets.Picture(Pictures + name) ?? throw Missing(name);

    private FileNotFoundException Missing(string name) => new($"The skin {skin.Id} has no \"{name}\"");
}
