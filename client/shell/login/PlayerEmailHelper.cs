using core.models.players;

namespace client.shell.login;

/// <summary>The player's e-mail address, to fill into forms.</summary>
public static class PlayerEmailHelper
{
    private static string socialEmail = "";

    /// <summary>Keeps the address that a social sign-in has told.</summary>
    public static void SetEmailAddress(string email)
    {
        Log.Plain("Email retrieved from social login");
        socialEmail = email;
    }

    /// <summary>Whoever logs in next has another one.</summary>
    public static void Forget() => socialEmail = "";

    /// <summary>Null when nobody knows it.</summary>
    public static string? GetEmail() => socialEmail != "" ? socialEmail : Player.self.contact?.email;
}
