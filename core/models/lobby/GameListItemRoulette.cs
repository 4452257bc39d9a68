namespace core.models.lobby;

/// <summary>One roulette table of a lobby.</summary>
[Given]
public sealed class GameListItemRoulette : CoreObject, IGameListItem
{
    private static readonly string[] Described =
    [
        "iname", "ename", "partner", "prn_partner", "privacy_level", "plys_n", "max_plys_n", "sl_rn", "sl_ef", "invitation_needed", "ename_l",
        "seats", "empty", "full", "statlimit", "elite", "sl_rn_n", "sl_ef_n", "mgr",
    ];

    public string? ename;
    public string? partner;
    public string? prn_partner;
    public string? privacy_level;
    public int plys_n;
    public int max_plys_n;
    public string? sl_rn;
    public string? sl_ef;
    public bool invitation_needed;
    public string? ename_l;
    public string? seats;
    public bool empty;
    public bool full;
    public bool statlimit;
    public bool elite;
    public double sl_rn_n;
    public int sl_ef_n;
    public string? mgr;

    public string? iname { get; set; }

    public void setData(IReadOnlyList<object?> values, IReadOnlyList<string> keys,
        IReadOnlyDictionary<string, int> keys_h, IReadOnlyDictionary<string, string>? locales)
    {
        foreach (var key in keys) Read(key, RowText.At(values, keys_h[key]));
        seats = Values.Text(plys_n) + "/" + Values.Text(max_plys_n);
        empty = plys_n == 0;
        full = plys_n == max_plys_n;
        statlimit = sl_rn_n != -1 || sl_ef_n != -1;
        elite = sl_rn_n != -1 && sl_ef_n != -1;
        mgr = GameCore.ManagerOf(iname ?? "");
        setEnameL(locales);
    }

    public void setDataObj(Record values, IReadOnlyList<string> keys, IReadOnlyDictionary<string, int> keys_h,
        IReadOnlyDictionary<string, string>? locales) =>
        setData(RowText.InColumns(values, keys), keys, keys_h, locales);

    public void setEnameL(IReadOnlyDictionary<string, string>? locales)
    {
        var described = elite && ename != null && GameListItemHoldem.re_ename.IsMatch(ename);
        ename_l = (described ? ename + " " + locales?.GetValueOrDefault("ELITE") : ename ?? "").Trim();
    }

    public void setInfoData(Record data)
    {
    }

    public override string ToString() => RowText.Describe(this, Described);

    private void Read(string key, string? text)
    {
        switch (key)
        {
            case "invitation_needed": invitation_needed = text == "1"; break;
            case "sl_ef": (sl_ef, sl_ef_n) = RowText.Efficiency(text); break;
            case "sl_rn": (sl_rn, sl_rn_n) = RowText.Rounds(text); break;
            case "plys_n": plys_n = Values.Integer(text) ?? 0; break;
            case "max_plys_n": max_plys_n = Values.Integer(text) ?? 0; break;
            case "iname": iname = text; break;
            case "ename": ename = text; break;
            case "partner": partner = text; break;
            case "prn_partner": prn_partner = text; break;
            case "privacy_level": privacy_level = text; break;
        }
    }
}
