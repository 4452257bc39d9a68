namespace tests.engine.scene;

public sealed class SignalTests : SceneTest
{
    [Fact]
    public void Removing_all_leaves_what_belongs_to_the_scene()
    {
        var heard = "";
        var signal = new Signal<string>().Bind(text => heard += "scene " + text);
        signal.Add(text => heard += ", code " + text);
        signal.Invoke("a");
        signal.RemoveAll();
        signal.Invoke("b");
        Assert.Equal("scene a, code ascene b", heard);
    }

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

    private sealed class Builder : Component
    {
        public readonly Signal Told = new();
        public int Heard;

        protected override void Build() => Told.Add(() => Heard++);
        protected override void OnCreated() => Told.Add(() => Heard += 10);
    }

    [Fact]
    public void What_is_added_while_building_belongs_to_the_scene()
    {
        var builder = Put(new Builder());
        builder.Told.RemoveAll();
        builder.Told.Invoke();
        Assert.Equal(1, builder.Heard);
    }
}
