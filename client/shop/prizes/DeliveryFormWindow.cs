/*
 * Collects an address and sends it for each wanted prize, one after the other. Show or SetStateAll
 * notes the prizes in wanting, ShowMode works out from them whether a postal address is needed,
 * and the Validate methods decide whether the button can be pressed. Dispatch then builds the
 * address and starts Send, which calls itself again from each accepted answer until the queue is
 * empty. The queue held in sending marks the batch that this form waits for, and EndWait ignores
 * all others.
 */
using core.models.players;
using core.state;
using core.state.shop;

namespace client.shop.prizes;

/// <summary>Asks where one prize, or all that have no address yet, should be sent.</summary>
public sealed partial class DeliveryFormWindow : Window
{
    // What the form was opened for. The list can't tell later: there a prize has its address as soon as that is on its way.
    private static DeliveryItem[] wanting = [];
    /// <summary>
    /// Changes only the parcel's label and the button's words; what is sent depends on wanting
    /// alone.
    /// </summary>
    private static bool state_all;

    private CountryObj[] countries = [];

    // The core's list that the drop-down was filled from.
    private List<Record>? countriesRead;
    private bool emailOnly = true;

    // What the form waits for, also while the player is elsewhere. Others, sent from an earlier form, may still be on their way.
    private Queue<DeliveryItem>? sending;

    public static void Show(DeliveryItem formItem)
    {
        // Filled before the window is shown, because OnActivated reads it through ShowMode.
        wanting = [formItem];
        state_all = false;
        WindowManager.Instance.ShowWindow(WindowID.DeliveryForm);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        FillCountries();
        ShowMode();
        ValidateEmail(EmailField.Text);
        // Coming back in the middle of a batch takes up the wait again, which keeps Dispatch from
        // starting a second one.
        if (sending != null) answer.Begin();
    }

    public override void OnOpened()
    {
        // A new opening lets go of an earlier batch. That one goes on sending, but its EndWait no
        // longer matches and leaves this form alone.
        sending = null;
        answer.End();
        ChooseCountry();
        var contact = Player.self.contact ?? new ContactForm();
        Prefill(NameField, contact.name);
        Prefill(CityField, contact.city);
        Prefill(ZipField, contact.zip);
        Prefill(StreetField, contact.street);
        Prefill(EmailConfirmField, contact.email);
        Prefill(EmailField, contact.email);
        // Judges both email fields and the form, also when nothing was known to fill in.
        ValidateEmail(EmailField.Text);
        if (NameField.Text == "") NameField.Input.Edit();
    }

    /// <summary>What one player typed is neither shown to the next one nor taken for their address.</summary>
    public override void OnPlayerGone()
    {
        foreach (var field in (Field[])[NameField, CityField, ZipField, StreetField, EmailField, EmailConfirmField, NoteField])
            field.Input.SetSilently("");
        wanting = [];
    }

    public void SetStateAll()
    {
        state_all = true;
        wanting = [.. DeliveryItemsWindow.Unaddressed];
        ShowMode();
    }

    public void ValidateForm(string? text = null)
    {
        // Name and two equal, valid emails are always needed; city, zip and street only when a
        // prize goes by post. The text parameter is ignored and lets the method serve as a Changed
        // handler.
        DispatchButton.Interactable =
            IsFilled(NameField) && CredentialRules.IsEmailValid(EmailField.Text) && EmailField.Text == EmailConfirmField.Text
            && (emailOnly || IsFilled(CityField) && IsFilled(ZipField) && IsFilled(StreetField));
        WriteLabel();
    }

    public void ValidateEmail(string email) => ValidateEmail2(email, checkingOther: false);

    /// <summary>
    /// Passes true because the first email's verdict doesn't depend on the confirmation. The
    /// confirmation's does depend on the first, so ValidateEmail passes false.
    /// </summary>
    public void ValidateEmailConfirm(string email) => ValidateEmailConfirm2(email, checkingOther: true);

    /// <param name="checkingOther">The other field needs no new look.</param>
    public void ValidateEmail2(string email, bool checkingOther)
    {
        Judge(EmailLabel, "EMAIL", email, CredentialRules.IsEmailValid(email));
        // The true stops the two methods from calling each other without end.
        if (!checkingOther) ValidateEmailConfirm2(EmailConfirmField.Text, checkingOther: true);
        ValidateForm();
    }

    /// <inheritdoc cref="ValidateEmail2"/>
    public void ValidateEmailConfirm2(string email, bool checkingOther)
    {
        // Tests only that both are the same. An unusable address typed twice is marked valid here,
        // but ValidateForm still keeps the button off.
        Judge(ConfirmEmailLabel, "CONFIRM_EMAIL", email, email == EmailField.Text);
        if (!checkingOther) ValidateEmail2(EmailField.Text, checkingOther: true);
        ValidateForm();
    }

    public string? LookupCountryByCode(string? code) => Array.Find(countries, country => country.iso == code)?.name;

    public string? LookupCountryByName(string? name) => Array.Find(countries, country => country.name == name)?.iso;

    /// <summary>Sends the address. The player hears of success only when the server has taken it.</summary>
    public void Dispatch()
    {
        // The enter key comes here without passing the button, so its state is checked again.
        if (answer.IsWaiting || !DispatchButton.Interactable) return;
        // Email-only prizes go out with blank postal fields, whatever the hidden ones hold. A
        // country that isn't found is sent as an empty code.
        var address = emailOnly
            ? Global.dataToForm(NameField.Text, "", "", "", "", EmailField.Text, NoteField.Text)
            : Global.dataToForm(NameField.Text, LookupCountryByName(CountryField.Chosen?.Text) ?? "", CityField.Text, ZipField.Text, StreetField.Text,
                EmailField.Text, NoteField.Text);
        answer.Begin();
        // A new queue for each press: Send empties it while wanting stays whole, and EndWait knows
        // the batch by this very object.
        sending = new Queue<DeliveryItem>(wanting);
        Send(address, sending);
    }

    // The countries come a moment after the login.
    protected override void OnFrame() => FillCountries();

    private static bool IsFilled(Field field) => field.Text != "";

    private static void Prefill(Field field, string known)
    {
        // An unknown value leaves standing what the field already holds.
        if (known != "") field.Text = known;
    }

    private static void Judge(Label caption, string key, string text, bool fine)
    {
        // With the key EMAIL, an empty text gives EMAIL in a neutral colour, a bad one
        // EMAIL_INVALID and a good one EMAIL_VALID.
        caption.Text = Localized.Get("bonusshop", text == "" ? key : key + (fine ? "_VALID" : "_INVALID"));
        caption.Color = text == "" ? Look.Mist : fine ? Look.Good : Look.Bad;
    }

    private void FillCountries()
    {
        // Compares the list objects, not their contents, so the call in each frame costs next to
        // nothing. A list changed in place would go unnoticed.
        if (countriesRead == Global.countries) return;
        countriesRead = Global.countries;
        // Remembered by name before the options are replaced, so that the choice can be found
        // again in the new list.
        var chosen = CountryField.Chosen?.Text;
        countries = QuorraObj.GetArray<CountryObj>(countriesRead);
        CountryField.Options = [.. countries.Select(country => new Option(country.name))];
        ChooseCountry(chosen);
    }

    private void ChooseCountry(string? chosen = null)
    {
        var own = Player.self.contact?.country;
        // What was chosen before comes first, then the country of the saved contact, and only
        // without one the country from geoip. No match gives null, and the drop-down is left
        // alone.
        var name = chosen ?? LookupCountryByCode(string.IsNullOrEmpty(own) ? Player.self.geoip_country : own);
        Log.Plain($"{name} - {Player.self.geoip_country} - {own}");
        if (name != null) CountryField.SetSilently(Array.FindLastIndex(countries, country => country.name == name));
    }

    private void ShowMode()
    {
        // A single prize that goes by post brings up the whole address. With no prizes at all this
        // is true.
        emailOnly = wanting.All(prize => prize.is_email_only);
        PostalAddress.Show(!emailOnly);
        Parcel.Put(wanting.FirstOrDefault(), isForAll: state_all);
        DispatchButton.Key("shipping", state_all ? "DISPATCH_ALL" : "DISPATCH");
        ValidateForm();
    }

    /// <summary>
    /// Each accepted prize leads to the next. If the second of three is refused, the first stays
    /// sent and the third is never asked for.
    /// </summary>
    private void Send(ContactForm address, Queue<DeliveryItem> prizes)
    {
        if (!prizes.TryDequeue(out var prize))
        {
            // The address becomes the player's own contact only after the whole batch was taken.
            if (Global.updateSelfContact(address) is { } contact) Requests.Ask(contact, Requests.Silence);
            // Whoever has left meanwhile only hears of it.
            if (EndWait(prizes)) WindowManager.Instance.ShowWindow(WindowID.DeliveryItems);
            WindowManager.Instance.MessageBox(Localized.Get("shipping", "MESSAGE_SUCCESS"));
            return;
        }
        try
        {
            Requests.Ask(Global.updateDeliveryItem(prize, address, taken =>
            {
                if (taken) Send(address, prizes);
                else EndWait(prizes);
            }), words: refusal => refusal.IsUnanswered ? null : Localized.Get("shipping", "MESSAGE_FAILURE"));
        }
        catch (ArgumentException)
        {
            // If the request can't be made, no answer will come to end the wait.
            EndWait(prizes);
            WindowManager.Instance.MessageBox(Localized.Get("shipping", "MESSAGE_FAILURE"));
        }
    }

    private bool EndWait(Queue<DeliveryItem> prizes)
    {
        if (prizes != sending) return false;
        sending = null;
        // Read before End, which finishes the wait. The result tells Send whether the player is
        // still at the form and may be taken to the prize list.
        var isHere = answer.IsWaiting;
        answer.End();
        return isHere;
    }
}
