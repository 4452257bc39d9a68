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

    /// <summary>What a player is told about somebody: the note, its colour, and whether they are muted.</summary>
    public static object?[] Fields(Account reader, string id)
    {
        var note = reader.Notes.GetValueOrDefault(id, None);
        return [id, note.Base64, note.Colour, reader.Muted.Contains(id)];
    }
}
