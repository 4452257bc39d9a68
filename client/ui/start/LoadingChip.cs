namespace client.ui.start;

/// <summary>The chip that turns about its upright axis while the game loads.</summary>
public sealed class LoadingChip : Component
{
    private bool endRequested;
    private Routine? animRoutine;

    /// <summary>Degrees a second.</summary>
    public float RotationSpeed = 150;

    public float PulseSpeed = 8, PulseAmplitude = 0.04f, EndDuration = 0.4f;

    public Image Chip = null!;

    /// <summary>What is seen only while the chip turns.</summary>
    public Node Container = null!;

    public void Begin()
    {
        if (animRoutine is not { IsRunning: true }) animRoutine = Run(Animate());
    }

    /// <summary>Lets the chip shrink away, and ends when it is gone.</summary>
    public Steps StopAndWait()
    {
        endRequested = true;
        while (animRoutine is { IsRunning: true }) yield return Wait.Frame;
    }

    protected override void Build() => Compose(Container = Box(
        Picture("glow").In(Look.Larkspur.WithAlpha(0.28f)).Size(260, 260),
        Chip = Picture("chips/brand").Stretch()));

    private Steps Animate()
    {
        Container.Active = true;
        endRequested = false;
        var start = Clock.Now;
        while (!endRequested)
        {
            Turn(1 + MathF.Sin((float)(Clock.Now - start) * PulseSpeed / MathF.PI) * PulseAmplitude);
            yield return Wait.Frame;
        }
        var size = Chip.Node.Scale.X;
        start = Clock.Now;
        for (var u = 0f; u < 1; u = (float)(Clock.Now - start) / EndDuration)
        {
            Turn(size * (1 - u * u));
            yield return Wait.Frame;
        }
        Container.Active = false;
    }

    private void Turn(float size)
    {
        Chip.Node.Euler = new Vector3(0, (float)(Clock.Now * RotationSpeed % 360), 0);
        Chip.Node.Scale = new Vector3(size, size, 1);
    }
}
