/*
 * Pins down how Callback delivers events from an emitter to its subscribers. Subscriptions are
 * static state, so the constructor resets them before each test. Most tests subscribe Note, which
 * adds the event's type to a list, and then compare that list with what should have been heard.
 */
using core.net;
using core.runtime;
using core.state;

namespace tests.core.runtime;

public class CallbackTests
{
    private readonly object emitter = new();
    private readonly List<string> called = [];

    public CallbackTests() => CoreState.Reset();

    [Fact]
    public void A_method_given_twice_is_one_callable_and_can_be_removed()
    {
        Callback.subscribe(emitter, "ADD", Note);
        Callback.subscribe(emitter, "ADD", Note);
        // A null type hears all of this emitter's events. "ADD" is therefore noted twice, once for
        // the doubled subscription and once for this one, and "REMOVE" once.
        Callback.subscribe(emitter, (string?)null, Note);
        Callback.dispatch(emitter, "ADD");
        Callback.dispatch(emitter, "REMOVE");
        Callback.dispatch(new object(), "ADD");
        Assert.Equal(["ADD", "ADD", "REMOVE"], called);

        // The lambda does the same work but is a different delegate, so it removes nothing. After
        // the next line only the null subscription is left, which brings the count from 3 to 4.
        Callback.unsubscribe(emitter, "ADD", message => Note(message));
        Callback.unsubscribe(emitter, "ADD", Note);
        Callback.dispatch(emitter, "ADD");
        Assert.Equal(4, called.Count);
    }

    [Fact]
    public void Subscriptions_may_change_while_an_event_is_on_its_way()
    {
        void Last(Message message) => called.Add("last");
        void First(Message message)
        {
            called.Add("first");
            Callback.unsubscribe(emitter, "E", First);
            // Note is removed before its turn and must not run, while Last, added during the same
            // dispatch, must still be reached.
            Callback.unsubscribe(emitter, "E", Note);
            Callback.subscribe(emitter, "E", Last);
        }
        Callback.subscribe(emitter, "E", First);
        Callback.subscribe(emitter, "E", Note);
        Callback.subscribe(emitter, "E", message => called.Add("second"));
        Callback.dispatch(emitter, "E");
        Assert.Equal(["first", "second", "last"], called);

        Callback.unsubscribeAll(emitter, "E");
        Callback.dispatch(emitter, "E");
        Assert.Equal(3, called.Count);
    }

    [Fact]
    public void Threads_may_subscribe_while_others_dispatch()
    {
        Parallel.For(0, 2000, i =>
        {
            // It captures nothing, so the delegates of all rounds are equal, and the threads add
            // and remove the same subscriber.
            void Once(Message message) { }
            Callback.subscribe(emitter, "E", Once);
            Callback.dispatch(emitter, "E");
            Callback.unsubscribe(emitter, "E", Once);
        });
        Callback.subscribe(emitter, "E", Note);
        Callback.dispatch(emitter, "E");
        Assert.Equal(["E"], called);
    }

    [Fact]
    public void A_method_can_be_named()
    {
        Callback.subscribeCs(emitter, "E", this, nameof(Note));
        Callback.subscribeCs(emitter, "E", this, nameof(Note));
        // A name without a method is ignored, but the name of a field raises an error. Note is
        // private and is found all the same.
        Callback.subscribeCs(emitter, "E", this, "Nothing");
        Assert.Throws<InvalidCastException>(() => Callback.subscribeCs(emitter, "E", this, nameof(called)));
        Callback.dispatch(emitter, "E");
        Callback.unsubscribeCs(emitter, "E", this, nameof(Note));
        Callback.dispatch(emitter, "E");
        Assert.Equal(["E"], called);
    }

    [Fact]
    public void Events_that_nobody_hears_can_be_made_errors()
    {
        Callback.throw_uncatched = true;
        var error = Assert.Throws<InvalidOperationException>(() => Callback.dispatch(this, "E", 5));
        // The message starts with a number and tells an instance from a type, which the next check
        // dispatches on.
        Assert.Matches(@"^\d+(\.\d+)? Uncatched callback: instance of CallbackTests, type: E, data \(obj\)$", error.Message);
        Assert.Contains("Uncatched callback: CallbackTests, type: E",
            Assert.Throws<InvalidOperationException>(() => Callback.dispatch(typeof(CallbackTests), "E")).Message);
        // This event is let through although nobody has subscribed to it.
        Callback.dispatch(new GameServerProtocol(), GameServerProtocolCallbacks.CLOSE);
        Callback.subscribe(this, "E", Note);
        Callback.dispatch(this, "E");
        // The switch is static and would make unheard events fail elsewhere.
        Callback.throw_uncatched = false;
    }

    private void Note(Message message) => called.Add(message.type!);
}
