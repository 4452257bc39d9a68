namespace tests.engine;

/// <summary>A test that looks at pixels; without a display it is left out.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DisplayFactAttribute : FactAttribute
{
    public DisplayFactAttribute()
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            Skip = "There is no display; run it with xvfb-run -a.";
    }

    /// <summary>A file of the system without which it is left out, too.</summary>
    public string Needs
    {
        get;
        set
        {
            field = value;
            if (!File.Exists(value)) Skip = $"There is no {value}.";
        }
    } = "";
}
