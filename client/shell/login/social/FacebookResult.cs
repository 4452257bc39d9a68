namespace client.shell.login.social;

/// <summary>What came of signing in: a token, or an error. The token is a secret.</summary>
public sealed record FacebookResult(string? Token, string? Error = null)
{
    public override string ToString() => Error ?? (Token == null ? "nothing" : "a token");
}
