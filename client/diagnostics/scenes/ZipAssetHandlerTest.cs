namespace client.diagnostics.scenes;

/// <summary>
/// Shows and changes the two names by which the game decides whether it needs a new archive of texts.
/// </summary>
public sealed class ZipAssetHandlerTest : Component
{
    private const string NameLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    public ClientData client = null!;
    public CurrentClientData current = null!;
    public Label zipNameText = null!, infoText = null!;

    /// <summary>What the two names are set back to at the end.</summary>
    public string pref = "", builtin = "";

    private static string Stored => Preferences.GetText(ZipAssetHandler.PREF_LASTZIP);

    public static void Open()
    {
        var build = Scenes.All<ClientConfig>().First().CurrentClientData;
        var test = new ZipAssetHandlerTest { client = build.Client, current = build, pref = Stored, builtin = build.ZIPName };
        test.Holding(Column(18, test.zipNameText = Kit.Strong("", 22), test.infoText = Kit.Line("", 18).Airy()).Align(Edge.Centre));
        test.UpdateInfoText();
        SceneSheet.Show("Archive names", test,
            ("Show the names", test.UpdateInfoText), ("Ask the service", test.GetCurrentName),
            ("New stored name", test.SetPref), ("New built-in name", test.SetBuiltin));
    }

    public void UpdateInfoText() =>
        infoText.Text = $"PREF: {OrNone(Stored)}\nBUILTIN: {OrNone(current.ZIPName)}";

    public void GetCurrentName()
    {
        var found = ZipAssetHandler.GetLatestAvailableZIPName(client, out var name, out var message);
        zipNameText.Text = found ? name : message;
        zipNameText.Color = found ? Color.White : Look.Bad;
    }

    public void SetPref()
    {
        Preferences.Set(ZipAssetHandler.PREF_LASTZIP, RandomName());
        UpdateInfoText();
    }

    public void SetBuiltin()
    {
        current.ZIPName = RandomName();
        UpdateInfoText();
    }

    // A warning to whoever leaves it in a scene of the game; its buttons work all the same.
    protected override void OnCreated() => throw new InvalidOperationException("This test is editor-only");

    protected override void OnDestroyed()
    {
        Log.Error("RESETTING SETTINGS");
        if (pref != "") Preferences.Set(ZipAssetHandler.PREF_LASTZIP, pref);
        current.ZIPName = builtin;
    }

    private static string OrNone(string name) => name == "" ? "none" : name;

    private static string RandomName() => SceneSheet.RandomText(NameLetters, 8) + ".zip.tmp";
}
