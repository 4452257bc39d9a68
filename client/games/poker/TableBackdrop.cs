using core.models.poker;
using core.state;

namespace client.games.poker;

/// <summary>
/// The picture of the table: the room of a tournament or of the brand, when there
/// is one, else the player's choice.
/// </summary>
public sealed class TableBackdrop : Component
{
    // The picture that was asked for last: an older answer may still be on its way.
    private string wanted = "";

    public void Choose(TexasHoldem table)
    {
        var image = Node.Get<Image>()!;
        var address = wanted = AddressFor(table) ?? "";
        if (address == "")
        {
            image.Sprite = BackgroundChooserWindow.GetSprite(table.selected_background);
            return;
        }
        image.Sprite ??= BackgroundChooserWindow.GetSprite(null);
        FileCache.Instance.DownloadCachedSprite(address, Put, problem =>
        {
            Log.Error($"Unable to download tournament background \"{address}\":\n{problem}");
            Put(BackgroundChooserWindow.GetSprite(table.selected_background));
        });

        void Put(Sprite? picture)
        {
            if (address == wanted) image.Sprite = picture;
        }
    }

    private static string? AddressFor(TexasHoldem table) =>
        !table.is_tournament ? ClientConfig.GameBackgroundURLs?.Text("tpoker_holdem_nl_jp")
        : table.table_bg_img_url_str is { Length: > 0 } address ? address
        : Localization.getLocaleObjectValue(table.table_bg_img_url_locale);
}
