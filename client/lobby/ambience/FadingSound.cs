namespace client.lobby.ambience;

/// <summary>One layer of the lobby's sound. It comes and goes softly, and goes on where it was left.</summary>
/// <param name="loudest">Its volume beside the other sounds of the game.</param>
public sealed class FadingSound(float loudest) : Component
{
    private const float InTime = 1.5f, OutTime = 0.6f;

    private Tween? fade;

    public AudioSource Source { get; } = new() { Volume = 0, Loop = true };

    public void FadeIn()
    {
        Source.Resume();
        FadeTo(loudest, InTime, null);
    }

    public void FadeOut() => FadeTo(0, OutTime, Source.Pause);

    protected override void Build() => Node.Add(Source);

    private void FadeTo(float volume, float seconds, Action? then)
    {
        fade?.Stop();
        var from = Source.Volume;
        fade = Tween.Run(this, seconds, part => Source.Volume = float.Lerp(from, volume, part), then: then, realTime: true);
    }
}
