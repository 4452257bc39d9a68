/*
 * Checks that a Signal keeps calling its listeners when one removes itself or throws, and that the
 * failure is logged. Both tests invoke the signal directly and need no Step.
 */
namespace tests.engine.scene;

public sealed class SignalTests : SceneTest
{
    [Fact]
    public void A_listener_may_remove_itself_or_fail_without_harm_to_the_others()
    {
        var heard = 0;
        var signal = new Signal();
        void Once()
        {
            heard++;
            signal.Remove(Once);
        }
        signal.Add(Once);
        signal.Add(() => throw new InvalidOperationException("ouch"));
        signal.Add(() => heard += 10);
        signal.Invoke();
        signal.Invoke();
        // The first Invoke adds 1 and 10, the second only 10 because Once is gone: 21. The
        // throwing listener stays and logs once per Invoke.
        Assert.Equal(21, heard);
        Assert.Equal(2, Logged.Count);
    }

    [Fact]
    public void A_lambda_that_fails_is_told_with_the_object_that_it_captured()
    {
        var button = Put(new Node("Lobby"));
        var signal = new Signal();
        signal.Add(() => throw new InvalidOperationException(button.Name));
        signal.Invoke();
        Assert.Contains("in a listener of /Lobby", Assert.Single(Logged));
    }
}
