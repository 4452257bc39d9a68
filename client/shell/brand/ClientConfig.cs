namespace client.shell.brand;

/// <summary>Publishes the brand and build in use to everybody; it sits in the boot scene and comes first.</summary>
public sealed class ClientConfig : Component
{
    public CurrentClientData CurrentClientData = new();

    public static ClientData? clientData;
    public static int buildNumber;
    public static string gitRev = "EDITOR";
    public static string zipName = "";

    /// <summary>Backgrounds of the games by manager name, from the web service.</summary>
    public static core.runtime.Record? GameBackgroundURLs;

    public static ClientData Current => clientData ?? throw new InvalidOperationException("No brand is in use yet");
    public static int BuildNumber => buildNumber;
    public static string GitRevision => gitRev;
    public static string BuiltInZIPName => zipName;

    /// <summary>What this game is called among the others on the machine: the settings' names begin with it.</summary>
    public static string Identifier => clientData switch
    {
        null => "",
        { AndroidBundle: { Length: > 0 } bundle } => bundle,
        var brand => brand.AppName,
    };

    public void Initialize()
    {
        clientData = CurrentClientData.Client;
        buildNumber = CurrentClientData.BuildNumber;
        zipName = CurrentClientData.ZIPName;
        ButtonLook.Add("brass", ButtonLook.Get("brass") with { Text = clientData.MainButtonText });
    }

    // Not only when the scene comes alive: what is built after this already shows the brand.
    protected override void Build() => Initialize();
}
