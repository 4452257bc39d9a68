/*
 * Pins down the size limits, line layout and running cost of the application log, the network log,
 * the memory graph and the frame rate display. The logs are reached through singletons and already
 * hold text once a Shopper runs, so the tests that fill them measure first and pad from there. The
 * graph, frame rate and allocation tests drive an App step by step instead, and time passes by the
 * seconds they hand to it.
 */
using System.Globalization;
using System.Text;
using System.Xml.Linq;
using client.diagnostics;
using client.diagnostics.logs;
using client.diagnostics.reports;
using tests.client.shop;

namespace tests.client.diagnostics;

public sealed class LogTests
{
    /// <summary>
    /// The number given to GetFullLog is the most bytes it returns, counted from the end, so
    /// int.MaxValue asks for everything. Each use reads the log anew.
    /// </summary>
    private static byte[] AppLog => Logger.Instance.GetFullLog(int.MaxValue);

    [Fact]
    public void The_application_log_words_its_lines_by_kind_and_knows_the_window_of_the_last_error()
    {
        using var player = new Shopper();
        Assert.DoesNotContain("ConnectionManager: Initializing", Encoding.UTF8.GetString(AppLog));
        (LogKind Kind, string Stack, string Trailer, string Window)[] cases =
        [
            (LogKind.Plain, "a\nb\nc", "\nb\n\n", ""), (LogKind.Plain, "a", "\na\n", ""), (LogKind.Plain, "", "\n\n", ""),
            (LogKind.Warning, "", "\n", ""), (LogKind.Exception, "a\nb\nc", "\na\nb\nc\n", "GameChooser"),
        ];
        // A plain line carries one line of its stack: the second of a, b, c, or the first where
        // there is no second. A warning carries none, and an exception carries all three and sets
        // the window.
        foreach (var (kind, stack, trailer, window) in cases)
        {
            // Counted in bytes, because the slice below is cut before it is decoded, and ő alone
            // takes two.
            var before = AppLog.Length;
            Logger.Instance.LogHandler("Hő", stack, kind);
            // Unlike $, \z does not overlook a last line break, so one too many fails here.
            Assert.Matches($@"^\d\d:\d\d:\d\d\.\d{{4}}\tHő{trailer}\z", Encoding.UTF8.GetString(AppLog[before..]));
            Assert.Equal(window, Logger.LastErrorWindow);
        }

        // WriteStream ends its text with a line break, which brings the log to 999,990 bytes. The
        // next 21 would pass 1,000,000, so the older part goes first: 500,000 + 21 = 500,021.
        Logger.Instance.WriteStream(new string('x', 999_989 - AppLog.Length));
        Logger.Instance.WriteStream("twenty letters, end.");
        Assert.Equal(500_021, AppLog.Length);
        Logger.Instance.CloseLog();
        Log.Plain("too late");
        // A closed log ignores new lines but can still be read, so its last five bytes are those
        // from before CloseLog.
        Assert.Equal("end.\n"u8.ToArray(), Logger.Instance.GetFullLog(5));
    }

    [Fact]
    public void The_network_log_cuts_tournament_lists_and_drops_its_older_half()
    {
        using var player = new Shopper();
        var text = Encoding.UTF8.GetString(BugReporter.GetNetLog());
        Assert.Matches(@"(?m)^OUT \d\d:\d\d:\d\d\.\d{4}\t.*CA_MSG_GET_BALANCE", text);
        Assert.Matches(@"(?m)^IN  \S{13}\t.*CA_MSG_SUBSCRIBE_TOURNAMENT_LIST_ACK\.\.\. \(\(MESSAGE TRUNCATED TO LIMIT LOG SIZE\)\)$", text);

        // With its line break this makes 1,000,000 characters, and the empty write makes
        // 1,000,001. No cut comes until a write finds the log already above the limit; then
        // 500,000 go and 500,001 + 1 stay.
        BugReporter.Instance.WriteNetLog(new string('x', 999_999 - text.Length));
        BugReporter.Instance.WriteNetLog("");
        Assert.Equal(1_000_001, Encoding.UTF8.GetCharCount(BugReporter.GetNetLog()));
        BugReporter.Instance.WriteNetLog("");
        Assert.Equal(500_002, BugReporter.GetNetLog().Length);
    }

    [Fact]
    public void Both_logs_keep_their_bounds_and_their_lines_whole_through_a_night_of_several_threads()
    {
        using var player = new Shopper();
        var line = new string('x', 200);
        Parallel.For(0, 100_000, new ParallelOptions { MaxDegreeOfParallelism = 4 }, _ =>
        {
            Logger.Instance.LogHandler(line, "", LogKind.Error);
            BugReporter.Instance.WriteNetLog(line);
        });
        foreach (var log in (byte[][])[AppLog, BugReporter.GetNetLog()])
        {
            // The network log may pass its limit by one line before it is cut: 1,000,000 + 200
            // letters + a line break.
            Assert.InRange(log.Length, 500_000, 1_000_201);
            // The first line may have been cut through and the last is the empty rest after the
            // final line break, so neither is judged. Splitting at the tab takes off the time,
            // where there is one.
            Assert.All(Encoding.UTF8.GetString(log).Split('\n')[1..^1], kept => Assert.Equal(line, kept.Split('\t')[^1]));
        }
    }

    [Fact]
    public void A_quiet_frame_costs_the_logs_no_memory()
    {
        using var app = new App(new DisplayNone());
        Scenes.Add(new Node().Holding(new Logger(), new MemoryReporter()));
        // Two frames go uncounted, so that what is allocated once at the start does not spoil the
        // measure.
        app.Step(0.01f);
        app.Step(0.01f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 400; i++) app.Step(0.01f);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void The_memory_graph_has_a_point_for_each_move_of_more_than_a_twentieth()
    {
        using var app = new App(new DisplayNone());
        long process = 0;
        var reporter = new MemoryReporter { Measure = () => new MemoryReport(process, 600_000, 420_000) };
        Scenes.Add(reporter);
        app.Step(0);
        Sample(5, 7);
        Sample(5, 1_000_000);
        // One point makes no graph. The reading of 7 left none; the first is 1,000,000 at ten
        // seconds.
        Assert.Null(reporter.GetSVG());
        Sample(10, 940_000);
        // 47,000 is exactly a twentieth of 940,000, not more, so no point is added.
        Sample(10, 987_000);
        Sample(10, 710_000);

        var culture = CultureInfo.CurrentCulture;
        // Hungarian groups digits with a no-break space, which would break both the ASCII check
        // and the expected 1,000,000.
        CultureInfo.CurrentCulture = new CultureInfo("hu-HU");
        var svg = reporter.GetSVG()!;
        CultureInfo.CurrentCulture = culture;
        Assert.True(Ascii.IsValid(svg));
        Assert.Contains(">Max: 1,000,000<", svg);
        // Forty seconds fill 780 units, so ten seconds lie at 195. Upright, a unit is 1,000 bytes
        // below a maximum at 20: 940,000 lies at 80 and 710,000 at 310.
        Assert.Equal(["195,20 390,80 780,310", "195,420 390,420 780,420", "195,600 390,600 780,600"], Lines());

        // Each of these 1,558 readings moves far enough for a point, which with the first three
        // makes 1,561. The line shows 521, as many as taking every third gives.
        for (var i = 3; i < 1561; i++) Sample(6, i % 2 == 0 ? 500_000 : 900_000);
        Assert.Equal(521, Lines()[0].Split(' ').Length);

        void Sample(float seconds, long bytes)
        {
            process = bytes;
            app.Step(seconds);
        }

        string[] Lines() => [.. XDocument.Parse(reporter.GetSVG()!).Descendants().Attributes("points").Select(points => points.Value)];
    }

    [Fact]
    public void The_frame_rate_is_the_average_of_thirty_frames()
    {
        using var app = new App(new DisplayNone());
        FPSCounter.Open();
        Scenes.Add(new Node().Holding(new Node().Show(false)));
        var eyes = new Robot(app) { Frame = 1f / 60 };
        var text = eyes.Step(100).Find("FrameRate").Get<Label>()!;
        Assert.Equal("FPS: 60.0, camera: 0, canvas: 1, GO: 4/5", text.Text);
        app.Step(1);
        eyes.Step();
        // Thirty frames over their total time: 30 / (1 + 29/60) = 20.2. Averaging the rates of the
        // frames would give 58.
        Assert.StartsWith("FPS: 20.2,", text.Text);
        eyes.Step(70);
        Assert.StartsWith("FPS: 60.0,", text.Text);
    }
}
