/*
 * Checks what the log passes to its hook and to its output, and that disposing an app clears the
 * scene, the observers and the clock it used.
 */
namespace tests.engine.app;

public sealed class LogTests : SceneTest
{
    [Fact]
    public void The_hook_hears_every_kind_but_not_itself()
    {
        var heard = new List<LogEntry>();
        Log.Hook = entry =>
        {
            heard.Add(entry);
            // Reaches the output only; if it reached the hook too, the hook would call itself
            // without end.
            Log.Error("the hook failed");
            throw new InvalidOperationException("ouch");
        };
        Log.Plain("a");
        Log.Warning("b");
        // An assertion that holds is not logged, so four entries remain.
        Log.Assert(true, "c");
        Log.Assert(false, "d");
        Log.Exception(new InvalidDataException("e"), "while reading");
        Assert.Equal([LogKind.Plain, LogKind.Warning, LogKind.Assertion, LogKind.Exception], heard.Select(entry => entry.Kind));
        Assert.Equal("InvalidDataException while reading: e", heard[^1].Text);
        Assert.Equal(4, Logged.Count(line => line.Contains("the hook failed")));
    }

    [Fact]
    public void A_disposed_app_leaves_nothing_behind()
    {
        Put(new Node("left"));
        Notices.Observe("x", _ => throw new InvalidOperationException());
        App.Dispose();
        using var next = new App(new DisplayNone());
        // The observer of the disposed app would throw here.
        Notices.Post("x");
        Assert.Null(Scenes.Find("left"));
        Assert.Equal(0, Clock.Frame);
        // Only one app may exist at a time, and next is still alive.
        Assert.Throws<InvalidOperationException>(() => new App(new DisplayNone()));
        Assert.Empty(Logged);
    }
}
