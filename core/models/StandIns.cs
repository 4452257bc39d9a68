/*
 * Gives the code of this namespace the Global, GameManager and Localization it binds to, as a type
 * in core.models is found before one that a using line brings in. The fields can be read and start
 * as null, zero or false, while calling any of the methods throws NotImplementedException.
 */
using core.models.players;
using core.runtime;
using core.state.alerts;
using core.state.shop;

// For some minutes only: whoever brings the real Global, GameManager and Localization deletes this file.
namespace core.models;

internal static class Global
{
    public static List<PaymentProvider>? available_payment_providers = null;
    public static double max_chip_amount = 0;
    public static bool global_bonus_enabled = false;
    public static Bonus? global_bonus = null;

    public static void onNotification(NotificationType type, Record data) => throw new NotImplementedException();

    public static bool PaymentProviderExists(string provider) => throw new NotImplementedException();

    public static PaymentProvider? StringToPaymentProvider(string provider) => throw new NotImplementedException();

    internal sealed class Bonus
    {
        /// <summary>
        /// The default is the first moment of year 1, not null, so a null check can't tell that it
        /// was never set.
        /// </summary>
        public DateTime created = default;
        public int percent = 0;
        public int secs_left = 0;
    }
}

internal static class GameManager
{
    public static void updatePlayerColorNote(string id, ColorNote note) => throw new NotImplementedException();

    public static double totalGameBalance() => throw new NotImplementedException();
}

internal static class Localization
{
    public static string getString(string module, string key) => throw new NotImplementedException();
}
