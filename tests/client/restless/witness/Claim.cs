using System.Text.RegularExpressions;

namespace tests.client.restless.witness;

/// <summary>Something that can be read on the screen, and what should be read there.</summary>
internal readonly partial record struct Claim(string Place, string Said, string True)
{
    public Claim(string place, bool said, bool isTrue) : this(place, said ? "yes" : "no", isTrue ? "yes" : "no") { }

    public Claim(string place, int said, int isTrue) : this(place, $"{said}", $"{isTrue}") { }

    /// <summary>The place without the names and numbers in it.</summary>
    public string Kind => Names().Replace(Place, "");

    /// <summary>A clock that counts down, "1:23". It may be late by as much as a slow line holds a message back.</summary>
    public static Claim Countdown(string place, string said, double secondsLeft)
    {
        const int Late = 8;
        var shown = said.Split(':') is [var minutes, var seconds] && int.TryParse(minutes, out var whole) && int.TryParse(seconds, out var rest)
            ? whole * 60 + rest : -1;
        return new(place, Math.Abs(shown - Math.Max(0, secondsLeft)) <= Late ? "in time" : "another time", "in time");
    }

    [GeneratedRegex(@" (?:of|with|into) [^,]+|\s\d+")]
    private static partial Regex Names();
}
