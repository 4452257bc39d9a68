using System.Text;
using core.runtime.utils;

namespace house.accounts;

/// <summary>What the house heeds of the settings that a client keeps with its account.</summary>
/// <param name="Language">Such as "hu_HU"; empty while the client has told none.</param>
/// <param name="RestrictsChat">The player wants to hear friends only.</param>
public sealed record ClientChoices(string Language = "", bool RestrictsChat = false)
{
    // Ten times what a client's settings come to. A few thousand signs can unpack to millions.
    private const int MostBytes = 64 * 1024;

    /// <summary>Settings that can't be read are the client's own affair, and choose nothing.</summary>
    public static ClientChoices Read(string packed)
    {
        if (packed == "") return new();
        try
        {
            var bytes = Base64.decodeBytes(packed) ?? [];
            var common = Record.Parse(Encoding.UTF8.GetString(Zlib.Inflate(bytes, 0, bytes.Length, MostBytes).Span)).Nested("");
            return new(common?.Text("language") ?? "", common?.Text("restrictChat") == bool.TrueString);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or ArgumentException)
        {
            return new();
        }
    }
}
