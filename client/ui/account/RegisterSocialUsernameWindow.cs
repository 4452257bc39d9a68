namespace client.ui.account;

/// <summary>Asks for the name of a player who comes in with the account of another service for the first time.</summary>
public sealed class RegisterSocialUsernameWindow : Window
{
    private bool waitingForResult;

    public Field UsernameField = null!, CouponField = null!;
    public Button OkButton = null!;

    public override void OnOpened()
    {
        UsernameField.Text = LoginController.Instance.selectedSocialUsername;
        CouponField.Text = LoginController.Instance.socialRegisterCoupon;
        CouponField.Show(ClientConfig.Current.CouponCodesEnabled);
        Wait(false);
    }

    public void Validate() => OkButton.Interactable = !waitingForResult && UsernameField.Text.Trim() != "";

    public void SelectUsername()
    {
        if (!OkButton.Interactable) return;
        LoginController.Instance.SetSocialUsername(UsernameField.Text, CouponField.Text);
        LoginController.Instance.Login();
        Wait(true);
    }

    protected override void Build()
    {
        ID = WindowID.RegisterSocialUsername;
        HeaderSettings.IsProfileVisible = false;
        Compose(AccountPlate.Of(
            Kit.Title().Key("login", "SOCIAL_TITLE"),
            Kit.Line("", 17).Key("login", "SOCIAL_TEXT").In(Look.Mist),
            UsernameField = Kit.Field().Key("login", "USERNAME_LABEL"),
            CouponField = Kit.Field().Key("login", "COUPON_LABEL"),
            OkButton = Kit.MainButton("…", SelectUsername).Key("generic", "CONTINUE")));
        UsernameField.Input.OnEnter(SelectUsername);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UsernameField.Input.Changed.Add(_ => Validate());
    }

    private void Wait(bool on)
    {
        waitingForResult = on;
        UsernameField.Input.Interactable = CouponField.Input.Interactable = !on;
        Validate();
    }
}
