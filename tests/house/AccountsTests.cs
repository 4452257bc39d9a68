/*
 * Runs two houses one after the other on the same accounts file and checks that the second still
 * knows the password account and the social account made in the first.
 */
using house;
using tests.core;

namespace tests.house;

public sealed class AccountsTests
{
    [Fact]
    public void Accounts_outlast_the_house()
    {
        var folder = Directory.CreateTempSubdirectory("house");
        try
        {
            var options = new HouseOptions { Clock = new DrivenClock(), AccountsFile = Path.Combine(folder.FullName, "accounts.json") };
            // The block ends the first house before its file is read and before the second opens
            // it.
            using (var first = House.Start(options))
            {
                Assert.True(Visitor.Token(first, "Newcomer", "Secret1")["success"] is true);
                Visitor.Call(first, "social_login", ("provider", "google"), ("authCode", "house-Secret1"), ("username", "Social"));
            }

            // The auth code contains the password's word, so one search covers both.
            Assert.DoesNotContain("Secret1", File.ReadAllText(options.AccountsFile));
            using var second = House.Start(options);
            Assert.True(Visitor.Token(second, "Newcomer", "Secret1")["success"] is true);
            Assert.Equal(1000, Visitor.Token(second, "Newcomer", "Secret2").Integer("code"));
            // Without a username only an account already known can succeed.
            Assert.True(Visitor.Call(second, "social_login", ("provider", "google"), ("authCode", "house-Secret1"))["success"] is true);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
