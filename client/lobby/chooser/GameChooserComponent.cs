using core.state;

namespace client.lobby.chooser;

/// <summary>
/// The row of categories. A click on one unfolds its games beside it, closes the
/// one that was open, and scrolls there.
/// </summary>
public sealed partial class GameChooserComponent : Component
{
    private readonly Subscriptions subscriptions = new();
    private readonly List<Game> games = [];
    private int currentCategory = -1;
    private bool animating, ready;

    /// <summary>Appends a category with its games.</summary>
    public void AddGameWithSubs(string localeKey, Sprite? icon, Action? onOpen, Action? onClose,
        SubGame[] subGames)
    {
        var game = Add(new Game(icon, localeKey, null, subGames) { OnOpen = onOpen, OnClose = onClose });
        foreach (var (place, sub) in game.SubGames.Index())
        {
            sub.Display = new SubGameTile { Gap = place == 0 ? TileGap : 12 }.Built();
            sub.Display.Draw(sub.Icon);
            sub.Display.Button.Clicked.Add(sub.OnClick);
            game.Display.Compose(sub.Display);
            ShowBadge(sub);
            Name(sub);
        }
    }

    /// <inheritdoc cref="AddGameWithSubs(string, Sprite?, Action?, Action?, SubGame[])"/>
    public void AddGameWithSubs(string localeKey, Sprite? icon, SubGame[] subGames) =>
        AddGameWithSubs(localeKey, icon, null, null, subGames);

    /// <summary>Appends a tile that does something itself.</summary>
    [Given]
    public void AddGame(string localeKey, Sprite? icon, Action onClick) => Add(new Game(icon, localeKey, onClick, null));

    /// <summary>Adds categories whose games only write to the log, for trying the layout without a server.</summary>
    [Given]
    public void Test()
    {
        AddGameWithSubs("POKER", Assets.Picture("tiles/category_poker"), [Sample("tpoker_holdem_nl_jp"), Sample("tpoker_omaha_nl_jp")]);
        AddGameWithSubs("ROULETTE_CATEGORY", Assets.Picture("tiles/category_roulette"), [Sample("roulette"), Sample("roulette00")]);

        static SubGame Sample(string manager) =>
            new(Assets.Picture("tiles/" + manager), manager.ToUpperInvariant(), () => Log.Plain("Clicked " + manager), manager);
    }

    /// <summary>A click on a category: opens it, or closes it when it is open.</summary>
    public void ToggleCategory(int idx)
    {
        if (animating) return;
        var game = games[idx];
        if (game.OnClick is { } act)
        {
            act();
            return;
        }
        Lead(game.Display);
        if (idx == currentCategory)
        {
            CloseCategory(game);
            currentCategory = -1;
            return;
        }
        foreach (var sub in game.SubGames) ShowBadge(sub);
        if (currentCategory == -1) OpenCategory(game);
        else CloseAndOpen(games[currentCategory], game);
        currentCategory = idx;
    }

    /// <summary>Opens the category with this text key, unless it is open.</summary>
    public void OpenCategory(string name)
    {
        var idx = games.FindIndex(game => game.LocaleKey == name);
        if (!animating && idx >= 0 && idx != currentCategory) ToggleCategory(idx);
    }

    /// <summary>Shows the levels of the open category anew.</summary>
    public void RefreshCurrentCategory()
    {
        if (currentCategory < 0) return;
        foreach (var sub in games[currentCategory].SubGames) ShowBadge(sub);
    }

    /// <summary>Writes every title in the current language.</summary>
    public void RefreshLocalization()
    {
        foreach (var game in games)
        {
            game.Display.Name(Localized.Get("gamemanagers", game.LocaleKey));
            foreach (var sub in game.SubGames) Name(sub);
        }
    }

    /// <summary>Tells again what the open category tells when it opens; after a time away that is news.</summary>
    public void AnnounceCurrentCategory()
    {
        if (currentCategory >= 0) games[currentCategory].OnOpen?.Invoke();
    }

    public void OnGameLevelChange(Message message)
    {
        var manager = ((Record)message.data!).Text("manager");
        foreach (var game in games)
            foreach (var sub in game.SubGames)
                if (sub.Manager == manager) ShowBadge(sub);
    }

    public void OnGameLevelUp(Message message) => OnGameLevelChange(message);

    protected override void OnEnabled()
    {
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_CHANGE, OnGameLevelChange);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_UP, OnGameLevelUp);
    }

    protected override void OnDisabled()
    {
        subscriptions.Clear();
        InterruptAnimation();
    }

    protected override void OnFrame()
    {
        // The tables' previews must be there before a game can be entered.
        if (!ready && MultiTable.instance?.AreGamesReady() == true)
        {
            ready = true;
            foreach (var game in games) Free(game);
        }
        Follow();
    }

    private Game Add(Game game)
    {
        var number = games.Count;
        var tile = game.Display = new CategoryTile().Named(game.LocaleKey).Built();
        tile.Draw(game.Icon);
        tile.Name(Localized.Get("gamemanagers", game.LocaleKey));
        tile.Button.Clicked.Add(() => ToggleCategory(number));
        Tiles.Holding(tile);
        games.Add(game);
        Free(game);
        return game;
    }

    private void Free(Game game)
    {
        game.Display.Button.Interactable = ready;
        game.Display.Throbber.Show(!ready);
    }

    private static void Name(SubGame sub)
    {
        sub.Display.Name(Localized.Get("gamemanagers", sub.LocaleKey));
        sub.Display.NewText.Text = Localized.Get("gamechooser", "SLOT_NEW");
    }

    private static void ShowBadge(SubGame sub)
    {
        var level = GameManager.getGameLevel(sub.Manager);
        var stars = ClientConfig.clientData?.StarsInLobby == true;
        sub.Display.Lock.Show(level >= 0 && !stars);
        sub.Display.Lock2.Show(level >= 0 && stars);
        if (level >= 0) (stars ? sub.Display.Lock2 : sub.Display.Lock).Put(level, GameManager.getGameProgress(sub.Manager));
    }
}
