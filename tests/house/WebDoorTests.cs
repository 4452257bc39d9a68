using System.Net;
using System.Net.Http.Headers;

namespace tests.house;

/// <summary>Who gets in through the web service, and who doesn't.</summary>
public sealed class WebDoorTests : HouseTest
{
    [Fact]
    public async Task A_form_from_a_foreign_page_opens_no_account()
    {
        using var browser = new HttpClient { DefaultRequestHeaders = { { "Origin", "https://elsewhere.example" } } };
        using var form = new FormUrlEncodedContent([new("username", "Mallory"), new("password", "Secret1"), new("email", "m@elsewhere.hu")]);

        Assert.Equal(HttpStatusCode.Forbidden, (await browser.PostAsync(House.WebAddress + "register", form)).StatusCode);
        Assert.Null(House.Ask(casino => casino.Accounts.Find("Mallory")));
    }

    [Theory]
    [InlineData("multipart/form-data", "x")]
    [InlineData("multipart/form-data; boundary=b", "--b\r\nContent-Disposition: form-data; name=a\r\n\r\ncut")]
    [InlineData("application/x-www-form-urlencoded", "username=%00")]
    public async Task A_malformed_form_gets_the_usual_refusal(string type, string body)
    {
        using var browser = new HttpClient();
        using var form = new StringContent(body, MediaTypeHeaderValue.Parse(type));

        var answer = await browser.PostAsync(House.WebAddress + "login", form);

        Assert.Equal(1000, Record.Parse(await answer.Content.ReadAsStringAsync()).Integer("code"));
    }

    [Fact]
    public void Wrong_passwords_lock_that_name_alone_for_a_minute()
    {
        for (var tries = 0; tries < 10; tries++) Visitor.Token(House, "PLAYER", "Wrong1");

        Assert.False(Visitor.Token(House, "player", "Player1")["success"] is true);
        Assert.True(Visitor.Token(House, "guest", "Guest1")["success"] is true);
        Pass(61);
        Assert.True(Visitor.Token(House, "player", "Player1")["success"] is true);
    }
}
