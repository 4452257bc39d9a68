using System.Text;

namespace app;

/// <summary>Lets the built-in house write into the game's own log.</summary>
public sealed class HouseLogWriter : TextWriter
{
    public override Encoding Encoding => Encoding.UTF8;

    public override void WriteLine(string? value) => Log.Plain("House: " + value);
}
