using client.games.casino.slots;
using core.state;
using core.state.catalogue;

namespace client.lobby.chooser;

// The catalogue of the client's configuration becomes the carousel, once.
public sealed partial class GameChooserWindow
{
    private bool chooser_inited;

    /// <summary>Whether a game of the catalogue can be offered.</summary>
    public static bool IsGameValid(CatalogueGame game)
    {
        if (GameEntry.IsValid(game.manager_iname)) return true;
        Log.Warning("Requested invalid game " + game.manager_iname);
        return false;
    }

    public void InitChooser()
    {
        chooser_inited = true;
        foreach (var category in GameManager.available_game_categories)
        {
            var key = category.name.ToUpperInvariant();
            // The game called roulette has taken the plain key.
            GameChooserComp.AddGameWithSubs(key == "ROULETTE" ? "ROULETTE_CATEGORY" : key, GetCategoryIcon(category.name),
                () => SetJackpotBar(true, category.name), CloseJackpotBar,
                [.. GameManager.getAvailableGames(category.name).Where(IsGameValid).Select(SubGame)]);
        }
    }

    private static GameChooserComponent.SubGame SubGame(CatalogueGame game)
    {
        var manager = game.manager_iname;
        return new(GetGameIcon(game), manager.ToUpperInvariant(), () => GameEntry.Enter(manager), manager);
    }

    private static Sprite? GetCategoryIcon(string categoryName) => Icon("category_" + categoryName);

    // The editions of a slot machine share its picture.
    private static Sprite? GetGameIcon(CatalogueGame game) =>
        Icon(SlotData.SkinFromManager(game.manager_iname)?.Manager ?? game.manager_iname.Replace('*', '+'), game.icon);

    private static Sprite? Icon(string name, string path = "")
    {
        var icon = Assets.Picture("tiles/" + name.ToLowerInvariant());
        if (icon == null) Log.Error($"The game chooser has no picture \"{name}\"{(path == "" ? "" : $" ({path})")}");
        return icon;
    }

    /// <summary>The screen is nearer to 16:9 than to 4:3.</summary>
    [Given] public static bool IsWideAspect() => (float)Screen.Width / Screen.Height > (16f / 9 + 4f / 3) / 2;
}
