/*
 * Measures the roulette table while its wheel spins: the CPU time of whole frames beside the same
 * meshes and flat quads drawn straight through Raylib, then the middle frame time by itself. Run
 * starts the App over a temporary folder, has Open show a table with bets on it, and runs Spin
 * until the textures are there. Only then does it upload the meshes, once, for Straight to draw.
 * The folder is deleted last, after the App is disposed.
 */
using bench.engine;
using client.games.casino.roulette;
using client.games.menu;
using client.games.multitable;
using client.shell.brand;
using client.ui;
using client.ui.windows;
using core.models.casino;
using core.models.players;
using core.state;
using Raylib_cs;

namespace bench.roulette;

/// <summary>
/// The frames of a spin over a cloth full of chips, beside the same meshes and
/// pictures drawn by the library alone.
/// </summary>
internal static class RouletteBench
{
    private const int Frames = 200;
    private const float FrameTime = 1 / 30f;

    // Each spin is begun anew before its ball rests, for there is no server to tell of that.
    private const int FramesASpin = 220;

    private static CameraController View => CameraController.Instance;

    public static IEnumerable<Row> Run()
    {
        var home = Directory.CreateTempSubdirectory("bench").FullName;
        var display = new DisplaySdl("bench", 1366, 768, asWithCard: true);
        display.Space.GiveUpSmoothMotion();
        using (var app = new App(new TimedDisplay(display)))
        {
            Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
            Log.Output = _ => { };
            Open();
            // Zero makes the first Spin start the wheel. The loop below runs frames until no
            // texture has a Handle of 0; a material without a texture doesn't hold it up, since
            // null doesn't match the pattern.
            var left = 0;
            while (Scenes.All<MeshRenderer>().Any(piece => piece.Material.Texture is { Handle: 0 })) Spin();
            for (var i = 0; i < 30; i++) Spin();
            // ToList uploads each mesh once, outside the timed part. The node is kept beside it,
            // so that Straight can ask for its present World matrix and follow the moving wheel.
            var meshes = Scenes.All<MeshRenderer>().Where(piece => piece is { IsLive: true, Mesh: not null })
                .Select(piece => (piece.Node, Straight: SpaceBench.Upload(piece.Mesh!, piece.Material, View.cam.Node.WorldPosition))).ToList();
            var picture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(256, 256, Raylib_cs.Color.White));
            yield return Row.Ratio("a roulette spin, whole frame, CPU", PairedTiming.Run(Frames, Spin, Straight), 1.5);

            var times = Enumerable.Range(0, Frames).Select(_ => PairedTiming.Time(() => Spin())).Order().ToList();
            // The times are sorted, so index 100 of 200 is the middle one. The limit is the length
            // of a frame at 30 a second, about 33.3 milliseconds.
            yield return Row.Count("milliseconds of a spin's middling frame", times[Frames / 2] * 1000, FrameTime * 1000);

            double Spin()
            {
                // The test comes before the countdown, so a new spin starts on the first call and
                // then every 221 frames.
                if (left-- == 0)
                {
                    left = FramesASpin;
                    View.StartSpin(17);
                }
                return EngineBench.WholeFrame();
            }

            double Straight() => EngineBench.WholeStraight(() =>
            {
                // This camera serves only to enter 3D mode with its depth test; the next two lines
                // put the game's own matrices in place of its own.
                Raylib.BeginMode3D(new Camera3D(Vector3.UnitZ, Vector3.Zero, Vector3.UnitY, 45, CameraProjection.Perspective));
                // System.Numerics keeps a translation in the last row and Raylib in the last
                // column, so each matrix is transposed on its way over.
                Rlgl.SetMatrixProjection(Matrix4x4.Transpose(View.cam.Projection));
                Rlgl.SetMatrixModelView(Matrix4x4.Transpose(View.cam.View));
                Rlgl.DisableBackfaceCulling();
                foreach (var (node, straight) in meshes) Raylib.DrawMesh(straight.Mesh, straight.Material, Matrix4x4.Transpose(node.World));
                Raylib.EndMode3D();

                // Without a window of its own the library leaves a scale of nothing behind.
                Rlgl.LoadIdentity();
                var corners = app.Part<Renderer>().Corners;
                for (var i = 0; i + 3 < corners.Length; i += 4)
                {
                    var from = Vector3.Min(corners[i].At, corners[i + 2].At);
                    var size = Vector3.Abs(corners[i].At - corners[i + 2].At);
                    // The game counts height from the bottom and Raylib from the top. On a screen
                    // 768 high, a quad 40 high that begins at 100 gets its top edge at 768 - 100 -
                    // 40 = 628.
                    var place = new Rectangle(from.X, Screen.Height - from.Y - size.Y, size.X, size.Y);
                    Raylib.DrawTexturePro(picture, new Rectangle(0, 0, 64, 64), place, Vector2.Zero, 0, Raylib_cs.Color.White);
                }
                // Raylib gathers the quads in a batch; drawing it here keeps their cost inside the
                // timed call.
                Rlgl.DrawRenderBatchActive();
            });
        }
        Directory.Delete(home, recursive: true);
    }

    private static void Open()
    {
        UiScene.Register();
        Scenes.Add(new ClientConfig { CurrentClientData = new CurrentClientData() });
        foreach (var part in (Component[])[new WindowManager(), new InGameMenu(), new MultiTable(), new RouletteGameWindow()])
            Scenes.Add(part);
        Watch(3);
        Player.self.id = "1";
        var table = new Roulette { iname = "roulette-1", minbet = 10, view_state = RouletteClientState.VIEW_STATE_SPIN };
        table.addPlayer(new Player { chair = 0, id = "1", chips = 5000, state = PlayerState.PLAYING });
        // Taking the positions whose index divides by 8 spreads equal bets over the cloth.
        foreach (var position in Roulette.bet_mul_EU.Keys.Where((_, i) => i % 8 == 0))
            table.bets[position] = 70;
        GameManager.addGame(table);
        WindowManager.Instance.ShowWindow(WindowID.RouletteGame);
        Watch(3);
    }

    private static void Watch(int frames)
    {
        for (var i = 0; i < frames; i++) App.Current.Step(FrameTime);
    }
}
