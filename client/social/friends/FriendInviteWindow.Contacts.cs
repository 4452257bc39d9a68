namespace client.social.friends;

// Filling a row from a platform's list of contacts, where a person may have several addresses.
public sealed partial class FriendInviteWindow
{
    private Address? contactSelectorAddress;
    private string chosenEmail = "";

    public Node EmailSelectPanel = null!, EmailSelectParent = null!;

    [Given] public void OpenContacts() { }

    [Given]
    public void OnContactSelect(string name, IReadOnlyList<string> numbers, IReadOnlyList<string> emails)
    {
        var valid = emails.Where(CredentialRules.IsEmailValid).ToList();
        if (valid.Count == 0) WindowManager.Instance.MessageBox(Localized.Get("invites", "CONTACT_HAS_NO_EMAIL"));
        else if (valid.Count == 1) FillFromContact(valid[0]);
        else EmailSelector(valid);
    }

    public void AcceptEmailSelector()
    {
        FillFromContact(chosenEmail);
        EmailSelectPanel.Show(false);
    }

    public void CancelEmailSelector() => EmailSelectPanel.Show(false);

    private void EmailSelector(List<string> emails)
    {
        EmailSelectParent.DestroyChildren();
        foreach (var email in emails)
        {
            var choice = Tab(email, EmailSelectParent.Get<ToggleGroup>());
            EmailSelectParent.Holding(choice);
            choice.Changed.Add(on => chosenEmail = on ? email : chosenEmail);
            choice.IsOn = email == emails[0];
        }
        chosenEmail = emails[0];
        EmailSelectPanel.Show();
    }

    private void FillFromContact(string email)
    {
        if (contactSelectorAddress.Exists()) contactSelectorAddress.Input.Text = email;
    }

    private Node BuildEmailSelector()
    {
        EmailSelectParent = Column(4).Fill().Align(Edge.Top);
        EmailSelectParent.Add(new ToggleGroup());
        return Dialog.Of(Kit.Title().Key("invites", "INVITE_EMAIL"), Box(
            Scroll(EmailSelectParent).Stretch(0, 0, 0, 64),
            Kit.BrassButton("…", AcceptEmailSelector).Key("generic", "OK").Size(200, 48).At(Edge.Bottom)), 540, 400, CancelEmailSelector);
    }
}
