using System.Text;

namespace client.diagnostics.tracker;

/// <summary>The body of an upload, byte for byte as the tracker is used to it: it begins with a line break.</summary>
internal static class Multipart
{
    private const int ChunkSize = 4096;

    public static HttpContent Of(byte[] data, string filename, string paramName, string contentType,
        IEnumerable<(string Name, string Value)> fields)
    {
        var boundary = $"{new string('-', 27)}{CoreClock.Local.Ticks:x}";
        var body = new MemoryStream();
        foreach (var (name, value) in fields) Write($"\r\n--{boundary}\r\nContent-Disposition: form-data; name=\"{name}\"\r\n\r\n{value}");
        Write($"\r\n--{boundary}\r\nContent-Disposition: form-data; name=\"{paramName}\"; filename=\"{filename}\"\r\n");
        Write($"Content-Type: {contentType}\r\n\r\n");
        body.Write(data);
        Write($"\r\n--{boundary}--\r\n");
        body.Position = 0;
        var content = new StreamContent(body, ChunkSize);
        content.Headers.TryAddWithoutValidation("Content-Type", "multipart/form-data; boundary=" + boundary);
        return content;

        void Write(string text) => body.Write(Encoding.UTF8.GetBytes(text));
    }
}
