/*
 * Runs the game against a private sound server and judges it by the loudness that arrives there,
 * in decibels below full scale. Each test creates its SoundServer before the game starts, because
 * the constructor sets the address the sound library reads. HearLobby then logs in and waits for
 * music, and the tests go on from there to change the volume, close the game or disturb the
 * server.
 */
using System.Diagnostics;
using client.games.casino.roulette;
using client.shell.login;
using client.shell.texts;
using client.ui.account;
using client.ui.windows;

namespace tests.play.sound;

public class HearingTests
{
    /// <summary>
    /// The level is minus infinity only if every sample in the span is zero, so comparing for
    /// equality is exact. At -60 dB the amplitude is a thousandth of full scale, about 33 of 32768.
    /// </summary>
    private const double Silence = double.NegativeInfinity, Faint = -60;

    private static CameraController View => CameraController.Instance;

    private static WindowID? Showing => WindowManager.Instance.CurrentWindow?.ID;

    [Fact]
    public void The_lobby_s_music_follows_the_volume_and_a_bet_and_a_win_are_heard()
    {
        using var ear = new SoundServer();
        WindowedGame.PlayProgram(game =>
        {
            HearLobby(game, ear);
            WindowManager.Instance.ShowWindow(WindowID.Settings);
            game.Watch(5);
            var full = ear.Level(4);
            var volume = ((SettingsWindow)WindowManager.Instance.CurrentWindow!).Volume;
            Slide(game, volume, 0.1f);
            game.Watch(5);
            // A tenth of the amplitude is 20 · log10(0.1) = -20 dB, the middle of this range.
            Assert.InRange(ear.Level(4) - full, -30, -10);
            Slide(game, volume, 0);
            game.Await(() => ear.Level(0.5) == Silence, "silence");
            Slide(game, volume, 1);
            game.Await(() => ear.Level(0.5) > Faint, "the music again");

            WindowManager.Instance.ShowWindow(WindowID.GameChooser);
            game.Watch(1);
            ClickTile(game, "ROULETTE_CATEGORY/Game/Cover");
            ClickTile(game, Localized.Get("gamemanagers", "ROULETTE"));
            game.Click("Stake10");
            game.Await(() => Showing == WindowID.BuyIn, "the buy-in");
            game.Watch(0.7);
            game.Press("Return");
            // The clicks below turn places on the board into pixels through this camera, so it
            // must have come to rest first.
            game.Await(() => View is { IsLive: true, state: CameraController.GameState.Bet, inAnimation: false }, "the cloth");
            game.Click("Chip1");

            // One of them wins, wherever the ball falls.
            foreach (var position in new[] { "Ered", "Eblack", "z000" })
            {
                // Without this hush, the sound of the previous chip could pass for that of the
                // next.
                game.Await(() => ear.Level(0.5) == Silence, "the hush of the table");
                game.Click(View.cam.ToScreen(View.Board.PlaceOf(position)!.WorldPosition).AsVector2());
                game.Await(() => ear.Level(0.2) > Faint, "the chip on " + position);
            }
            game.Click("SpinButton");
            game.Await(() => View.WinPopup.Node.ActiveInScene, "the win", 60);
            // By now the wheel is silent.
            game.Watch(1.2);
            Assert.InRange(ear.Level(0.5), Faint, 0);
        });
    }

    [Fact]
    public void The_music_fades_when_the_game_is_closed()
    {
        using var ear = new SoundServer();
        WindowedGame.PlayProgram(game =>
        {
            HearLobby(game, ear);
            game.Watch(3);
            Assert.InRange(ear.Level(1), Faint, 0);
        });
        // The recorder delivers with a delay, so the silence is awaited even though the game has
        // ended.
        Assert.True(SpinWait.SpinUntil(() => ear.Level(0.3) == Silence, TimeSpan.FromSeconds(10)), "The music goes on.");
        // LastLevel leaves out the trailing zeros, so this compares the final 10 ms of sound with
        // the final second. If that second is at -25 dB, the end must be at -45 or lower; music
        // cut off abruptly would stay near -25.
        Assert.InRange(ear.LastLevel(0.01), Silence, ear.LastLevel(1) - 20);
    }

    [Fact]
    public void The_game_outlives_its_sound_server_and_plays_to_the_next_one()
    {
        using var ear = new SoundServer();
        var closing = WindowedGame.PlayProgram(game =>
        {
            HearLobby(game, ear);
            ear.Kill();
            game.Watch(1);
            game.Click("UsernameLabel");
            game.Await(() => Showing == WindowID.Profile, "the profile");
            ear.Start();
            // Kill emptied what was heard, so this level can only come from the new server, which
            // listens at the same socket path.
            game.Await(() => ear.Level(1) > Faint, "the music from the new server");
            ear.Kill();
        });
        Assert.InRange(closing.TotalSeconds, 0, 5);
    }

    [Fact]
    public void The_game_waits_for_no_sound_server_that_hangs()
    {
        using var ear = new SoundServer();
        ear.Hang();
        // Taken before the game starts, so that its whole start-up counts towards the 20 seconds.
        var begun = Stopwatch.GetTimestamp();
        WindowedGame.PlayProgram(game =>
        {
            game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
            Assert.InRange(Stopwatch.GetElapsedTime(begun).TotalSeconds, 0, 20);
            // The server must go on before HearLobby, which waits for music to arrive.
            ear.Hang(false);
            HearLobby(game, ear);
        });
    }

    private static void HearLobby(WindowedGame game, SoundServer ear)
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        // Nothing may sound before the login, so what is heard afterwards belongs to the lobby.
        Assert.Equal(Silence, ear.Level(1));
        LoginController.Instance.Login("Juniper", "Garden7");
        game.Await(() => Showing == WindowID.GameChooser && ear.Level(1) > Faint, "the lobby's music");
    }

    /// <summary>
    /// Takes a value from 0 to 1. Multiplying by width - 1 keeps 1 on the slider's last pixel: with
    /// x = 100 and width = 201, 0.1 gives 120 and 1 gives 300.
    /// </summary>
    private static void Slide(WindowedGame game, Slider slider, float value)
    {
        var (x, y, width, height) = slider.Node.Rect.Pixels;
        game.Click(new Vector2(x + value * (width - 1), y + height / 2));
    }

    // Tiles slide into their places, by the game's own clock.
    private static void ClickTile(WindowedGame game, string name)
    {
        var tile = game.See(name);
        var arrived = Clock.Now + 1;
        game.Await(() => Clock.Now > arrived, "the tile's arrival");
        game.Click(tile);
    }
}
