using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using house.web;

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
    [InlineData("en_US", "Chips are worth nothing")]
    [InlineData("hu_HU", "A zseton nem ér pénzt")]
    public async Task The_terms_can_be_read_in_both_languages(string language, string text)
    {
        using var browser = new HttpClient();
        Assert.Contains(text, await browser.GetStringAsync(House.WebAddress + "terms/" + language));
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
    public void Ten_wrong_passwords_lock_that_name_alone_for_a_minute_and_the_right_one_is_not_called_wrong()
    {
        for (var tries = 0; tries < 10; tries++) Assert.Equal(1000, Visitor.Token(House, "PLAYER", "Wrong1").Integer("code"));

        Assert.Equal(3013, Visitor.Token(House, "player", "Player1").Integer("code"));
        Assert.True(Visitor.Token(House, "guest", "Guest1")["success"] is true);
        Pass(61);
        Assert.True(Visitor.Token(House, "player", "Player1")["success"] is true);
    }

    [Fact]
    public async Task Of_many_guesses_at_once_ten_are_looked_at()
    {
        var answers = await Task.WhenAll(Enumerable.Range(0, 40).Select(_ => Task.Run(() => Visitor.Token(House, "player", "Wrong1").Integer("code"))));

        Assert.Equal([(1000, 10), (3013, 30)], answers.CountBy(code => code!.Value).OrderBy(code => code.Key).Select(code => (code.Key, code.Value)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("POST /login HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 60000\r\n\r\nusername=")]
    public async Task Silent_and_slow_connections_keep_nobody_out(string said)
    {
        var port = new Uri(House.WebAddress).Port;
        var slow = Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", port)).ToList();
        foreach (var connection in slow) connection.Client.Send(Encoding.ASCII.GetBytes(said));
        using var newcomer = new HttpClient();

        Assert.Equal(HttpStatusCode.OK, (await newcomer.GetAsync(House.WebAddress + "client_settings/?build=1&platform=android")).StatusCode);
        slow.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public void Whoever_plays_waits_for_none_of_those_who_open_accounts()
    {
        using var player = new Intruder(House).LogIn();
        var port = new Uri(House.WebAddress).Port;
        var crowd = Enumerable.Range(0, 100).Select(_ => new TcpClient("127.0.0.1", port)).ToList();
        for (var i = 0; i < crowd.Count; i++)
        {
            var form = $"username=Mallory{i}&password=Secret1";
            crowd[i].Client.Send(Encoding.ASCII.GetBytes(
                $"POST /register HTTP/1.1\r\nHost: localhost\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n{form}"));
        }

        // By then all of them wait.
        Assert.True(SpinWait.SpinUntil(() => Answered() > 0, 10_000));
        player.Ask("@core|CA_MSG_PING|1");
        Assert.InRange(Answered(), 1, 25);
        crowd.ForEach(connection => connection.Dispose());

        int Answered() => crowd.Count(connection => connection.Available > 0);
    }

    [Fact]
    public void However_many_ask_for_a_picture_it_is_drawn_once()
    {
        Assert.Same(Drawings.Find("promotions", "vip"), Drawings.Find("promotions", "vip"));
        // Two names with one face before one wall.
        Assert.Same(Faces.Draw("Aa"), Faces.Draw("BB"));
    }

    [Fact]
    public void A_video_pays_after_its_time_and_once_however_often_it_is_reported()
    {
        using var viewer = new Intruder(House).LogIn();
        var before = Balance();
        var left = Begin();
        Pass(3);
        var watched = Begin();
        Assert.Equal((false, true), Report(watched));
        Pass(6.5);
        Assert.Equal((false, true), Report(watched));
        Assert.Equal(before, Balance());

        Pass(1);
        for (var i = 0; i < 2; i++) Assert.Equal((true, false), Report(watched));
        foreach (var other in new[] { left, watched + "0", "" }) Assert.Equal((false, false), Report(other));
        Assert.Equal(before + 500, Balance());

        string Begin()
        {
            var answer = viewer.Ask("@ads|CA_MSG_PLINTH_AD_VIEW");
            while (!answer!.Contains("PLINTH_AD_VIEW_ACK")) answer = viewer.Read();
            var fields = answer.Split('|');
            return $"{fields[2]}_{fields[4]}";
        }

        (bool Pays, bool IsEarly) Report(string idAndCheck)
        {
            var answer = Visitor.Call(House, "ad_done", ("id_check", idAndCheck));
            return (answer["success"] is true, answer["early"] is true);
        }

        decimal Balance() => House.Ask(casino => casino.Accounts.Find("player")!.Balance);
    }
}
