namespace client.shell.brand;

/// <summary>The build record: which brand this build serves, and what the build itself is called.</summary>
public sealed class CurrentClientData
{
    public ClientData Client = new();
    public int BuildNumber;
    public string VersionString = "";
    public string GitRev = "";

    /// <summary>Name of the localization archive built into the game.</summary>
    public string ZIPName = "";

    public static implicit operator ClientData(CurrentClientData build) => build.Client;
}
