namespace client.shell.brand;

/// <summary>Which ways to log in the start screen offers.</summary>
public sealed record LoginScreenSettings(bool ShowNativeLogin, bool ShowGoogleLogin, bool ShowFacebookLogin);
