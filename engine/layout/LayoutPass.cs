namespace engine.layout;

/// <summary>Gives sizes and places to what changed, once a frame.</summary>
internal sealed class LayoutPass
{
    public void Run() => App.Current.Frames.TellSizes();
}
