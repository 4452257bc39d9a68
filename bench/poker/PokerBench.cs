/*
 * Measures a full poker table in the running client: the CPU time of frames during repeated deals
 * beside one Raylib call for each quad, then draw calls, bytes allocated in quiet frames and
 * logged exceptions. Run is an iterator whose steps depend on their order: it starts the App over
 * a temporary folder, has FullTable build the game and Open show it, and only then measures. Deal
 * and Straight share its table, renderer and countdown, which live as long as the App does.
 */
using System.Globalization;
using bench.engine;
using client.games.multitable;
using client.games.poker;
using client.shell.brand;
using client.shell.connection;
using client.shell.pictures;
using client.ui;
using client.ui.windows;
using core.models.players;
using core.models.poker;
using core.state;
using Raylib_cs;

namespace bench.poker;

/// <summary>
/// A full poker table: its frames during a deal beside the same draws alone, and
/// what quiet frames leave behind.
/// </summary>
internal static class PokerBench
{
    private const int Frames = 400;
    private const float FrameTime = 1 / 30f;

    public static IEnumerable<Row> Run()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var home = Directory.CreateTempSubdirectory("bench").FullName;
        using (var app = new App(new TimedDisplay(new DisplaySdl("bench", 1366, 768, asWithCard: true))))
        {
            // Both folders lie in the new temporary home, so no run finds what an earlier one kept
            // or cached.
            Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
            Log.Output = _ => { };
            var errors = 0;
            // The hook is set before the table opens, so the last row also covers exceptions
            // logged while it was being set up and dealt.
            Log.Hook += entry => errors += entry.Kind == LogKind.Exception ? 1 : 0;
            var table = FullTable();
            Open(table);
            var texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(256, 256, Raylib_cs.Color.White));
            var renderer = app.Part<Renderer>();
            var left = 0;
            yield return Row.Ratio("poker table during a deal, CPU", PairedTiming.Run(Frames, Deal, Straight), 1.5);
            Raylib.UnloadTexture(texture);
            yield return Row.Count("draw calls of the poker table", EngineBench.DrawCalls, 12);

            // Ten seconds of game time go by uncounted, so that the last deal's allocations don't
            // fall into the quiet frames measured next.
            Watch(300);
            var before = GC.GetAllocatedBytesForCurrentThread();
            Watch(Frames);
            yield return Row.Count("bytes allocated per frame, a player thinking",
                (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, 0);
            yield return Row.Count("exceptions meanwhile", errors, 0);

            // One deal after another, so that cards are always on their way.
            double Deal()
            {
                // The countdown is compared before it is lowered. The first call finds 0, deals
                // and sets 100; the next hundred count down, so deals begin 101 frames apart.
                if (left-- == 0)
                {
                    left = 100;
                    table.onNewRound();
                    table.onDeal();
                }
                return EngineBench.Frame();
            }

            // Every piece of the table's picture, drawn by the library's own call.
            double Straight() => EngineBench.Straight(() =>
            {
                var corners = renderer.Corners;
                // Four corners make a quad, and its first one gives the place. The condition
                // leaves out an unfinished group at the end.
                for (var i = 0; i + 3 < corners.Length; i += 4)
                {
                    var at = corners[i].At;
                    Raylib.DrawTexturePro(texture, new Rectangle(0, 0, 64, 64), new Rectangle(at.X, at.Y, 40, 40), System.Numerics.Vector2.Zero, 0,
                        Raylib_cs.Color.White);
                }
            });
        }
        Directory.Delete(home, recursive: true);
    }

    /// <summary>
    /// The parts are added and stepped for three frames before the game is handed over and its
    /// window shown; ten more frames let the window settle before anything is measured.
    /// </summary>
    private static void Open(TexasHoldem table)
    {
        UiScene.Register();
        Scenes.Add(new ClientConfig { CurrentClientData = new CurrentClientData() });
        Scenes.Add(new FileCache());
        Scenes.Add(new ConnectionManager());
        Scenes.Add(new WindowManager());
        Scenes.Add(new MultiTable());
        Scenes.Add(new PokerGameWindow());
        Watch(3);
        GameManager.addGame(table);
        PokerGameWindow.game = table;
        WindowManager.Instance.ShowWindow(WindowID.PokerGame);
        Watch(10);
    }

    private static void Watch(int frames)
    {
        for (var i = 0; i < frames; i++) App.Current.Step(FrameTime);
    }

    private static TexasHoldem FullTable()
    {
        // This is the id of the player at chair 4, the one below whose cards are not zeros.
        Player.self.id = "4";
        var table = new TexasHoldem
        {
            iname = "tpoker_holdem_nl_jp-1",
            name = "Bench",
            round_id = "1",
            chairs = 10,
            sblind = 5,
            bblind = 10,
            game_state_received = true,
            state = TableState.BET_TURN,
            dealer_idx = 1,
            acting_idx = 2,
        };
        for (var chair = 0; chair < table.chairs; chair++)
        {
            var player = new Player
            {
                chair = chair,
                id = $"{chair}",
                name = "Player " + chair,
                chips = 1000 + chair,
                state = PlayerState.PLAYING,
                cards = chair == 4 ? [0x1d, 0x2c] : [0, 0]
            };
            player.set_timer_total(PlayerTimerType.NORMAL, 1000);
            table.addPlayer(player);
        }
        // Chair 2 is also acting_idx, so a timer is running in the quiet frames. Its total has
        // been set in the loop above.
        table.getPlayerByChair(2).start_timer(PlayerTimerType.NORMAL);
        table.cards.AddRange([0x0c, 0x2b, 0x14, 0x0a]);
        table.pots.Add(340);
        return table;
    }
}
