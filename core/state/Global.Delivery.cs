using core.models.players;
using core.state.shop;

namespace core.state;

/// <summary>Prizes that are sent to the player, and the addresses they go to.</summary>
public static partial class Global
{
    // A request's time-out, and the place of its refusal's callback in a batch.
    private const int AnswerSeconds = 10, RefusalAt = 4;

    // The server wants something in every field of an address, also for a prize that goes by e-mail.
    private const string NoAddress = "-";

    public static List<DeliveryItem> delivery_list = [];

    /// <summary>How many of the lists that it is made of have yet to come. An answer to an earlier fetch counts as well.</summary>
    public static int delivery_lists_awaited { get; private set; }

    /// <summary>The countries a prize can be sent to: {iso, name}.</summary>
    public static List<Record> countries = [];

    /// <summary>How many prizes wait for an address.</summary>
    public static int delivery_unfilled_count =>
        delivery_list.Count(item => item.is_pending && !item.is_filled);

    public static void clearDeliveryList() => (delivery_list, delivery_lists_awaited) = ([], 0);

    /// <summary>A prize that is announced while the list is fetched comes twice, and is kept once.</summary>
    public static void addDeliveryItem(DeliveryItem d)
    {
        if (d.id != 0) delivery_list.RemoveAll(item => item.id == d.id);
        delivery_list.Add(d);
    }

    public static void onDeliveryItemAdded() => announce(GlobalCallbacks.DELIVERY_ITEM_ADDED);

    /// <summary>
    /// Asks the four managers that give prizes; their replies fill the list, in any order, and the last one completes it.
    /// </summary>
    public static void fetchDeliveryList(API api, Action<Message>? callback = null)
    {
        Player.self.delivery_fetch_in_progress = true;
        clearDeliveryList();
        MethodName[] lists = [MethodName.ListMyXpGifts, MethodName.ListMyRandomSpecGifts, MethodName.ListMyCasinoPrizes, MethodName.ListMySpecPrizes];
        delivery_lists_awaited = lists.Length;
        Action<Message> loaded = reply =>
        {
            // Each that comes after the end completes it again.
            if (--delivery_lists_awaited > 0 && Player.self.delivery_fetch_in_progress) return;
            onDeliveryItemsLoaded();
            callback?.Invoke(reply);
        };
        api.callMBatch([.. lists.Select(list => new List<object?> { list, null, null, loaded })]);
    }

    /// <summary>The same with a callback given by object and method name.</summary>
    [Given]
    public static void fetchDeliveryListCs(API api, object? callback_obj, string? callback_funct)
    {
        var method = callback_funct == null
            ? null
            : callback_obj?.GetType().GetMethod(callback_funct, [typeof(Message)]);
        fetchDeliveryList(api, method?.CreateDelegate<Action<Message>>(callback_obj));
    }

    /// <summary>Completes a fetch: what is pending comes first, and of that the newest.</summary>
    public static void onDeliveryItemsLoaded()
    {
        delivery_list = [.. delivery_list.OrderByDescending(item => item.is_pending).ThenByDescending(item => item.date)];
        announce(GlobalCallbacks.DELIVERY_ITEMS_LOADED);
        if (Player.self.delivery_fetch_in_progress
            || (!Player.self.delivery_fetched && delivery_unfilled_count > 0))
        {
            Player.self.delivery_fetch_in_progress = false;
            announce(GlobalCallbacks.DELIVERY_VIEW_OPEN);
        }
        Player.self.delivery_fetched = true;
    }

    public static ContactForm dataToForm(string name, string country, string city, string zip, string street,
        string email, string note) =>
        new() { name = name, country = country, city = city, zip = zip, street = street, email = email, note = note };

    /// <summary>
    /// Notes the address in the item and gives the request that sends it. A refusal takes the note back.
    /// </summary>
    public static List<object?> updateDeliveryItem(DeliveryItem item, ContactForm form,
        Action<bool>? answered = null)
    {
        var (was_filled, old_form) = (item.is_filled, item.form_data);
        item.form_data = !item.is_email_only ? form
            : dataToForm(form.name, old_form.country, old_form.city, old_form.zip, old_form.street, form.email, old_form.note);
        item.is_filled = true;
        return undoable(
            MethodName.SetDeliveryItemContactData,
            [Values.Text(item.id), form.name, postal(form.country), postal(form.city), postal(form.zip), postal(form.street), form.email, form.note],
            () => (item.is_filled, item.form_data) = (was_filled, old_form), answered);

        string postal(string text) => text == "" && item.is_email_only ? NoAddress : text;
    }

    /// <summary>
    /// Takes what is new in the form over into the own address and gives the request
    /// that stores it; none when nothing is new.
    /// </summary>
    public static List<object?>? updateSelfContact(ContactForm form)
    {
        var old = Player.self.contact;
        var contact = new ContactForm
        {
            name = newer(form.name, old?.name),
            country = newer(form.country, old?.country),
            city = newer(form.city, old?.city),
            zip = newer(form.zip, old?.zip),
            street = newer(form.street, old?.street),
            email = newer(form.email, old?.email),
        };
        List<object?> parameters = [contact.name, contact.country, contact.city, contact.zip, contact.street, contact.email];
        if (parameters.SequenceEqual([old?.name ?? "", old?.country ?? "", old?.city ?? "", old?.zip ?? "", old?.street ?? "", old?.email ?? ""]))
            return null;
        // The server keeps only whole addresses.
        if (parameters.Contains("")) return null;
        Player.self.contact = contact;
        return undoable(MethodName.SetProfileContactData, parameters, () => Player.self.contact = old);

        static string newer(string text, string? stored) => text != "" ? text : stored ?? "";
    }

    /// <summary>Gives a prize its address; the callback hears whether the server took it.</summary>
    [Given]
    public static void fillDeliveryForm(API api, DeliveryItem item, ContactForm form,
        Action<bool>? done = null) =>
        fillForms(api, [item], form, done);

    /// <summary>
    /// Gives every prize of the list the same address; the callback hears whether the server took it for all.
    /// </summary>
    [Given]
    public static void fillAllDeliveryForms(API api, ContactForm form, Action<bool>? done = null) =>
        fillForms(api, delivery_list, form, done);

    private static void fillForms(API api, List<DeliveryItem> items, ContactForm form, Action<bool>? done)
    {
        var answers = new List<bool>();
        var batch = items.ConvertAll(item => updateDeliveryItem(item, form, answered));
        if (updateSelfContact(form) is { } contact) batch.Add(contact);
        try
        {
            api.callMBatch(batch);
        }
        catch
        {
            // Nothing was sent: some field breaks the server's rules.
            done = null;
            foreach (var request in batch) ((Action<Message>)request[RefusalAt]!)(null!);
            throw;
        }

        void answered(bool taken)
        {
            answers.Add(taken);
            if (answers.Count == items.Count) done?.Invoke(!answers.Contains(false));
        }
    }

    // An acknowledgement always has a callback: without one it would leave the
    // refusal's waiting for another request.
    private static List<object?> undoable(MethodName method, List<object?> parameters, Action undo,
        Action<bool>? answered = null)
    {
        Action<Message> taken = _ => answered?.Invoke(true);
        Action<Message> refused = _ =>
        {
            undo();
            answered?.Invoke(false);
        };
        // Unanswered, both go after a while, or they would take the answer to the next try.
        return [method, parameters, null, taken, refused, AnswerSeconds];
    }
}
