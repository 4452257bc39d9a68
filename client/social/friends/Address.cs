using core.api;

namespace client.social.friends;

/// <summary>One e-mail address of an invitation. It says when what is typed is none.</summary>
public sealed class Address : Component
{
    public TextInput Input = null!;
    public Button DeleteButton = null!, ContactButton = null!;
    public Label InvalidEmailText = null!;

    /// <summary>Empty for a blank row.</summary>
    public string Email => Input.Text.Trim();

    public bool IsValid() => CredentialRules.IsEmailValid(Email);

    protected override void Build()
    {
        Node.Add(new RowColumn { Vertical = true, Gap = 4, Stretch = true });
        Compose(
            Row(4,
                Input = Input().Key("invites", "INVITE_EMAIL").Grow(),
                // A desktop has no list of contacts to pick from.
                ContactButton = Kit.FlatIcon("icons/user").Show(false),
                DeleteButton = Kit.FlatIcon("icons/close")).Named("Panel"),
            InvalidEmailText = Kit.Note().In(Look.Bad).Key("invites", "INVITE_EMAIL_INVALID").Show(false));
        // Tab leads from one address to the next.
        DeleteButton.IsPart = true;
        Input.MaxLength = MethodName.InvitePlayerEmail.MaxLength("recipients");
        Input.Changed.Add(Check);
    }

    private void Check(string text)
    {
        Input.HasError = Email != "" && !IsValid();
        InvalidEmailText.Show(Input.HasError);
    }
}
