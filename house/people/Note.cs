using System.Text;
using System.Text.Json.Serialization;

namespace house.people;

/// <summary>What a player has noted about another one, for nobody else's eyes.</summary>
public sealed record Note(string Text, int Colour)
{
    public static readonly Note None = new("", 0);

    /// <summary>The text as it travels.</summary>
    [JsonIgnore]
    public string Base64 => Convert.ToBase64String(Encoding.UTF8.GetBytes(Text));
}
