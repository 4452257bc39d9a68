/*
 * Lays out the delivery form and keeps the parcel's label in step with what is typed. Changes in
 * the email fields go to their own checks, those in name, city, zip and street straight to
 * ValidateForm; both ways end in WriteLabel. The button and the enter key both lead to Dispatch.
 */
namespace client.shop.prizes;

// The prize with its parcel's label, then who it is for, then the postal address.
public sealed partial class DeliveryFormWindow
{
    private const float FieldWidth = 256, Gap = 18;

    public Field NameField = null!, CityField = null!, ZipField = null!, StreetField = null!;
    public Field EmailField = null!, EmailConfirmField = null!, NoteField = null!;
    public Dropdown CountryField = null!;
    /// <summary>
    /// Held as one node so that ShowMode can hide the whole postal column when the prizes need only
    /// an email.
    /// </summary>
    public Node PostalAddress = null!;
    public Button DispatchButton = null!;
    public Parcel Parcel = new();

    /// <summary>
    /// Has no fixed key in Build, because Judge rewrites this caption with each verdict.
    /// </summary>
    public Label EmailLabel => EmailField.Caption;

    public Label ConfirmEmailLabel => EmailConfirmField.Caption;

    protected override void Build()
    {
        ID = WindowID.DeliveryForm;
        HeaderSettings.Icon = "icons/parcel";
        var person = Column(Gap,
            NameField = Line(30).Key("shipping", "NAME"),
            EmailField = Line(50),
            EmailConfirmField = Line(50),
            NoteField = Line(100).Key("shipping", "NOTE")).Fill().Grow();
        PostalAddress = Column(Gap,
            Kit.Captioned(Kit.Note().Key("shipping", "COUNTRY").Size(0, 18), CountryField = Dropdown().Size(FieldWidth, 50)),
            CityField = Line(30).Key("shipping", "CITY"),
            ZipField = Line(16).Key("shipping", "ZIP"),
            StreetField = Line(50).Key("shipping", "STREET"));
        Compose(Tray.Sheet(Kit.Title("", 46).Key("shipping", "FORM_TITLE"), Parcel, Box(
            Row(12, person, PostalAddress).Align(Edge.Top),
            DispatchButton = Kit.MainButton("…", Dispatch).Size(Tray.RoomBeside, 56).At(Edge.Bottom))));
        EmailField.Input.For(TextKind.Email).Changed.Add(ValidateEmail);
        EmailConfirmField.Input.For(TextKind.Email).Changed.Add(ValidateEmailConfirm);
        // Note and country are left out: ValidateForm doesn't ask for them and the label doesn't
        // show them.
        foreach (var field in (Field[])[NameField, CityField, ZipField, StreetField])
            field.Input.Changed.Add(ValidateForm);
    }

    private void WriteLabel()
    {
        var name = (NameField.Text, Localized.Get("shipping", "NAME"));
        var street = (StreetField.Text, Localized.Get("shipping", "STREET"));
        // Trim drops the blank that is left when only one of the two is filled: no zip and "Bonn"
        // gives "Bonn".
        var city = ($"{ZipField.Text} {CityField.Text}".Trim(), Localized.Get("shipping", "CITY"));
        if (emailOnly) Parcel.Address(name, (EmailField.Text, Localized.Get("bonusshop", "EMAIL")));
        else Parcel.Address(name, street, city);
    }

    // No field takes more than the server does.
    private Field Line(int mostLetters)
    {
        var field = Kit.Field("", "", FieldWidth);
        // Enter may be pressed in a half-filled form; Dispatch itself checks the button's state
        // and then does nothing.
        field.Input.OnEnter(Dispatch).MaxLength = mostLetters;
        return field;
    }
}
