using core.api;

namespace client.social.friends;

/// <summary>Invites people by e-mail: the player's own address, a message, and as many addresses as wanted.</summary>
public sealed partial class FriendInviteWindow : Window
{
    private readonly List<Address> addresses = [];

    public int DefaultAddressCount = 3;
    public TextInput EmailField = null!, MessageField = null!;
    public Label EmailText = null!;
    public Button SendButton = null!, Adder = null!;
    public Node AddressParent = null!;
    public ScrollView AddressScroller = null!;

    private string OwnEmail => EmailField.Text.Trim();

    private List<Address> Filled => addresses.FindAll(address => address.Email != "");

    public override void OnOpened()
    {
        Clear();
        AddEmptyAddressFields();
        if (MessageField.Text == "") MessageField.Text = Localized.Get("invites", "MESSAGE_DEFAULT");
        OwnEmailValueChanged(EmailField.Text);
        (OwnEmail == "" ? EmailField : addresses[0].Input).Edit();
    }

    public override void OnPlayerGone()
    {
        EmailField.SetSilently("");
        MessageField.SetSilently("");
        Clear();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        EmailSelectPanel.Show(false);
    }

    public void OwnEmailValueChanged(string text)
    {
        var (key, colour) = text.Trim() == "" ? ("INVITE_EMAIL", Color.White)
            : CredentialRules.IsEmailValid(text.Trim()) ? ("INVITE_EMAIL_VALID", Look.Good)
            : ("INVITE_EMAIL_INVALID", Look.Bad);
        EmailText.Show(text.Trim() != "").In(colour).Text = Localized.Get("invites", key);
        ValidateSend();
    }

    public void AddNew()
    {
        AddAddress("").Input.Edit();
        AddressScroller.ShowEnd();
    }

    [Given]
    public void PromptForAddress() =>
        WindowManager.Instance.PromptText(Localized.Get("invites", "INVITE_EMAIL"), "", TextKind.Email, OnEmailEntered, null, CheckAddress);

    /// <summary>One request after the other, each with as many addresses as fit into it.</summary>
    public void SendInvitations()
    {
        if (answer.IsWaiting) return;
        answer.Begin();
        Send(MessageField.Text, OwnEmail, Filled);
    }

    protected override void Build()
    {
        ID = WindowID.InviteFriends;
        HeaderSettings.Icon = "icons/mail";
        var postcard = Kit.Well(
            Tray.Light(240).At(Edge.Top),
            Picture("goods/postcard").Size(220, 220).At(Edge.Top, 0, 8),
            Column(8, Caption("MESSAGE"), MessageField = Input().Size(0, 170)).Fill().Size(Tray.Width - 32, 0).At(Edge.Bottom, 0, 16));
        var own = Column(8,
            Row(8, Caption("OWN_EMAIL"), Space(), EmailText = Kit.Note()),
            EmailField = Input().Key("invites", "INVITE_EMAIL")).Fill().Size(Tray.RoomBeside, 0).At(Edge.TopLeft);
        Adder = Kit.FlatButton("…", AddNew).Icon("icons/plus").Key("invites", "BTN_ADD");
        AddressScroller = Scroll(AddressParent = Column(8, Adder).Fill().Align(Edge.Top).Pad(0, 0, 12, 0)).Stretch(0, 25, -12, 0);
        SendButton = Kit.MainButton("…", SendInvitations).Key("invites", "BTN_SEND").Stretch();
        SendButton.Rect.SetInset(Edge.Bottom, 0, 56);
        Compose(
            Tray.Sheet(Kit.Title("", 46).Key("invites", "TITLE"), postcard, Box(
                own,
                Box(Caption("RECIPIENTS").At(Edge.TopLeft), AddressScroller).Stretch(0, 96, 0, 72),
                SendButton)),
            EmailSelectPanel = BuildEmailSelector());
        EmailField.MaxLength = MethodName.InvitePlayerEmail.MaxLength("from");
        EmailField.Changed.Add(OwnEmailValueChanged);
        MessageField.MaxLength = MethodName.InvitePlayerEmail.MaxLength("message");
        MessageField.SeveralLines = true;

        static Label Caption(string key) => Kit.Note().Bold().Key("invites", key);
    }

    private static bool CheckAddress(string text, out string message)
    {
        var valid = CredentialRules.IsEmailValid(text);
        message = Localized.Get("invites", valid ? "INVITE_EMAIL_VALID" : "INVITE_EMAIL_INVALID");
        return valid;
    }

    private void OnEmailEntered(string email) => AddAddress(email);

    private Address AddAddress(string email)
    {
        var row = new Address().Built();
        AddressParent.Holding(row);
        Adder.Node.Index = int.MaxValue;
        addresses.Add(row);
        row.Input.Text = email;
        row.Input.Changed.Add(_ => ValidateSend());
        row.DeleteButton.Clicked.Add(() => Remove(row));
        row.ContactButton.Clicked.Add(() => contactSelectorAddress = row);
        ValidateSend();
        return row;
    }

    private void AddEmptyAddressFields()
    {
        for (var i = 0; i < DefaultAddressCount; i++) AddAddress("");
    }

    private void Remove(Address row)
    {
        addresses.Remove(row);
        row.Node.Destroy();
        ValidateSend();
    }

    private void Clear() => addresses.ToList().ForEach(Remove);

    private void ValidateSend() =>
        SendButton.Interactable = Filled is { Count: > 0 } filled && filled.TrueForAll(row => row.IsValid())
            && CredentialRules.IsEmailValid(OwnEmail);

    private void Send(string message, string from, List<Address> rows)
    {
        var batch = FirstBatch(rows);
        try
        {
            Requests.Ask(MethodName.InvitePlayerEmail, [message, from, Joined(batch)],
                onAnswer: _ => OnInvitationsSent(message, from, batch, [.. rows.Except(batch)]),
                onRefusal: _ => answer.End(),
                words: refusal => refusal.Outcome switch
                {
                    Outcome.Undone => null,
                    Outcome.Uncertain => Localized.Get("invites", "INVITATIONS_UNANSWERED"),
                    _ => Localized.Get("invites", "INVITATIONS_FAILED"),
                });
        }
        catch (Exception error)
        {
            Log.Exception(error, "sending invitations");
            answer.End();
            WindowManager.Instance.MessageBox(Localized.Get("invites", "INVITATIONS_FAILED"));
        }
    }

    private static List<Address> FirstBatch(List<Address> rows)
    {
        var batch = rows.ToList();
        var room = MethodName.InvitePlayerEmail.MaxLength("recipients");
        while (batch.Count > 1 && Joined(batch).Length > room) batch.RemoveAt(batch.Count - 1);
        return batch;
    }

    private static string Joined(List<Address> rows) => string.Join(',', rows.Select(row => row.Email));

    // Those who have their invitation leave the form, so that a second try after a failure doesn't write to them again.
    private void OnInvitationsSent(string message, string from, List<Address> batch, List<Address> rest)
    {
        batch.ForEach(Remove);
        if (rest.Count > 0)
        {
            Send(message, from, rest);
            return;
        }
        WindowManager.Instance.MessageBox(Localized.Get("invites", "INVITATIONS_SENT"));
        // Whoever has left meanwhile may have begun the next ones.
        if (!answer.IsWaiting) return;
        answer.End();
        Clear();
        AddEmptyAddressFields();
    }
}
