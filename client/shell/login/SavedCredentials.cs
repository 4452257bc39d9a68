namespace client.shell.login;

/// <summary>
/// Who logs in, and what of it the next start remembers. A password leaves this machine
/// and is kept on it only in the form that the web service alone can read; a token is
/// kept locked up by the <see cref="Vault"/>.
/// </summary>
public sealed partial class SavedCredentials
{
    public CredentialType credentialType;
    private string username = "", password = "", passwordHash = "", token = "";
    private bool isValid;

    public SavedCredentials() => Load();

    private static string TypeKey => "0P3JpHCeVI" + Casino;
    private static string NameKey => "j1OASirLnl" + Casino;
    private static string PasswordKey => "TlCfIVZeHZ" + Casino;
    private static string TokenKey => "IGIg0xSo5o" + Casino;

    // Copies of a brand share their preferences, and a login must never be sent to
    // another casino than its own.
    private static string Casino =>
        ClientConfig.clientData is { HasBuiltInHouse: false } brand ? "@" + brand.APIURL : "";

    public CredentialType Type => credentialType;

    /// <summary>Everything a login needs is there.</summary>
    public bool IsValid => credentialType != CredentialType.Unknown && isValid;

    public string? Username => OfPassword(username);

    /// <summary>Who has logged in with a password, even if that login was cut off; empty when nobody has.</summary>
    public string LastName => username;

    [Given] public string? Password => OfPassword(password);

    /// <summary>The encrypted password, as it is sent.</summary>
    public string? PasswordHash => OfPassword(passwordHash);

    public string? Token => credentialType == CredentialType.Password ? null : token;

    public void SetUsernamePassword(string user, string pass)
    {
        var encrypted = RSAUtil.PubkeyEncrypt(pass);
        (credentialType, username, password, passwordHash, isValid) = (CredentialType.Password, user, pass, encrypted, true);
    }

    public void SetFacebookToken(string t) => SetToken(CredentialType.Facebook, t, t != "");
    public void SetGoogleToken(string t) => SetToken(CredentialType.GooglePlus, t, t != "");
    public void SetWebglToken(string t) => SetToken(CredentialType.WebGLToken, t, t != "");
    [Given] public void SetTwitterToken(string t) => SetToken(CredentialType.Twitter, t, true);

    public void Reset()
    {
        username = password = passwordHash = "";
        SetToken(CredentialType.Unknown, "", false);
    }

    /// <summary>Remembers them for the next start; invalid ones are forgotten.</summary>
    public void Save()
    {
        if (!isValid)
        {
            Unsave();
            return;
        }
        Preferences.Set(TypeKey, (int)credentialType);
        switch (credentialType)
        {
            case CredentialType.Password:
                Preferences.Delete(TokenKey);
                Preferences.Set(NameKey, username);
                Preferences.Set(PasswordKey, passwordHash);
                break;
            case CredentialType.Facebook or CredentialType.Twitter:
                Preferences.Delete(NameKey);
                Preferences.Delete(PasswordKey);
                Preferences.Set(TokenKey, Vault.Lock(token));
                break;
        }
        Preferences.Save();
    }

    /// <summary>
    /// No automatic login next time. The name of a password login stays, for the login window to show.
    /// </summary>
    public void Unsave()
    {
        Preferences.Set(TypeKey, (int)CredentialType.Unknown);
        if (credentialType == CredentialType.Password && username != "") Preferences.Set(NameKey, username);
        else Preferences.Delete(NameKey);
        Preferences.Delete(PasswordKey);
        Preferences.Delete(TokenKey);
        // At once: a game that is cut off must not bring back who has logged out.
        Preferences.Save();
    }

    public void Load()
    {
        if (!Preferences.Has(TypeKey)) return;
        credentialType = (CredentialType)Preferences.GetInteger(TypeKey);
        switch (credentialType)
        {
            case CredentialType.Password:
                username = Preferences.GetText(NameKey);
                passwordHash = Preferences.GetText(PasswordKey);
                isValid = true;
                break;
            case CredentialType.Facebook or CredentialType.Twitter:
                token = Vault.Open(Preferences.GetText(TokenKey)) ?? "";
                isValid = token != "";
                break;
            case CredentialType.Unknown:
                username = Preferences.GetText(NameKey);
                break;
            default:
                // The login fetches what it needs.
                isValid = credentialType is CredentialType.GooglePlus or CredentialType.WebGLToken;
                break;
        }
    }

    /// <summary>What a log may say of them.</summary>
    public override string ToString() => credentialType switch
    {
        CredentialType.Password => "Username " + username,
        CredentialType.Facebook => "Facebook token",
        CredentialType.GooglePlus => "Google token",
        CredentialType.WebGLToken => "WebGL token",
        _ => "Invalid credentials",
    };

    private void SetToken(CredentialType type, string t, bool valid) =>
        (credentialType, token, isValid) = (type, t, valid);

    private string? OfPassword(string value) => credentialType == CredentialType.Password ? value : null;
}
