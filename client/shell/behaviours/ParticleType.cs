namespace client.shell.behaviours;

/// <summary>Where particles come from and which way they go.</summary>
public enum ParticleType
{
    /// <summary>From the middle, everywhere.</summary>
    FullCircle,

    /// <summary>From the middle upwards, like a fountain.</summary>
    TopCircle,

    /// <summary>From the whole width, down.</summary>
    Falling,

    /// <summary>From the whole area, everywhere.</summary>
    Rect,

    /// <summary>Like falling, but swaying and turning.</summary>
    Snow,
}
