using static client.shell.login.CredentialRules.CredentialError;

namespace tests.client.shell;

public class CredentialTests : IDisposable
{
    private readonly string home = Directory.CreateTempSubdirectory("login").FullName;
    private readonly App app = new(new DisplayChecked());

    public CredentialTests() => Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));

    public void Dispose()
    {
        app.Dispose();
        HeadlessGame.Empty(home);
    }

    [Fact]
    public void A_token_is_remembered_but_lies_nowhere_in_the_clear()
    {
        var mine = new SavedCredentials();
        mine.SetFacebookToken("secret-token");
        mine.Save();
        Preferences.Save();
        Assert.Equal(("secret-token", true), (new SavedCredentials().Token, new SavedCredentials().IsValid));
        foreach (var file in Directory.GetFiles(home, "*", SearchOption.AllDirectories))
        {
            Assert.DoesNotContain("secret-token", File.ReadAllText(file));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }

        // Without its key it is worth nothing, and the game asks again.
        File.Delete(Path.Combine(home, "kept/login.key"));
        Assert.False(new SavedCredentials().IsValid);

        mine.Reset();
        mine.Save();
        Assert.Equal((false, null, ""), (new SavedCredentials().IsValid, new SavedCredentials().Username, new SavedCredentials().Token));
    }

    [Fact]
    public void A_login_is_used_only_with_the_casino_it_was_made_for_and_stays()
    {
        var before = ClientConfig.clientData;
        try
        {
            ClientData first = new() { APIURL = "https://first.example/" }, house = new() { APIURL = "http://127.0.0.1:1/", HasBuiltInHouse = true };
            foreach (var (brand, token) in new[] { (first, "for-first"), (house, "for-house") })
            {
                var login = At(brand);
                Assert.False(login.IsValid);
                login.SetFacebookToken(token);
                login.Save();
            }

            var stranger = At(new ClientData { APIURL = "https://second.example/" });
            Assert.False(stranger.IsValid);
            stranger.Unsave();

            house.APIURL = "http://127.0.0.1:2/";
            Assert.Equal(("for-first", "for-house"), (At(first).Token, At(house).Token));
        }
        finally
        {
            ClientConfig.clientData = before;
        }

        static SavedCredentials At(ClientData brand)
        {
            ClientConfig.clientData = brand;
            return new SavedCredentials();
        }
    }

    [Theory]
    [InlineData("Ab", TooShort)]
    [InlineData("Ab1", Valid)]
    [InlineData("HowLongANameMayBeIsForTheHouseToSay", Valid)]
    [InlineData("Ab 1", InvalidCharacters)]
    [InlineData("Kiskacsá", InvalidCharacters)]
    public void Names_are_letters_and_digits(string name, CredentialRules.CredentialError result) =>
        Assert.Equal(result, CredentialRules.CheckUsername(name));

    [Theory]
    [InlineData("A1", TooShort)]
    [InlineData("Abcdefgh123456789", TooLong)]
    [InlineData("Abcdef", TooWeak)]
    [InlineData("abcdef1", TooWeak)]
    [InlineData("Ab c1é", Valid)]
    public void Passwords_have_a_capital_and_a_digit(string password, CredentialRules.CredentialError result) =>
        Assert.Equal(result, CredentialRules.CheckPassword(password));

    [Theory]
    [InlineData("a.b@-c.info", false)]
    [InlineData("a.b@c-d.info", true)]
    [InlineData("a@b.hu and more", true)]
    [InlineData(" a@b.hu", false)]
    [InlineData("a@b", false)]
    public void Addresses_have_a_name_and_a_domain(string email, bool valid) => Assert.Equal(valid, CredentialRules.IsEmailValid(email));
}
