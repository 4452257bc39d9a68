using client.platform;

namespace client.social.friends;

// The two ways to invite people who aren't here yet. What can't work isn't offered.
public sealed partial class MenuFriendsWindow
{
    public Button InviteEmailButton = null!, InviteSocialButton = null!;

    public ISocialInvitations SocialInvitations { get; set; } = new NoSocialInvitations();

    public void InviteViaEmail() => WindowManager.Instance.ShowWindow(WindowID.InviteFriends);

    public void InviteViaFacebook()
    {
        Log.Plain("FB:IsInitialized:" + SocialInvitations.IsInitialized);
        Log.Plain("FB:IsLoggedIn:" + SocialInvitations.IsLoggedIn);
        if (SocialInvitations.IsInitialized)
        {
            FBAppInvite();
            return;
        }
        Log.Plain("FB.Init: " + ClientConfig.Current.FacebookAppID);
        SocialInvitations.Initialize(ClientConfig.Current.FacebookAppID, FBAppInvite);
    }

    private void FBAppInvite() =>
        SocialInvitations.Invite(Localized.Get("invites", "INVITE_TEXT"), FBAppRequestResult);

    private void FBAppRequestResult(ISocialInvitations.Result result)
    {
        var failed = !string.IsNullOrEmpty(result.Error);
        if (failed) Log.Plain("Error: " + result.Error);
        if (failed || result.Cancelled) return;
        TarvokAPI.Instance.Run(TarvokAPI.Instance.CallMethod("fb_invite", new Dictionary<string, string>
        {
            ["request_id"] = result.RequestId,
            ["facebook_id"] = SocialInvitations.UserId,
            ["user_ids"] = string.Join(',', result.To),
        }, "", ""));
        WindowManager.Instance.MessageBox(Localized.Get("invites", "REQUESTS_SENT"));
    }

    private void OfferInvitations()
    {
        InviteSocialButton.Show(SocialInvitations.IsAvailable);
    }

    private Node BuildInvitations() => Row(10,
        InviteSocialButton = Button("…", InviteViaFacebook).Icon("icons/share").Key("users", "BTN_INVITE_SOCIAL"),
        InviteEmailButton = Button("…", InviteViaEmail).Icon("icons/mail").Key("users", "BTN_INVITE_EMAIL"));
}
