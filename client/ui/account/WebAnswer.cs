namespace client.ui.account;

/// <summary>What the account windows read from the web service.</summary>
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
    public static bool Offers(string provider) =>
        AssetManager.instance?.GlobalConfig?.Nested("providers")?.Has(provider) == true;
}
