using SkiaSharp;

namespace engine.store;

/// <summary>
/// Everything that comes from files, found by name: pictures ("icons/menu"), sounds, texts, and what code
/// registers under a name. Later folders win over earlier ones, so a brand can replace what it likes.
/// </summary>
public static class Assets
{
    private static readonly string[] soundEndings = [".ogg", ".wav"];
    private static readonly string[] pictureFolders = ["", "slices/"];

    // How much lighter and how faint a widget is in each state, when a brand has drawn it only at rest.
    private static readonly (string State, float Light, float Alpha)[] shades =
        [("-hover", 1.12f, 1), ("-pressed", 0.85f, 1), ("-disabled", 0.6f, 0.6f)];

    private static readonly List<string> folders = [];
    private static readonly Dictionary<string, Sprite?> pictures = [];
    private static readonly Dictionary<string, string> damages = [];
    private static readonly HashSet<string> told = [];
    private static readonly Dictionary<string, Sound?> sounds = [];
    private static readonly Dictionary<string, Sprite> drawings = [];
    private static readonly Dictionary<string, string> texts = [];

    static Assets() => Reset();

    /// <summary>Where files are looked for, the last one first.</summary>
    public static IReadOnlyList<string> Folders => folders;

    /// <summary>Shown for a picture that is missing: a pink frame.</summary>
    internal static Sprite Missing { get; } = new("missing", 32, 32, static canvas =>
    {
        using var pink = new SKPaint { Color = new SKColor(0xFF, 0x4F, 0xC3), Style = SKPaintStyle.Stroke, StrokeWidth = 3, IsAntialias = true };
        canvas.DrawRect(1.5f, 1.5f, 29, 29, pink);
        canvas.DrawLine(1.5f, 1.5f, 30.5f, 30.5f, pink);
    });

    public static void AddFolder(string path)
    {
        folders.Add(Path.GetFullPath(path));
        pictures.Clear();
        damages.Clear();
        told.Clear();
        sounds.Clear();
        Font.Reset();
    }

    /// <summary>
    /// The file of a name with one of these endings; none when there is none. Names
    /// never lead out of the folders.
    /// </summary>
    public static string? File(string name, params ReadOnlySpan<string> endings)
    {
        for (var i = folders.Count - 1; i >= 0; i--)
        {
            var start = Path.GetFullPath(Path.Combine(folders[i], name));
            if (!start.StartsWith(folders[i] + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                continue;
            if (endings.Length == 0 && System.IO.File.Exists(start)) return start;
            foreach (var ending in endings)
                if (System.IO.File.Exists(start + ending)) return start + ending;
        }
        return null;
    }

    /// <summary>A text that code gave, or a text file, with its ending.</summary>
    public static string? Text(string name) =>
        texts.TryGetValue(name, out var text) ? text : File(name) is { } path ? System.IO.File.ReadAllText(path) : null;

    /// <summary>A picture; none when there is none. A damaged one is an error in the log, and none.</summary>
    public static Sprite? Picture(string name)
    {
        var picture = Find(name);
        if (damages.ContainsKey(name)) TellMissing(name, "");
        return picture;
    }

    /// <summary>The same without a word in the log.</summary>
    internal static Sprite? Find(string name)
    {
        if (drawings.TryGetValue(name, out var drawing)) return drawing;
        if (!pictures.TryGetValue(name, out var picture)) pictures[name] = picture = Read(name);
        return picture;
    }

    /// <summary>Writes into the log why a picture can't be shown, once for each name.</summary>
    internal static void TellMissing(string name, string where)
    {
        if (!told.Add(name)) return;
        Log.Error(damages.TryGetValue(name, out var damage)
            ? $"The picture '{name}'{where} can't be read: {damage}"
            : $"There is no picture '{name}'{where}.");
    }

    /// <summary>A sound; none when there is none.</summary>
    public static Sound? Sound(string name)
    {
        if (sounds.TryGetValue(name, out var sound)) return sound;
        return sounds[name] = File(name, soundEndings) is { } path ? ReadSound(path) : null;
    }

    /// <summary>Registers a picture that code draws, on a canvas of this size in units.</summary>
    public static Sprite Draw(string name, float width, float height, Action<SKCanvas> draw) =>
        drawings[name] = new Sprite(name, width, height, draw);

    /// <summary>Registers a picture that code writes as SVG.</summary>
    public static Sprite Draw(string name, string svg) => drawings[name] = SpriteFiles.Vector(name, svg);

    /// <summary>Registers a text that no file holds.</summary>
    public static void AddText(string name, string text) => texts[name] = text;

    /// <summary>
    /// Frees at once every picture and sound whose name begins so. One that is asked for again is read again.
    /// </summary>
    public static void Drop(string start)
    {
        foreach (var picture in Take(pictures, start).Concat(Take(drawings, start))) picture?.Free();
        foreach (var sound in Take(sounds, start))
            if (sound != null) Mixer.Main.Device.Free(sound);
    }

    /// <summary>
    /// Back to the folder that stands beside the program; what was read from there alone still holds.
    /// </summary>
    internal static void Reset()
    {
        drawings.Clear();
        texts.Clear();
        told.Clear();
        if (folders.Count == 1) return;
        folders.Clear();
        AddFolder(Path.Combine(AppContext.BaseDirectory, "art"));
    }

    private static List<T> Take<T>(Dictionary<string, T> from, string start)
    {
        var taken = from.Where(entry => entry.Key.StartsWith(start, StringComparison.Ordinal)).ToList();
        foreach (var entry in taken) from.Remove(entry.Key);
        return taken.ConvertAll(entry => entry.Value);
    }

    private static Sprite? Read(string name)
    {
        if (Shaded(name) is { } shaded) return shaded;
        foreach (var folder in pictureFolders)
            if (File(folder + name, SpriteFiles.Endings) is { } path)
                try
                {
                    return SpriteFiles.Read(name, path);
                }
                catch (Exception error)
                {
                    damages[name] = $"{error.Message} ({path})";
                }
        return null;
    }

    private static Sprite? Shaded(string name)
    {
        var (state, light, alpha) = Array.Find(shades, shade => name.EndsWith(shade.State, StringComparison.Ordinal));
        if (state == null) return null;
        var rest = name[..^state.Length] + "-rest";
        return FolderOf(rest) > FolderOf(name) && Find(rest) is { } picture ? SpriteFiles.Shade(name, picture, light, alpha) : null;
    }

    // Which of the folders brings a widget's picture; -1 for none.
    private static int FolderOf(string name) => File("slices/" + name, SpriteFiles.Endings) is { } path
        ? folders.FindLastIndex(folder => path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
        : -1;

    private static Sound? ReadSound(string path)
    {
        try
        {
            return engine.sound.Sound.Load(path);
        }
        catch (Exception error)
        {
            Log.Error($"The sound '{path}' can't be read: {error.Message}");
            return null;
        }
    }
}
