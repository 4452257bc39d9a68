using client.games.buyin;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.lobby.chooser;
using client.shell.texts;
using client.ui.windows;
using core.models.casino;
using core.state;
using core.state.catalogue;
using Xunit.Abstractions;

namespace tests.play;

public class MachineTests(ITestOutputHelper output)
{
    private const int Megabyte = 1 << 20;

    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    private static SlotGameWindow Slots => SlotGameWindow.Instance!;

    [Fact]
    public void A_player_goes_from_the_lobby_to_a_slot_machine_and_to_video_poker_and_wins_at_both() => WindowedGame.Play(game =>
    {
        LogIn(game);
        game.Watch(1);
        game.Click("SLOT/Game/Cover");
        game.Watch(2);
        game.Click(Localized.Get("gamemanagers", "SLOT_VANTOR_JP_NIGHT_GARDEN"));
        BringChips(game, WindowID.SlotGame);
        game.House.Do("reels b w b b k");
        game.Click(Slots.controls.SpinButton);
        game.Await(() => SlotGameWindow.game!.win_lines.Count > 0 && Slots.controls.SpinButton.Interactable, "the win");
        game.Watch(0.4);
        game.Picture("slot-win");
        Assert.Empty(Neatness.Faults());
        game.Click(Slots.controls.PayTableButton);
        Assert.NotNull(Slots.PayPages);

        GameEntry.Enter(GameManager.VIDEOPOKER_DEUCESWILD);
        BringChips(game, WindowID.VideoPokerGame);
        var (window, machine) = (VideoPokerGameWindow.instance!, VideoPokerGameWindow.game!);
        game.House.Do("next cards 0b 22 3b 19 0c 1b 05");
        // A key counts once the player has had time to see the chips.
        game.Watch(1.2);
        game.Press("Return");
        game.Await(() => machine.state == VideoPokerServerState.STATE_HOLD, "the hand");
        foreach (var card in window.Cards[..3]) game.Click(card.Place);
        game.Picture("video-poker");
        Assert.Empty(Neatness.Faults());
        game.Click(window.DealButton);
        game.Await(() => machine.won == 4, "four jacks");
        game.Watch(1);
        WindowManager.Instance.ShowWindow(WindowID.MultiTable);
        game.Watch(0.5);
        game.Picture("machine-tiles");
        Assert.Empty(game.Errors);
    }, 1024, 768, "hu_HU");

    [Fact]
    public void Every_slot_machine_has_its_symbols_pages_and_sounds_and_gives_its_memory_back() => WindowedGame.Play(game =>
    {
        LogIn(game);
        var used = new List<long>();
        foreach (var title in SlotSkin.All)
        {
            GameEntry.Enter(title.Manager);
            BringChips(game, WindowID.SlotGame);
            game.Picture($"slot-{title.Number:00}");
            var skin = Slots.skin!;
            Assert.Equal(title.Name, Slots.Title.Text);
            Assert.Equal(12, skin.Symbols.Distinct().Count());
            Assert.True(SlotSounds.Instance.AmbientAudio is { IsPlaying: true, Sound.Length: > 1 }, title.Id);
            Assert.True(new[] { 1, 10, 100 }.Select(won => skin.WinSound(won, 1)!.Length).Distinct().Count() == 3, title.Id);
            Assert.Same(skin.AmbientSound, SlotSounds.Instance.AmbientAudio.Sound);

            Slots.ShowPayTable();
            var shown = new HashSet<Sprite?>();
            foreach (var _ in Slots.PayPages!.PayTables)
            {
                game.Watch(0);
                var symbols = Scenes.All<Image>().Where(image => image.IsLive && image.Node.Parent!.Name.StartsWith("Symbol-"));
                shown.UnionWith(symbols.Select(image => image.Sprite));
                game.See("NextPage").Get<Button>()!.Clicked.Invoke();
            }
            Assert.True(shown.SetEquals(skin.Symbols), title.Id);

            MultiTable.Instance.CloseGame(SlotGameWindow.game!.iname!);
            game.Await(() => skin.refCount == 0, "the skin's release");
            used.Add(GC.GetTotalMemory(true) / Megabyte);
        }
        output.WriteLine("Megabytes after each machine: " + string.Join(' ', used));
        // Skins that stayed would weigh seven megabytes each. The shared pages of
        // pictures come and go, sixteen at a time.
        Assert.InRange(used[^8..].Max(), 0, used[..8].Max() + 20);
        Assert.Empty(game.Errors);
    });

    private static void LogIn(WindowedGame game)
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.LogIn();
        game.Await(() => Current == WindowID.GameChooser && MultiTable.Instance.AreGamesReady(), "the lobby");
    }

    private static void BringChips(WindowedGame game, WindowID machine)
    {
        game.Await(() => Current == WindowID.BuyIn, "the buy-in");
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn();
        game.Await(() => Current == machine && (machine == WindowID.SlotGame
            ? Slots.controls.SpinButton.Interactable
            : VideoPokerGameWindow.game!.view_state == VideoPokerClientState.VIEW_STATE_BET), "the machine");
    }
}
