/*
 * Checks the handshake and the packet cipher against bytes recorded in a JSON file. The handshake
 * tests open the recorded request with the private key, feed its random bytes to a new Crypter,
 * and compare both ends' output with the record. The packet tests get their ciphers from End,
 * which puts a Crypter in the state it has once the handshake is over. That state moves on with
 * each packet, so packets have to be taken in their recorded order.
 */
using System.Buffers.Binary;
using System.Text;
using core.net;

namespace tests.core.net;

/// <summary>
/// A conversation recorded between two programs that know nothing of this one: what
/// both ends here have in common can't hide in it.
/// </summary>
public class WireConversationTests
{
    private readonly Record recorded = Record.Parse(File.ReadAllBytes("data/wire-conversation.json"));

    private Record Handshake => recorded.Nested("handshake")!;

    private string Modulus => recorded.Nested("rsa")!.Text("modulus")!;

    [Fact]
    public void The_handshake_request_is_the_recorded_one_when_the_random_bytes_are()
    {
        var request = Hex(Handshake, "request");
        var block = new byte[128];
        // The first 16 bytes of the request lie outside the RSA block. The decrypted number may
        // come out shorter than 128 bytes, so it is copied in against the right edge.
        var plain = new RawRsa(Modulus, recorded.Nested("rsa")!.Text("private_exponent")!).Apply(request.AsSpan(16));
        plain.CopyTo(block, block.Length - plain.Length);
        // Picks the remaining random bytes out of the 53 behind the keys: each fourth one, which
        // makes 13, and the last.
        var fill = block[73..126].Where((_, i) => i % 4 == 3 || i >= 52);

        // The bytes are handed over in the order they have in the block: 64 for the two keys, then
        // the 14 picked above. Another order would build another request.
        var crypter = new Crypter(Modulus, new KnownBytes(block[9..73].Concat(fill)));

        Assert.Equal(Hex(Handshake, "client_send_key"), block[9..41]);
        Assert.Equal(Hex(Handshake, "client_receive_key"), block[41..73]);
        Assert.Equal(request, crypter.handshake_req().packed_data);
        Assert.True(crypter.handshake_validate(Hex(Handshake, "answer")[8..]));
        // The numbers start just below the top of uint: 4294967294 plus a step of 3 wraps round to
        // 1.
        Assert.Equal((4294967294, 3u, 4294967293, 2u), (crypter.recv_seq, crypter.recv_seq_add, crypter.send_seq, crypter.send_seq_add));
    }

    [Fact]
    public void The_servers_end_opens_the_request_and_gives_an_answer_that_the_client_takes()
    {
        var acceptor = new HandshakeAcceptor(Modulus, recorded.Nested("rsa")!.Text("private_exponent")!);
        var request = Hex(Handshake, "request");

        // The length can be told from 16 bytes on; with 15 the answer is null, meaning that more
        // must be read.
        Assert.Null(acceptor.LengthOf(request.AsSpan(0, 15)));
        Assert.Equal(request.Length, acceptor.LengthOf(request.AsSpan(0, 16)));
        // The numbers go in as the client will hold them: its receiving number and step first,
        // then its sending ones.
        var (_, answer) = acceptor.Accept(request, 4294967294, 3, 4294967293, 2)!.Value;

        // Only the random word may differ: one byte behind the frame's header and three zeros.
        var recordedAnswer = Hex(Handshake, "answer");
        answer[11] = recordedAnswer[11];
        Assert.Equal(recordedAnswer, answer);
        // One flipped bit inside the RSA block is enough to have the request refused with null.
        request[40] ^= 1;
        Assert.Null(acceptor.Accept(request));
    }

    [Theory]
    [InlineData("up")]
    [InlineData("down")]
    public void Every_packet_is_read_and_written_byte_by_byte(string direction)
    {
        // Reader and writer are separate, so each keeps its own place in the cipher and both
        // advance by one packet a round.
        var (reader, writer) = (End(direction), End(direction));
        var buffer = new PacketBuffer();
        foreach (var packet in recorded.Records("packets").Where(packet => packet.Text("direction") == direction))
        {
            var wire = Hex(packet, "bytes");
            var texts = packet.List("texts").Cast<string>().ToArray();
            buffer.fill(wire);
            var received = new Packet { packed_data = buffer.feed()! };

            Assert.Equal(Packet.ERROR_NONE, reader.decrypt(received));
            Assert.Equal((uint)packet.Number("number"), received.packet_seq);
            Assert.Equal(texts, ZeroSplit.split(received.data.ToArray()));

            // The cipher has been taken off in place, so the bytes that only fill can
            // be had and put in again.
            var body = received.packed_data;
            // Without the 8-byte frame header, the body has its payload from byte 20 on. Byte 3
            // and whatever follows the payload are filler, and they are replayed through
            // KnownRandom to get identical bytes.
            byte[] fill = [body[3], .. body[(20 + received.length)..]];
            var sent = new Packet { data = body.AsMemory(20, received.length), rnd = new KnownRandom(fill) };
            writer.encrypt(sent);
            // Another deflater may pack the same text into other bytes; the flag is all that is missing here.
            if (received.flags == Packet.FLAG_BIN) Assert.Equal(wire, sent.packed_data);
            else Assert.Equal(wire[..8], sent.packed_data[..8]);
        }
        Assert.Null(buffer.feed());
    }

    [Fact]
    public void What_is_compressed_here_is_understood_here()
    {
        var (writer, reader) = (End("down"), End("down"));
        // The letter takes two bytes in UTF-8, so the payload is 10,001 bytes. That same number
        // must stand at byte 20, ahead of the compressed data.
        var payload = Encoding.UTF8.GetBytes(new string('ő', 5000) + "\0");
        var sent = new Packet { data = payload, flags = Packet.FLAG_GZIP };
        writer.encrypt(sent);
        Assert.InRange(sent.packed_data.Length, 30, 500);

        var received = new Packet { packed_data = sent.packed_data[8..] };
        Assert.Equal(Packet.ERROR_NONE, reader.decrypt(received));
        Assert.Equal(payload, received.data.ToArray());
        Assert.Equal(payload.Length, BinaryPrimitives.ReadInt32BigEndian(received.packed_data.AsSpan(20)));
    }

    // One direction's cipher, past the handshake's answer, that can both read and write it.
    private Crypter End(string direction)
    {
        var up = direction == "up";
        var key = Hex(Handshake, up ? "client_send_key" : "client_receive_key");
        // The same key serves both ways, so that this one object can encrypt and decrypt a single
        // direction.
        var crypter = new Crypter(key, key);
        // The server's key has already been used on its answer, so both halves are moved on by a
        // throwaway packet: 16 bytes of data, or 36 with the 20 in front.
        if (!up)
        {
            crypter.encrypt(new Packet { data = new byte[16] });
            crypter.decrypt(new Packet { packed_data = new byte[36] });
        }
        // Set last, so that whatever the throwaway packets did to the counters is overwritten.
        crypter.recv_seq = crypter.send_seq = (uint)Handshake.Number(up ? "client_first_number" : "server_first_number");
        crypter.recv_seq_add = crypter.send_seq_add = (uint)Handshake.Number(up ? "client_step" : "server_step");
        return crypter;
    }

    private static byte[] Hex(Record record, string name) => Convert.FromHexString(record.Text(name)!);
}
