using core.api;
using core.models.players;
using core.state.alerts;

namespace client.social;

/// <summary>
/// A player in a list, with a second line and the buttons that fit the account's relation to that player.
/// </summary>
public sealed class UserListItem : ProfileRow
{
    private const float AnswerWidth = 140, EndWidth = 160;

    private readonly Subscriptions subscriptions = new();
    private PlayerProfile? profile;
    private string cachedInfoText = "";

    /// <summary>A request was answered here just now: where the answer stood, nothing else comes.</summary>
    public bool KeepsAnswer;

    public Label InfoLabel = null!;

    /// <summary>For what one can do with the player.</summary>
    public Node ButtonContainer = null!;

    public Node AnswerPlace = null!;
    public Button SendChipsButton = null!, AcceptRequestButton = null!, CancelRequestButton = null!, JoinButton = null!;
    public Button AddFriendButton = null!, UnfriendButton = null!, RequestSentButton = null!;

    /// <summary>For the list: told after the row has followed an event about its player.</summary>
    public CallbackEx.CallbackFunction? OnRequestAccepted, OnRequestDismissed, OnFriendAdded, OnFriendDeleted;

    public void Setup(PlayerProfile profile, string infoText)
    {
        Put(profile.id, profile.name, profile.is_subscribed, infoText);
        Avatar.SetupAvatar(profile);
        this.profile = profile;
        RefreshButtons(null);
    }

    public void Setup(FriendRequest request, string infoText) => Setup(request.GetProfile(), infoText);

    /// <summary>Shows somebody of whom only these things are known, without relation buttons.</summary>
    public void Setup(string username, string avatar_url, string id, string infoText, bool vip)
    {
        Put(id, username, vip, infoText);
        Avatar.Setup(avatar_url, 0, false, false);
        Avatar.SetOnlineState(false, false);
        profile = null;
        RefreshButtons(null);
    }

    public void RefreshButtons(Message? message)
    {
        var friend = profile is { is_friend: true };
        var request = friend ? null : profile?.GetRequest();
        JoinButton.Show(friend && profile!.CanJoin());
        SendChipsButton.Show(friend);
        Offer(UnfriendButton, friend, MethodName.DeleteFriend);
        Offer(AcceptRequestButton, request is { initiated_by_me: false }, MethodName.AcceptFriendRequest);
        Offer(CancelRequestButton, request is { initiated_by_me: false }, MethodName.RejectFriendRequest);
        RequestSentButton.Show(request is { initiated_by_me: true });
        AnswerPlace.Show(friend && KeepsAnswer);
        Offer(AddFriendButton, profile is { is_friend: false, IsCurrentUser: false } && request == null, MethodName.SendFriendRequest);
    }

    [Given]
    public void OnRefresh(Message? message)
    {
        if (profile != null) Setup(profile, cachedInfoText);
    }

    public void RefreshOnFriendAdd(Message message) => Follow(message, OnFriendAdded);

    public void RefreshOnFriendDelete(Message message) => Follow(message, OnFriendDeleted);

    public void RefreshOnRequestAccept(Message message) => Follow(message, OnRequestAccepted);

    public void RefreshOnRequestDismiss(Message message) => Follow(message, OnRequestDismissed);

    /// <summary>A friend came or went, sat down or stood up: there may be a table to join now, or none.</summary>
    public void RefreshOnPresence(Message message) => Follow(message, null);

    protected override void Build()
    {
        base.Build();
        Compose(Row(16,
            Avatar,
            Column(4, BuildName(), InfoLabel = Kit.Note()).Align(Edge.Left).Loose(),
            Ui.Space(),
            ButtonContainer = Row(8,
                JoinButton = Kit.BrassButton("…", Join).Icon("icons/play").Key("profile", "BTN_JOIN"),
                SendChipsButton = Button("…", SendChips).Icon("icons/send").Key("profile", "BTN_SEND_CHIPS"),
                AnswerPlace = Picture("").In(Color.Clear).Size(AnswerWidth, 48).Node,
                AcceptRequestButton = Kit.BrassButton("…", Accept).Icon("icons/check").Key("profile", "BTN_ACCEPT_REQUEST").Size(AnswerWidth, 0),
                AddFriendButton = Button("…", AddFriend).Icon("icons/addfriend").Key("profile", "BTN_ADD_FRIEND"),
                RequestSentButton = Kit.FlatButton("…", ShowProfile).Icon("icons/clock").Key("profile", "REQUEST_SENT"),
                CancelRequestButton = Kit.FlatButton("…", Dismiss).Key("profile", "BTN_CANCEL_REQUEST").Size(EndWidth, 0),
                UnfriendButton = Kit.FlatButton("…", Unfriend).Key("profile", "BTN_UNFRIEND").Size(EndWidth, 0)).Loose()).Align(Edge.Left).Stretch(18, 0, 18, 0));
        AnswerPlace.Add(new TooLate());
        RefreshButtons(null);
    }

    protected override void OnEnabled()
    {
        subscriptions.Add(NotificationType.FRIEND_LOGGED_IN, RefreshOnPresence);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_OUT, RefreshOnPresence);
        subscriptions.Add(NotificationType.FRIEND_GAME_ADDED, RefreshOnPresence);
        subscriptions.Add(NotificationType.FRIEND_GAME_LEFT, RefreshOnPresence);
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_ADDED, RefreshOnFriendAdd);
        subscriptions.Add(NotificationType.FRIEND_DELETED, RefreshOnFriendDelete);
        subscriptions.Add(NotificationType.FRIEND_ADDED, RefreshOnRequestAccept);
        subscriptions.Add(PlayerCallbacks.FRIEND_REQUEST_CANCELED, RefreshOnRequestDismiss);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        subscriptions.Clear();
    }

    private void Put(string id, string name, bool vip, string infoText)
    {
        ShowPlayer(id, name, vip);
        cachedInfoText = infoText;
        InfoLabel.Show(infoText != "").Text = infoText;
    }

    // A list that is ordered anew while an answer is under way must not look as if nobody had clicked.
    private void Offer(Button button, bool on, MethodName request)
    {
        button.Show(on);
        if (on) Requests.Resume(button, request, [profile!.id]);
    }

    private void Follow(Message message, CallbackEx.CallbackFunction? tell)
    {
        if (profile == null || message.PlayerId() != profile.id) return;
        if (Player.getProfile(profile.id) is { } known) profile = new PlayerProfile(known);
        RefreshButtons(message);
        tell?.Invoke(message);
    }

    private void Join() => profile?.Join(JoinButton);

    private void SendChips() => profile?.SendChips();

    private void AddFriend() => profile?.AddFriend(by: AddFriendButton);

    private void Unfriend() => profile?.Unfriend(confirm: true, by: UnfriendButton);

    private void Accept() => profile?.GetRequest()?.Accept(by: AcceptRequestButton);

    private void Dismiss() => profile?.GetRequest()?.Dismiss(by: CancelRequestButton);

    // A second click on an answer ends here, not at the row below.
    private sealed class TooLate : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent e) { }
    }
}
