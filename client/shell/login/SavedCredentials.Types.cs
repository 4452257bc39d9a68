namespace client.shell.login;

public sealed partial class SavedCredentials
{
    /// <summary>How somebody logs in; the numbers are stored.</summary>
    public enum CredentialType { Unknown, Password, Facebook, GooglePlus, Twitter, WebGLToken }
}
