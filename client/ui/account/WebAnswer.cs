namespace client.ui.account;

/// <summary>What windows read from the web service.</summary>
internal static class WebAnswer
{
    /// <summary>The answer as a record; none when it can't be read, which counts as a refusal.</summary>
    public static Record? Read(HttpRequest request)
    {
        try
        {
            return Record.Parse(request.Text);
        }
        catch (FormatException error)
        {
            Log.Error("The web service's answer can't be read: " + error.Message);
            return null;
        }
    }

    /// <summary>Whether the service offers a way to log in.</summary>
    public static bool Offers(string provider) => Settings?.Nested("providers")?.Has(provider) == true;

    /// <summary>Whether the casino can write to its players. Only one that says so can't.</summary>
    public static bool SendsEmail => Settings?.Text("sends_email") != "false";

    /// <summary>Whether prizes are really sent. Only a casino that says so sends none.</summary>
    public static bool ShipsPrizes => Settings?.Text("ships_prizes") != "false";

    /// <summary>Nobody had an account at the start: the first login opens one.</summary>
    public static bool OpensFirstAccount => Settings?.Text("opens_first_account") == "true";

    private static Record? Settings => AssetManager.instance?.GlobalConfig;
}
