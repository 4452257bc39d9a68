using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using client.ui.account;
using client.ui.popups;
using core.models.players;
using core.state;
using core.state.alerts;

namespace tests.client.shell;

public class LoginTests : IDisposable
{
    private HeadlessGame client = new();
    private readonly List<string> secrets = ["Player1", "Wrong1"];

    public LoginTests() => client.Start();

    public void Dispose()
    {
        // Neither passwords nor tokens nor sessions are ever written down.
        Assert.DoesNotContain(client.Lines, line => secrets.Any(secret => line.Contains(secret)));
        client.Dispose();
    }

    [Fact]
    public void Who_logs_out_leaves_nothing_to_who_comes_next()
    {
        client.LogIn("Finch", "Player1");
        secrets.Add(Player.self.session!);
        Settings.SetGlobal(Settings.Keys.AutoMuck, true);
        Assert.Equal("Finch", new SavedCredentials().Username);
        Assert.Contains("Finch", Files.Persistent.ReadText("preferences.json"));
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn && client.Eyes.TryFind("LoginWindow") != null);
        Assert.False(new SavedCredentials().IsValid);
        Assert.DoesNotContain("Finch", Files.Persistent.ReadText("preferences.json"));
        Assert.Equal("", Player.self.session);

        client.LogIn("Wagtail", "Player1");
        Assert.Equal("Wagtail", Player.self.name);
        Assert.False(Player.self.auto_muck);

        // The first one's choice is still there, and no local value hides it.
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.LogIn("Finch", "Player1");
        Assert.True(Player.self.auto_muck);
    }

    [Fact]
    public void Word_of_a_bonus_that_comes_with_the_login_is_read_after_it()
    {
        Callback.subscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, Grant);
        client.Open("Finch", "Player1");
        LoginController.Instance.Login("Finch", "Player1");
        client.Until(() => client.Eyes.TryFind("Thank you for inviting a friend!") != null);
        Callback.unsubscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, Grant);

        static void Grant(Message message) => Alert.basicAlert(AlertID.PLAYER_INVITE_BONUS_GRANTED,
            new Record { ["name"] = "Wren", ["chips"] = "500", ["xp"] = "0" }, AlertIconType.ERROR);
    }

    [Fact]
    public void A_game_that_was_killed_while_it_logged_in_still_knows_the_name()
    {
        Restart([]);
        Assert.Equal(("", true), Offered());
        LoginController.Instance.Login("Finch", "Player1");
        Assert.True(LoginController.Instance.IsLoggingIn);
        Restart(client.Disk());
        Assert.Equal(("Finch", false), Offered());
        Assert.False(LoginController.Instance.IsLoggingIn);
        // Whoever was put out is no newcomer, either.
        LoginController.Instance.Credentials.Reset();
        Assert.Equal(("Finch", false), Offered());

        // The name in the form, and whether it greets newcomers, in a house that has no accounts.
        (string, bool) Offered()
        {
            client.Until(() => WindowManager.Instance.CurrentWindow is LoginWindow);
            var login = (LoginWindow)WindowManager.Instance.CurrentWindow!;
            AssetManager.Instance.GlobalConfig!["opens_first_account"] = "true";
            login.OnActivated();
            return (login.UsernameInput.Text, login.LoginNotesText.Node.Active);
        }

        void Restart(Dictionary<string, byte[]> disk)
        {
            client.Dispose();
            client = new HeadlessGame(brand => brand.HasBuiltInHouse = true, disk: disk);
            client.Start();
        }
    }

    [Fact]
    public void A_wrong_password_and_a_closed_account_are_told_in_plain_words()
    {
        client.LogIn("Finch", "Player1");
        // As when the game logs in again by itself, at a house that has lost its accounts.
        IsUnknown("Finsh");
        WindowManager.Instance.ClosePopup();
        Fails("Finch", "Wrong1", "ERROR_USERNAME_PASSWORD");

        var question = WindowManager.Instance.Popups.YesNoPromptPanel;
        IsUnknown("Fynch");
        client.Eyes.Click(question.YesNoPromptButton2);
        client.Until(() => ((LoginWindow)WindowManager.Instance.CurrentWindow!).UsernameInput.IsEditing, 1);
        IsUnknown("Fynch");
        client.Eyes.Click(question.YesNoPromptButton1);
        var form = Assert.IsType<RegisterWindow>(WindowManager.Instance.CurrentWindow);
        Assert.Equal(("Fynch", true), (form.UsernameField.Text, form.PasswordField.Input.IsEditing));
        // A name that somebody has is chosen anew at once.
        form.UsernameField.Text = "Finch";
        form.PasswordField.Text = form.PasswordConfirmField.Text = "Player1";
        form.AcceptTerms.IsOn = true;
        client.Eyes.Press(Key.Enter);
        client.Until(() => client.Sees("login", "ERROR_USERNAME_TAKEN"));
        Assert.Equal(Localized.Get("login", "REGISTER_USERNAME_TAKEN"), form.UsernameField.RemarkText.Text);
        client.Pass(0.5);
        client.Eyes.Press(Key.Enter);
        client.Pass(0.5);
        Assert.Equal((false, true), (WindowManager.Instance.HasPopup || form.LoadingPanel.Active, form.UsernameField.Input.IsEditing));
        // Whoever asks for a form by the link begins with an empty one.
        WindowManager.Instance.Back();
        client.Pass(0.5);
        WindowManager.Instance.ShowWindow(WindowID.Register);
        Assert.Equal(("", true), (form.UsernameField.Text, form.UsernameField.Input.IsEditing));

        client.LogIn("Finch", "Player1");
        IsPutOut("PLAYER_BANNED", "ban");
        Fails("Finch", "Player1", "ERROR_BANNED");
    }

    [Fact]
    public void After_too_many_wrong_passwords_the_right_one_is_told_to_wait_and_then_let_in()
    {
        client.Open("Finch", "Player1");
        for (var i = 0; i < 10; i++) Fails("Finch", "Wrong1", "ERROR_USERNAME_PASSWORD");
        Fails("Finch", "Player1", "ERROR_TOO_MANY_TRIES");
        for (var i = 0; i < 60; i++) client.Pass(1);
        client.LogIn("Finch", "Player1");
    }

    [Fact]
    public void Without_the_houses_certificate_neither_name_nor_password_is_blamed()
    {
        client.Open("Finch", "Player1");
        Assets.AddText("tarvokapi_pubkey", "");
        Fails("Finch", "Player1", "ERROR_CERTIFICATE");
        WindowManager.Instance.ShowWindow(WindowID.Register);
        var form = (RegisterWindow)WindowManager.Instance.CurrentWindow!;
        form.UsernameField.Text = "Wagtail";
        form.Register();
        Assert.True(client.Sees("login", "ERROR_CERTIFICATE"));
        Assert.Null(client.House.Ask(casino => casino.Accounts.Find("Wagtail")));
        WindowManager.Instance.ClosePopup();
        WindowManager.Instance.Back();
        client.Pass(1);

        using var foreign = RSA.Create(2048);
        Assets.AddText("tarvokapi_pubkey", new CertificateRequest("CN=other", foreign, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(100)).ExportCertificatePem());
        Fails("Finch", "Player1", "ERROR_CERTIFICATE");
        ClientConfig.Current.HasBuiltInHouse = true;
        LoginController.Instance.Credentials.SetUsernamePassword("Finch", "Player1");
        LoginController.Instance.Credentials.Save();
        var disk = client.Disk();

        // The copy has the right one, and remembers a password from before the house had new keys.
        client.Dispose();
        client = new HeadlessGame(brand => brand.HasBuiltInHouse = true, disk: disk);
        client.Until(() => client.Sees("login", "ERROR_GENERIC"));
    }

    [Theory]
    [InlineData(WindowID.Register, """{"success":true,"status":0}""")]
    [InlineData(WindowID.Register, """{"success":true,"status":1}""")]
    [InlineData(WindowID.ForgotPassword, """{"success":true}""")]
    public void Whoever_did_not_wait_for_the_web_service_and_logged_in_stays_in_the_lobby(WindowID left, string answer)
    {
        using var slow = new FakeWebService { Hesitates = true };
        slow.Answers["/register"] = slow.Answers["/forgot_password"] = Encoding.UTF8.GetBytes(answer);
        var (windows, house) = (WindowManager.Instance, TarvokAPI.Instance.baseUrl);
        windows.ShowWindow(left);
        TarvokAPI.Instance.SetBaseURL(slow.Address);
        for (var press = 0; press < 2; press++)
            if (windows.CurrentWindow is RegisterWindow form) form.Register();
            else ((ForgotPasswordWindow)windows.CurrentWindow!).RequestPass();
        Await(() => !slow.Asked.IsEmpty);
        var call = TarvokAPI.Instance.download!;

        TarvokAPI.Instance.SetBaseURL(house);
        windows.Back();
        client.Open("Finch", "Player1");
        LoginController.Instance.Login("Finch", "Player1");
        Await(() => HeadlessGame.HasEverything);
        slow.Hesitates = false;
        Await(() => call.IsDone);
        client.Pass(1);

        Assert.Equal((true, WindowID.GameChooser, 1), (LoginController.IsLoggedIn, windows.CurrentWindow?.ID, slow.Asked.Count));

        // The harness waits for every web call, and this one is to be late.
        void Await(Func<bool> holds) => Assert.True(SpinWait.SpinUntil(() =>
        {
            App.Current.Step(0.01f);
            return holds();
        }, 20_000), client.Tail());
    }

    [Theory]
    [InlineData(WindowID.Register, "errors", "CONNECTION_ERROR")]
    [InlineData(WindowID.ForgotPassword, "login", "ERROR_TIMEOUT")]
    [InlineData(WindowID.Login, "login", "ERROR_TIMEOUT")]
    public void A_form_whose_answer_never_comes_says_so_and_can_be_sent_again(WindowID id, string section, string key)
    {
        using var silent = new FakeWebService { Hesitates = true };
        silent.Answers["/register"] = silent.Answers["/forgot_password"] = silent.Answers["/login"] = "{}"u8.ToArray();
        TarvokAPI.Instance.SetBaseURL(silent.Address);
        // Or each step would wait for the answer.
        client.Proxy.IsDead = true;
        WindowManager.Instance.ShowWindow(id);
        for (var times = 1; times <= 2; times++)
        {
            var asked = Clock.Now;
            switch (WindowManager.Instance.CurrentWindow)
            {
                case RegisterWindow form:
                    if (times == 1) (form.UsernameField.Text, form.PasswordField.Text) = ("Finch", "Player1");
                    form.Register();
                    break;
                case ForgotPasswordWindow form: form.RequestPass(); break;
                case LoginWindow form:
                    (form.UsernameInput.Text, form.PasswordInput.Text) = ("Finch", "Player1");
                    form.Login();
                    break;
            }
            Assert.True(SpinWait.SpinUntil(() => silent.Asked.Count == times, 10_000));
            // Half a minute passes on the game's clock, but the request ends on the machine's.
            client.Until(() => Clock.Now - asked > 31, 35, 1);
            Assert.True(SpinWait.SpinUntil(() => TarvokAPI.Instance.download!.IsDone, 10_000));
            client.Until(() => client.Sees(section, key), 4, 1);
            WindowManager.Instance.ClosePopup();
            client.Pass(1);
            Assert.Equal((id, false, false),
                (WindowManager.Instance.CurrentWindow?.ID, WindowManager.Instance.HasPopup, WindowManager.Instance.LoadingPanel.Active));
        }
        if (WindowManager.Instance.CurrentWindow is RegisterWindow { UsernameField.Text: var kept }) Assert.Equal("Finch", kept);
    }

    [Fact]
    public void A_login_that_a_form_has_begun_ends_when_the_form_is_left()
    {
        using var service = new FakeWebService { Hesitates = true };
        WindowManager.Instance.ShowWindow(WindowID.RegisterSocialUsername);
        TarvokAPI.Instance.SetBaseURL(service.Address);
        client.Proxy.IsDead = true;
        LoginController.Instance.Credentials.SetFacebookToken("any");
        var form = (RegisterSocialUsernameWindow)WindowManager.Instance.CurrentWindow!;
        form.UsernameField.Text = "Finch";
        form.SelectUsername();
        Assert.True(LoginController.Instance.IsLoggingIn);
        client.Pass(1);

        WindowManager.Instance.Back();
        client.Pass(1);
        WindowManager.Instance.ShowWindow(WindowID.Register);
        for (var i = 0; i < 35; i++) client.Pass(1);
        Assert.Equal((WindowID.Register, false), (WindowManager.Instance.CurrentWindow?.ID, WindowManager.Instance.HasPopup));
    }

    [Fact]
    public void Nobody_waits_for_an_e_mail_that_the_house_cannot_send()
    {
        client.LogIn("Finch", "Player1");
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        WindowManager.Instance.ShowWindow(WindowID.ForgotPassword);
        var window = (ForgotPasswordWindow)WindowManager.Instance.CurrentWindow!;
        foreach (var (name, answer) in new[] { ("Finch", "FORGOTPASS_INTERNAL_ERROR"), ("Nobody", "FORGOTPASS_UNKNOWN_USER") })
        {
            window.EmailField.Text = name;
            window.RequestPass();
            client.Until(() => client.Sees("login", answer));
            WindowManager.Instance.ClosePopup();
        }
        Assert.Same(window, WindowManager.Instance.CurrentWindow);
    }

    [Fact]
    public void Who_is_put_out_is_told_why_and_nothing_else()
    {
        client.LogIn("Finch", "Player1");
        WindowManager.Instance.MessageBoxBuyChips("Would lead past the login");
        WindowManager.Instance.PromptYesNo("Too late to be asked", null);
        IsPutOut("PLAYER_KICKED", "kick");
        client.LogIn("Finch", "Player1");
        client.House.Do("send @auth|CA_MSG_SESSION_TAKE_OVER_FROM|2.2.2.2|1.1.1.1");
        client.Until(() => WindowManager.Instance.HasPopup);
        WindowManager.Instance.ClosePopup();
        Assert.True(LoginController.Instance.Credentials.IsValid);
        IsPutOut("SESSION_TAKE_OVER", "send @auth|CA_MSG_SESSION_TAKE_OVER_BY|1.1.1.1|2.2.2.2", "drop");
    }

    [Fact]
    public void A_game_server_that_is_down_or_refuses_is_told_once_and_at_once()
    {
        client.Open("Finch", "Player1");
        client.Proxy.Dispose();
        Fails("Finch", "Player1", "ERROR_GENERIC");
        Assert.False(client.Sees("errors", "SERVER_DISCONNECT"));

        Global.gs_data!.ports = [.. client.House.GamePorts];
        client.House.Do("shutdown 600");
        LoginController.Instance.Login("Finch", "Player1");
        client.Until(() => !LoginController.Instance.IsLoggingIn, 5);
        IsToldOnce(Localized.Get("alert", "LOGIN_REJ") + "\n" + Localized.Get("alert", "LOGIN_REJ_SHUTDOWN"));
    }

    [Theory]
    [InlineData("wrong", WindowID.Login)]
    [InlineData("Player1", WindowID.GameChooser)]
    public void A_second_login_leaves_nothing_of_the_one_that_was_under_way(string password, WindowID place)
    {
        client.Open("Finch", "Player1");
        BeginLogin();
        LoginController.Instance.Login("Finch", password);
        client.Until(() => !LoginController.Instance.IsLoggingIn, 5);
        client.Pass(3);
        Assert.Equal((place != WindowID.Login, place), (LoginController.IsLoggedIn, WindowManager.Instance.CurrentWindow?.ID));
        // A busy computer tells the house a little later that a connection has ended, and the test's clock knows nothing of that.
        var expected = LoginController.IsLoggedIn ? 1 : 0;
        Assert.True(SpinWait.SpinUntil(() => client.House.Ask(casino => casino.Guests.Count(guest => guest.IsLoggedIn)) == expected, 10_000));
    }

    [Fact]
    public void A_dead_web_service_is_told_within_seconds()
    {
        TarvokAPI.Instance.SetBaseURL("http://127.0.0.1:1");
        Fails("Finch", "Player1", "ERROR_GENERIC");
    }

    [Fact]
    public void A_dead_web_service_takes_nobody_out_of_the_lobby()
    {
        client.LogIn("Finch", "Player1");
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        var error = "";
        TarvokAPI.Instance.SetBaseURL("http://127.0.0.1:1");
        TarvokAPI.Instance.Run(TarvokAPI.Instance.CallMethod("forgot_password", [], text => error = text, null));
        client.Until(() => error != "");
        Assert.Equal(WindowID.GameChooser, WindowManager.Instance.CurrentWindow?.ID);
    }

    [Fact]
    public void An_account_that_was_opened_without_an_answer_is_its_players_own()
    {
        var house = TarvokAPI.Instance.baseUrl;
        client.Open("Finch", "Player1");
        TarvokAPI.Instance.SetBaseURL("http://127.0.0.1:1");
        foreach (var password in new[] { "Wrong1", "Player1" })
        {
            Ask(password);
            client.Until(() => client.Sees("errors", "CONNECTION_ERROR"));
            WindowManager.Instance.ClosePopup();
            client.Pass(1);
        }
        Assert.Equal("Finch", Assert.IsType<RegisterWindow>(WindowManager.Instance.CurrentWindow).UsernameField.Text);

        TarvokAPI.Instance.SetBaseURL(house);
        Ask("Wrong1");
        client.Until(() => client.Sees("login", "ERROR_USERNAME_TAKEN"));
        Assert.IsType<RegisterWindow>(WindowManager.Instance.CurrentWindow);
        Ask("Player1");
        client.Until(() => LoginController.IsLoggedIn);

        void Ask(string password)
        {
            client.Pass(0.5);
            if (WindowManager.Instance.HasPopup) client.Eyes.Press(Key.Enter);
            WindowManager.Instance.ShowWindow(WindowID.Register);
            var form = (RegisterWindow)WindowManager.Instance.CurrentWindow!;
            form.UsernameField.Text = "Finch";
            form.PasswordField.Text = form.PasswordConfirmField.Text = password;
            form.Register();
        }
    }

    [Fact]
    public void A_line_that_goes_dead_or_garbles_is_noticed_and_taken_up_again()
    {
        client.LogIn("Finch", "Player1");
        client.House.Do("garble");
        client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 1);
        client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 10);
        for (var i = 0; i < 2; i++)
        {
            client.Proxy.IsDead = true;
            client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 125, 1);
            client.Proxy.IsDead = false;
            client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 10);
            Assert.True(LoginController.IsLoggedIn);
        }
    }

    // Now and then the network is so quick that the login is complete by then.
    private void BeginLogin()
    {
        while (true)
        {
            lock (client.Lines) client.Lines.Clear();
            LoginController.Instance.Login("Finch", "Player1");
            client.Until(() => client.Lines.Contains("Connecting to server..."), 5, 0);
            if (LoginController.Instance.IsLoggingIn) return;
            LoginController.Instance.Logout();
            client.Until(() => !LoginController.IsLoggedIn, 10);
        }
    }

    private void IsPutOut(string key, params string[] commands)
    {
        foreach (var command in commands) client.House.Do(command);
        client.Until(() => !LoginController.IsLoggedIn, 10);
        IsToldOnce(Localized.Get("alert", key, new LParams { ["new_ip"] = "1.1.1.1", ["old_ip"] = "2.2.2.2" }));
    }

    // One box with these words over the login window, and none behind it or after it.
    private void IsToldOnce(string text)
    {
        client.Until(() => Scenes.All<MessageText>().Any(message => message.Text == text), 1);
        client.Pass(6);
        WindowManager.Instance.ClosePopup();
        client.Pass(0.1);
        Assert.False(WindowManager.Instance.HasPopup);
        Assert.NotNull(client.Eyes.TryFind("LoginWindow"));
        Assert.False(LoginController.IsLoggedIn);
    }

    private void IsUnknown(string name)
    {
        LoginController.Instance.Login(name, "Player1");
        client.Until(() => client.Eyes.TryFind(Localized.Get("login", "ERROR_USERNAME_UNKNOWN", new LParams { ["name"] = name })) != null, 5);
    }

    private void Fails(string name, string password, string key)
    {
        LoginController.Instance.Login(name, password);
        client.Until(() => client.Sees("login", key), 5);
        Assert.False(LoginController.IsLoggedIn);
        Assert.False(new SavedCredentials().IsValid);
        Assert.NotNull(client.Eyes.TryFind("LoginWindow"));
        WindowManager.Instance.ClosePopup();
    }
}
