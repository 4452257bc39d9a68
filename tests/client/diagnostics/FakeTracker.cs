using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace tests.client.diagnostics;

/// <summary>A tracker that keeps each request as it came over the wire, and answers as a test tells it.</summary>
internal sealed class FakeTracker : IDisposable
{
    public const string Cookie = "a=1; Path=/; Secure,b=\"x y\"; Expires=Wed, 01 Jan 2070 00:00:00 GMT";

    private static readonly X509Certificate2 Certificate =
        new CertificateRequest("CN=fake", RSA.Create(2048), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(100));

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<Request> heard = new();

    public FakeTracker()
    {
        listener.Start();
        Address = $"https://{listener.LocalEndpoint}/";
        _ = Task.Run(Accept);
    }

    public static string Key => Convert.ToHexString(Certificate.GetRSAPublicKey()!.ExportRSAPublicKey());

    public string Address { get; }

    public Request[] Heard => [.. heard];

    /// <summary>
    /// The answer where it shall not be the usual one: the status, header lines, an empty line and the body.
    /// </summary>
    public Func<Request, string?> Answer { get; set; } = _ => null;

    public void Dispose() => listener.Dispose();

    private static string Usual(Request request) => request.Step switch
    {
        "login" => $"200 OK\r\nSet-Cookie: {Cookie.Replace(",b", "\r\nSet-Cookie: b")}\r\n\r\n<login>ok</login>",
        "issue" => "201 Created\r\nLocation: /rest/issue/PRJ-42",
        _ => "200 OK",
    };

    private async Task Accept()
    {
        while (true) _ = Serve(await listener.AcceptTcpClientAsync());
    }

    private async Task Serve(TcpClient connection)
    {
        await using var tls = new SslStream(connection.GetStream());
        try
        {
            await tls.AuthenticateAsServerAsync(Certificate);
            var reader = new StreamReader(tls, Encoding.Latin1);
            if (await reader.ReadLineAsync() is not { } first) return;
            Dictionary<string, string> headers = [];
            while ((await reader.ReadLineAsync())?.Split(": ", 2) is [var name, var value])
                headers[name] = value;
            var body = new char[int.Parse(headers["Content-Length"])];
            await reader.ReadBlockAsync(body);
            var request = new Request(first[..first.LastIndexOf(' ')], headers, new string(body));
            heard.Enqueue(request);
            var parts = (Answer(request) ?? Usual(request)).Split("\r\n\r\n", 2);
            var text = parts.ElementAtOrDefault(1) ?? "";
            await tls.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {parts[0]}\r\nConnection: close\r\nContent-Length: {text.Length}\r\n\r\n{text}"));
        }
        catch (Exception e) when (e is IOException or AuthenticationException)
        {
            // The game did not like the certificate.
        }
        finally
        {
            connection.Dispose();
        }
    }

    /// <param name="Body">A letter for each byte.</param>
    public sealed record Request(string Line, Dictionary<string, string> Headers, string Body)
    {
        /// <summary>login, issue, execute or attachment.</summary>
        public string Step => Line[(Line.LastIndexOf('/') + 1)..];

        /// <summary>Each field as name=value, in the order of sending.</summary>
        public string[] Form => [.. Body.Split('&').Select(pair => WebUtility.UrlDecode(pair))];
    }
}
