/*
 * Turns JSON text into records, lists and plain values in one forward pass, and writes such values
 * back as text. Read encodes a string to UTF-8 and hands it to the overload for bytes, where a
 * private Value method builds the result by calling itself for each nested object or array. Write
 * goes the other way: its own Value method picks the JSON form by the runtime type, and the order
 * of its cases matters. Whatever has no JSON form of its own is written as the text that
 * Values.Text gives.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace core.runtime;

/// <summary>Reads JSON straight into the core's values, without a document in between, and writes them back.</summary>
public static class Json
{
    /// <summary>
    /// Deeper nesting raises an exception, which also bounds the recursion of Value.
    /// </summary>
    private static readonly JsonReaderOptions Reading = new() { MaxDepth = 64 };
    /// <summary>
    /// The encoder leaves letters such as "é" readable. The depth limit ends the writing of a
    /// record that contains itself with an exception instead of a stack overflow.
    /// </summary>
    private static readonly JsonWriterOptions Writing = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, MaxDepth = 256 };

    /// <summary>
    /// A record, a list, a text, a number, a flag or null; text that is not JSON raises a
    /// <see cref="FormatException"/>.
    /// </summary>
    public static object? Read(string json)
    {
        // Rented for the worst case, so the encoding can't run out of room; only the part really
        // filled is read.
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(json.Length));
        try
        {
            return Read(bytes.AsSpan(0, Encoding.UTF8.GetBytes(json, bytes)));
        }
        finally
        {
            // The result holds no reference to these bytes, as texts are taken out as new strings.
            // They are cleared because the next renter gets the same array.
            ArrayPool<byte>.Shared.Return(bytes, clearArray: true);
        }
    }

    /// <inheritdoc cref="Read(string)"/>
    public static object? Read(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json, Reading);
        try
        {
            if (!reader.Read()) throw new FormatException("The JSON text is empty");
            var value = Value(ref reader);
            // Only white space may follow the first value.
            if (reader.Read()) throw new FormatException("The JSON text goes on after its end");
            return value;
        }
        // Unpaired surrogates and bytes that are no UTF-8 surface only when a text is taken out.
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            throw new FormatException("The text is not JSON: " + e.Message, e);
        }
    }

    public static string Write(object? value)
    {
        var bytes = new ArrayBufferWriter<byte>();
        // The writer must be disposed before the buffer is read: that flushes what it still holds.
        using (var writer = new Utf8JsonWriter(bytes, Writing)) Value(writer, value);
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    private static object? Value(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var record = new Record();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var name = reader.GetString()!;
                    reader.Read();
                    // A repeated name keeps its first position and gets the last value:
                    // {"a":1,"b":2,"a":3} gives a = 3, then b = 2.
                    record[name] = Value(ref reader);
                }
                return record;
            case JsonTokenType.StartArray:
                var list = new List<object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    list.Add(Value(ref reader));
                return list;
            case JsonTokenType.String: return reader.GetString();
            case JsonTokenType.Number:
                // The narrowest fitting type wins: 5 is an int, 3000000000 a long, 2.5 a double.
                // Callers must expect all three.
                return reader.TryGetInt32(out var small) ? (object)small
                    : reader.TryGetInt64(out var large) ? (object)large : reader.GetDouble();
            case JsonTokenType.True: return true;
            case JsonTokenType.False: return false;
            default: return null;
        }
    }

    private static void Value(Utf8JsonWriter writer, object? value)
    {
        switch (value)
        {
            case null: writer.WriteNullValue(); break;
            case string text: writer.WriteStringValue(text); break;
            case bool flag: writer.WriteBooleanValue(flag); break;
            case int number: writer.WriteNumberValue(number); break;
            case long number: writer.WriteNumberValue(number); break;
            case uint number: writer.WriteNumberValue(number); break;
            // Fifteen significant digits, without an exponent: 0.1 + 0.2 is written as 0.3. A
            // whole double such as 3.0 becomes 3 and is read back as an int.
            case double number when double.IsFinite(number): writer.WriteRawValue(Values.Text(number)); break;
            case Record record:
                writer.WriteStartObject();
                foreach (var (name, field) in record)
                {
                    writer.WritePropertyName(name);
                    Value(writer, field);
                }
                writer.WriteEndObject();
                break;
            // Must stand before the enumerable case, which would write a dictionary as an array of
            // its entries.
            case System.Collections.IDictionary map:
                writer.WriteStartObject();
                foreach (System.Collections.DictionaryEntry entry in map)
                {
                    writer.WritePropertyName(Values.Text(entry.Key)!);
                    Value(writer, entry.Value);
                }
                writer.WriteEndObject();
                break;
            // Core objects that can be enumerated, other than records, are left to the default
            // case and become text.
            case System.Collections.IEnumerable list and not CoreObject:
                writer.WriteStartArray();
                foreach (var item in list) Value(writer, item);
                writer.WriteEndArray();
                break;
            // Only NaN and the infinities get here; JSON has no number for them.
            case double: writer.WriteNullValue(); break;
            // Number types without a case above become JSON strings: 1.5f is written as "1.5".
            default: writer.WriteStringValue(Values.Text(value)); break;
        }
    }
}
