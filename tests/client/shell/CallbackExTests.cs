using System.Runtime.CompilerServices;

namespace tests.client.shell;

public sealed class CallbackExTests
{
    [Fact]
    public void A_listener_that_has_unsubscribed_can_be_freed()
    {
        var listener = ListenAndStop();

        GC.Collect();

        Assert.False(listener.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference ListenAndStop()
    {
        var listener = new Listener();
        CallbackEx.Subscribe(this, "NEWS", listener.OnNews);
        CallbackEx.Unsubscribe(this, "NEWS", listener.OnNews);
        return new WeakReference(listener);
    }

    private sealed class Listener
    {
        public Message? Heard { get; private set; }

        public void OnNews(Message message) => Heard = message;
    }
}
