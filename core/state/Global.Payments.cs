using core.state.shop;

namespace core.state;

/// <summary>Ways to pay, and the packages on sale.</summary>
public static partial class Global
{
    private const string AnyProvider = "__ALL__";

    /// <summary>The ones the player may choose from.</summary>
    public static List<PaymentProvider> available_payment_providers = [];
    public static PaymentProvider? default_payment_provider;

    /// <summary>A provider with a list here sells only the store products on it.</summary>
    public static Dictionary<PaymentProvider, List<PackageRestriction>> restrict_packages = [];

    /// <summary>The last list of each kind.</summary>
    public static Dictionary<PaymentItemType, PaymentPackageList> payment_packages = [];

    /// <summary>The most that any package has held since the start.</summary>
    public static double max_chip_amount;
    public static string? paypal_return_url;
    public static string? paypal_cancel_url;

    public static bool global_bonus_enabled;

    /// <summary>The deposit bonus that every player gets; none while there is no campaign.</summary>
    public static GlobalBonus? global_bonus;

    /// <summary>Set while the answer about deposit bonuses is awaited, so that nobody asks twice.</summary>
    public static bool bonus_req_lock;
    public static bool bonus_token_req_lock;

    public static bool PaymentProviderExists(string? provider) => StringToPaymentProvider(provider) != null;

    /// <summary>The provider of that name, however it is spelt; none when there is no such one.</summary>
    public static PaymentProvider? StringToPaymentProvider(string? provider) =>
        provider == AnyProvider ? PaymentProvider.ALL : Enums.FromTag<PaymentProvider>(provider?.ToUpperInvariant());

    /// <summary>Adds the store products of a comma-separated list to those a provider may sell.</summary>
    public static void ParseRestrictPackages(PaymentProvider provider, string? value, bool is_consumable)
    {
        if (value is null or "null") return;
        restrict_packages[provider] =
        [
            .. value.Split(',').Select(name => new PackageRestriction { name = name, is_consumable = is_consumable }),
            .. restrict_packages.GetValueOrDefault(provider) ?? [],
        ];
    }

    public static void RestrictAvailableProviderTo(PaymentProvider provider) =>
        available_payment_providers = [provider];

    [Given]
    public static void RemoveProviderFromAvailableProviders(PaymentProvider provider) =>
        available_payment_providers = [.. available_payment_providers.Where(other => other != provider)];

    /// <summary>Keeps a list of packages: a header of column names, and rows of cells.</summary>
    public static void onPaymentPackages(
        string? provider, IReadOnlyList<object?> packages_header, IReadOnlyList<object?> packages, PaymentItemType type, string? country)
    {
        var seller = StringToPaymentProvider(provider);
        var allowed = seller is { } known ? restrict_packages.GetValueOrDefault(known) : null;
        var list = new PaymentPackageList { country = country, provider = seller, type = type };
        foreach (var row in Values.Only<IReadOnlyList<object?>>(packages, "packages"))
        {
            var package = new PaymentPackage
            {
                id = Values.Text(cell("id")),
                name = Values.Text(cell("name")),
                currency = Values.Text(cell("curr")),
                price = Values.Number(cell("price")),
                amount = Values.Number(cell("amount")),
                amount_bonus = Values.Number(cell("amount_bonus")),
            };
            if (allowed != null && allowed.All(product => product.name != package.name)) continue;
            list.packages.Add(package);
            if (package.amount > max_chip_amount) max_chip_amount = package.amount;

            object? cell(string column)
            {
                for (var i = 0; i < packages_header.Count && i < row.Count; i++)
                    if (column.Equals(packages_header[i])) return row[i];
                return null;
            }
        }
        payment_packages[type] = list;
        Callback.dispatch(typeof(Global), GlobalCallbacks.PAYMENT_PACKAGES, list);
    }

    [Given]
    public static List<string?> getPaymentPackageNames(string type) =>
        Enums.FromTag<PaymentItemType>(type) is { } item && payment_packages.TryGetValue(item, out var list)
            ? [.. list.packages.Select(package => package.name)]
            : throw new KeyNotFoundException("No packages of the type " + type);

    public static List<string> getRestrictedPaymentPackageNames(PaymentProvider provider,
        bool is_consumable) =>
        [.. (restrict_packages.GetValueOrDefault(provider) ?? []).Where(product => product.is_consumable == is_consumable)
            .Select(product => product.name)];

    public static void onChargeStart(Record data) =>
        Callback.dispatch(typeof(Global), GlobalCallbacks.PAYMENT_START, data);

    public static void onDimocoComplete(Record data) =>
        Callback.dispatch(typeof(Global), GlobalCallbacks.DIMOCO_COMPLETE, data);

    public static void onOTPComplete(bool success) =>
        Callback.dispatch(typeof(Global), GlobalCallbacks.OTP_COMPLETE, new Record { ["success"] = success });

    /// <summary>The language a bank's payment page shows to a player of that country.</summary>
    [Given]
    public static string GeoIPLangToOtpLang(string lang) => lang.ToUpperInvariant() switch
    {
        "AT" or "CH" or "DE" => "de",
        "HU" => "hu",
        _ => "en",
    };

    private static void parseProviders(Record document)
    {
        default_payment_provider ??= StringToPaymentProvider(document.Text("default_payment_provider"));
        available_payment_providers =
            [.. document.List("payment_providers").Select(name => Enums.FromTag<PaymentProvider>(Values.Text(name)?.ToUpperInvariant()))
                .OfType<PaymentProvider>()];
    }

    private static void resetPayments()
    {
        available_payment_providers = [];
        default_payment_provider = null;
        restrict_packages = [];
        payment_packages = [];
        max_chip_amount = 0;
        paypal_return_url = paypal_cancel_url = null;
        global_bonus_enabled = bonus_req_lock = bonus_token_req_lock = false;
        global_bonus = null;
    }
}
