using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using house.games.poker.hands;

namespace house.people.history;

/// <summary>The course of a round as clients read it.</summary>
public static class RoundDocument
{
    /// <summary>
    /// Its length in four bytes and the deflated JSON. Only a poker hand has more to tell than its game.
    /// </summary>
    public static byte[] Packed(PlayedRound round)
    {
        var hand = round.Details as Hand;
        var text = Encoding.UTF8.GetBytes(new Record
        {
            ["game"] = new Record { ["name"] = round.Game.Manager },
            ["players"] = hand?.Transcript.Players ?? [],
            ["events"] = hand?.Transcript.SeenBy(round.Player) ?? [],
        }.ToJson());

        var packed = new MemoryStream();
        Span<byte> length = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, text.Length);
        packed.Write(length);
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal)) zlib.Write(text);
        return packed.ToArray();
    }
}
