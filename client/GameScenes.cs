using client.diagnostics;
using client.games;
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.poker;
using client.lobby;
using client.social;
using client.ui;

namespace client;

/// <summary>Which scene holds what. Every room lists its own objects; they come alive in this order.</summary>
public static class GameScenes
{
    /// <summary>
    /// Tells the engine all scenes. "boot" stays from the start to the end, and the others are added to it.
    /// </summary>
    public static void Define(CurrentClientData build)
    {
        // What the rooms below ask of those above them; only the ones who are asked
        // have something to register.
        UiScene.Register();
        SocialScene.Register();
        GamesScene.Register();
        PokerScene.Register();
        DiagnosticsScene.Register();

        Scenes.Define("boot", () => Managers(build), () => new LoadingScreen());
        Scenes.Define("intro", UiScene.Intro);
        Scenes.Define("menu", [.. UiScene.Menu, .. DiagnosticsScene.Parts]);
        Scenes.Define("menu2", [.. SocialScene.Parts, .. LobbyScene.Parts]);
        Scenes.Define("menu3", shop.ShopScene.Parts);
        Scenes.Define("poker", [.. GamesScene.Parts, .. PokerScene.Parts]);
        Scenes.Define("slot", () => new SlotData(), () => new SlotSounds(), () => new SlotGameWindow());
        Scenes.Define("videopoker", () => new VideoPokerGameWindow());
        Scenes.Define("roulette", RouletteScene.Parts);
    }

    /// <summary>
    /// What runs behind all windows: the brand, the services, the connection, the
    /// login and the player's options.
    /// </summary>
    public static Node Managers(CurrentClientData build)
    {
        var managers = new Node("Managers");
        // Each has an object of its own; the brand comes first, for the others read it.
        foreach (var manager in (Component[])
            [
                new ClientConfig { CurrentClientData = build }, new Persistent(), new AppCallbacks(), new TarvokAPI(),
                new FileCache(), new Downloader(),
                new ConnectionManager(), new LoginController(), new AssetManager(),
            new shop.purchases.StoreController(), new SceneLoader(), new SettingsApplier(),
                new BrowserBridge(), new shell.utils.ShortcutManager(),
                .. DiagnosticsScene.Managers.Select(make => make()),
            ])
            manager.Node.SetParent(managers);
        return managers;
    }
}
