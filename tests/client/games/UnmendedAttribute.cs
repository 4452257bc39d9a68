namespace tests.client.games;

/// <summary>Shows faults that are being mended: it runs only with UNMENDED=1.</summary>
internal sealed class UnmendedAttribute : TheoryAttribute
{
    public UnmendedAttribute()
    {
        if (Environment.GetEnvironmentVariable("UNMENDED") == null) Skip = "The game still fails here";
    }
}
