namespace client.ui.start;

/// <summary>What must be said before the table of texts has come.</summary>
public sealed record BuiltInTexts(string ConnectionError, string Retry, string Update, string Yes, string No,
    string ForcedUpdate)
{
    private static readonly BuiltInTexts english = new(
        "Connection error. Please check your connection and try again.",
        "Try again",
        "There is a new update available in the store! It is strongly advised that you update before playing.\nDo you wish to update now?",
        "Yes",
        "No",
        "Update required! When you hit the OK button, you will be redirected to the app store, where you can update the game!");

    private static readonly BuiltInTexts hungarian = new(
        "Kapcsolódási hiba. Kérlek, ellenőrizd az internet kapcsolatodat, és próbáld újra!",
        "Újra",
        "Új frissítés érhető el a boltban! Erősen ajánlott ennek a letöltése belépés előtt.\nSzeretnéd most frissíteni?",
        "Igen",
        "Nem",
        "Frissítés szükséges! Az OK gombra kattintva átirányítunk az alkalmazás boltba, ahonnan frissítheted a játékot!");

    /// <summary>In the player's language, or in another one where none is set.</summary>
    public static BuiltInTexts In(string otherwise)
    {
        var language = Settings.GetString("language", "");
        return (language == "" ? otherwise : language) == "en_US" ? english : hungarian;
    }
}
