using house;
using tests.core;

namespace tests.house.accounts;

/// <summary>What outlasts the house, also when its files were harmed meanwhile.</summary>
public sealed class AccountsFileTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("house");
    private readonly List<Trouble> troubles = [];
    private readonly DrivenClock clock = new();

    private string Accounts => Path.Combine(folder.FullName, "accounts.json");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public void Accounts_outlast_the_house_and_no_secret_lies_open()
    {
        using (var first = Start())
        {
            Assert.True(Visitor.Token(first, "Newcomer", "Secret1")["success"] is true);
            Visitor.Call(first, "social_login", ("provider", "google"), ("authCode", "house-Secret1"), ("username", "Social"));
            Assert.Null(first.Ask(casino => casino.Accounts.Find("player")));
        }

        Assert.DoesNotContain("Secret1", File.ReadAllText(Accounts));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Accounts));
        using var second = Start();
        Assert.True(Visitor.Token(second, "Newcomer", "Secret1")["success"] is true);
        Assert.Equal(1000, Visitor.Token(second, "Newcomer", "Secret2").Integer("code"));
        Assert.True(Visitor.Call(second, "social_login", ("provider", "google"), ("authCode", "house-Secret1"))["success"] is true);
    }

    [Fact]
    public void Only_one_house_has_the_accounts_until_it_has_closed_or_could_not_open()
    {
        using (var first = Start())
        {
            Assert.Contains(Accounts, Assert.Throws<IOException>(Start).Message);
            using var elsewhere = House.Start(new HouseOptions { Bots = 0 });
            Assert.Throws<IOException>(() => House.Start(new HouseOptions { Bots = 0, AccountsFile = Accounts + 2, GamePorts = elsewhere.GamePorts }));
            House.Start(new HouseOptions { Bots = 0, AccountsFile = Accounts + 2 }).Dispose();
        }
        Start().Dispose();
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("[null]")]
    [InlineData("""[{"Id":"a","Name":"Ann"},{"Id":"b","Name":"ann"}]""")]
    [InlineData("""[{"Id":"a","Name":"Ann","Levels":null}]""")]
    public void A_damaged_file_costs_no_chip_and_is_never_overwritten(string? damage)
    {
        OpenAccounts("Ann");
        for (var time = 1; time <= 2; time++)
        {
            File.WriteAllText(Accounts, damage ?? File.ReadAllText(Accounts)[..^3]);
            using var house = Start();
            Assert.Equal(777_777, house.Ask(casino => casino.Accounts.Find("Ann")!.Balance));
            Assert.Equal(time, folder.GetFiles("*.broken*").Length);
        }
        Assert.Empty(troubles);
    }

    [Fact]
    public void With_both_files_damaged_what_can_be_read_is_saved_and_the_player_is_told()
    {
        OpenAccounts("Ann", "Bea");
        var text = File.ReadAllText(Accounts);
        File.WriteAllText(Accounts, text[..text.IndexOf("\"Bea\"", StringComparison.Ordinal)]);
        File.WriteAllText(Accounts + ".copy", "");

        using var house = Start();

        Assert.Equal(["Ann"], house.Ask(casino => casino.Accounts.All.Select(account => account.Name).ToList()));
        Assert.Equal([Trouble.AccountsDamaged], troubles);
    }

    [Fact]
    public void When_nothing_can_be_saved_the_player_is_told_once_and_saving_resumes_by_itself()
    {
        OpenAccounts("Ann");
        using var house = Start();
        var obstacle = Directory.CreateDirectory(Accounts + ".new");
        for (var present = 0; present < 3; present++)
            house.Ask(casino =>
            {
                casino.Ledger.Give(casino.Accounts.Find("Ann")!, 1000, Reason.Present);
                return true;
            });
        Assert.Equal([Trouble.CannotSave], troubles);

        obstacle.Delete();
        clock.Advance(15);

        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(Accounts).Contains("780777"), 10_000));
    }

    [Fact]
    public async Task Many_changes_are_written_at_once_and_each_is_on_the_disk_when_it_is_said_to_be()
    {
        const int Changes = 500;
        using var again = new SemaphoreSlim(0);
        var book = new AccountBook(Accounts, new HouseLog(null)) { SaveAgain = () => again.Release() };
        var ledger = new Ledger(book, new Scheduler(clock.GetUtcNow()), (_, _) => { });
        var ann = book.Add(new Account { Id = "a", Name = "Ann" });
        var saved = new List<Task>();
        var missing = 0;
        for (var chips = 1; chips <= Changes; chips++)
        {
            ledger.Give(ann, 1, Reason.Present);
            var told = chips;
            saved.Add(book.Save(ledger.Total));
            // What would be there if the house were killed at this moment.
            if (saved.Count == 1 || saved[^1] != saved[^2])
                saved[^1] = saved[^1].ContinueWith(_ => { if (Written() < told) missing++; }, TaskContinuationOptions.ExecuteSynchronously);
        }
        await again.WaitAsync();
        await book.Save(ledger.Total);
        await Task.WhenAll(saved);

        Assert.Equal((0, Changes), (missing, Written()));

        int Written() => (int)new AccountBook(Accounts, new HouseLog(null)).Find("Ann")!.Balance;
    }

    [Fact]
    public void What_a_player_has_been_told_outlasts_a_house_that_is_killed()
    {
        OpenAccounts("Ann");
        using var house = Start();
        house.Ask(casino => casino.Accounts.Find("Ann")!.PasswordHash = Passwords.Hash("Secret1"));
        using var ann = new Intruder(house).ShakeHands();
        Assert.Contains("LOGIN_ACK", ann.Ask("@auth|CA_MSG_LOGIN|Ann|Secret1|android|test"));
        for (var time = 1; time <= 20; time++)
        {
            for (var told = ann.Ask($"@core|CA_MSG_SET_CLIENT_CONFIG|wish{time}"); !told!.Contains("SET_CLIENT_CONFIG_ACK"); told = ann.Read()) { }
            Assert.Contains($"\"wish{time}\"", File.ReadAllText(Accounts));
        }
    }

    [Fact]
    public void Damaged_keys_are_made_anew()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "handshake.pem"), "");
        File.WriteAllText(Path.Combine(folder.FullName, "passwords.pem"), "-----BEGIN RSA PRIVATE KEY-----\nMIIE");
        var options = new HouseOptions { KeysFolder = folder.FullName, Bots = 0 };
        string certificate;
        using (var first = House.Start(options))
        {
            Assert.True(Visitor.Token(first, "Newcomer", "Secret1")["success"] is true);
            certificate = File.ReadAllText(Path.Combine(folder.FullName, "passwords.pem"));
        }

        using (House.Start(options)) Assert.Equal(certificate, File.ReadAllText(Path.Combine(folder.FullName, "passwords.pem")));
    }

    private House Start() => House.Start(new HouseOptions { Clock = clock, AccountsFile = Accounts, Bots = 0, Warn = troubles.Add });

    private void OpenAccounts(params string[] names)
    {
        using var house = Start();
        foreach (var name in names) house.Ask(casino => casino.OpenAccount(name, "", 777_777));
    }
}
