namespace core.state.catalogue;

/// <summary>Descriptions of the games' assets, found by path, or by manager and name.</summary>
public static class GameAsset
{
    public const string TYPE_NONE = "NONE";
    public const string TYPE_IMAGE = "IMAGE";
    public const string TYPE_SOUND = "SOUND";
    public const string TYPE_BACKGROUND = "BACKGROUND";
    public const string TYPE_SLOT_SYMBOL = "SLOT_SYMBOL";

    public static List<AssetMeta> meta_arr = [];
    public static Dictionary<string, AssetMeta> meta_path_h = [];
    public static Dictionary<string, AssetMeta> meta_name_h = [];

    [Given] public static int count => meta_arr.Count;

    [Given]
    public static void addMeta(string manager, Record meta)
    {
        var name = meta.Text("name", "");
        AssetType type = meta.Text("type") switch
        {
            TYPE_BACKGROUND => new AssetType.Background(name, meta.Text("group", "")),
            TYPE_IMAGE => new AssetType.Image(name, meta.Integer("xpos", 0), meta.Integer("ypos", 0)),
            TYPE_SLOT_SYMBOL => new AssetType.SlotSymbol(meta.Text("symbol", "")),
            TYPE_SOUND => new AssetType.Sound(name),
            _ => new AssetType.None(),
        };
        var asset = new AssetMeta(meta.Text("path", ""), type);
        meta_arr.Add(asset);
        if (meta.Has("name")) meta_name_h[manager + name] = asset;
        meta_path_h[asset.path] = asset;
    }

    [Given]
    public static AssetMeta getMetaByPath(string path) =>
        meta_path_h.GetValueOrDefault(path) ?? throw new KeyNotFoundException("Asset meta not found: " + path);

    [Given]
    public static AssetMeta getMetaByName(string manager, string name) =>
        meta_name_h.GetValueOrDefault(manager + name) ?? throw new KeyNotFoundException($"Asset meta by name not found: {manager} {name}");

    internal static void resetAll()
    {
        meta_arr = [];
        meta_path_h = [];
        meta_name_h = [];
    }
}
