namespace client.shell.brand;

/// <summary>
/// The issue tracker that takes the brand's bug reports. Without an address the game offers no way to it.
/// </summary>
public sealed class TrackerSettings
{
    /// <summary>Where players' reports go: an "https" address that ends in "/".</summary>
    public string BaseURL = "";

    /// <summary>The account under which players' reports are filed.</summary>
    public string Username = "", Password = "";

    public string ProjectKey = "TARVOK";

    /// <summary>
    /// The only key that players' reports are sent to: the tracker's public RSA key
    /// (PKCS #1, DER) in upper-case hexadecimal.
    /// </summary>
    public string certString = "";

    /// <summary>Where testers' reports go; each tester has an account there.</summary>
    public string TesterURL = "";

    public string TesterProjectKey = "plinth";

    /// <summary>The tracker's command that hands a tester's report to a developer.</summary>
    public string AssigneeCommand = "";

    /// <summary>Where the reports stay when the house in this process is the tracker; null for any other.</summary>
    public string? HouseFolder { get; private set; }

    /// <summary>Sends both kinds of report to the house in this process.</summary>
    public void LeadToHouse(string address, string username, string password, string publicKey, string folder)
    {
        BaseURL = TesterURL = address;
        Username = username;
        Password = password;
        certString = publicKey;
        AssigneeCommand = "for " + username;
        HouseFolder = folder;
    }
}
