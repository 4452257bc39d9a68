/*
 * Answers the few calls of an issue tracker that a bug report needs: log in, open a ticket, add a
 * command, attach a file. The constructor derives password, public key and certificate from one
 * RSA key, then starts a LoopbackServer that hands each request to Answer. Answer turns a failed
 * write into a status, while Serve checks the session and picks the method. Tickets lie on disk
 * through TicketFolders, but sessions only in memory, so a client must log in again after a
 * restart.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace house.web;

/// <summary>
/// Plays the issue tracker, over TLS with a certificate of its own. Bug reports end
/// in a folder and go nowhere else.
/// </summary>
public sealed class Tracker : IDisposable
{
    public const string Username = "house";

    private const int LargestBody = 16 * 1024 * 1024;
    private const string CookieName = "session";

    /// <summary>
    /// Used as a set: only the keys count. Requests run side by side, hence the concurrent kind.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> sessions = [];
    private readonly TicketFolders tickets;
    private readonly X509Certificate2 certificate;
    private readonly LoopbackServer server;

    internal Tracker(int port, string folder, RSA key)
    {
        Folder = Path.GetFullPath(folder);
        tickets = new TicketFolders(Folder);
        PublicKey = Convert.ToHexString(key.ExportRSAPublicKey());
        // Needs the private key, as its D keys the HMAC. The 32 bytes of the hash become 64
        // lowercase digits.
        Password = Convert.ToHexStringLower(HMACSHA256.HashData(key.ExportParameters(true).D!, "password"u8));
        certificate = CertificateOf(key);
        // Comes last because it listens before it returns, and a request needs the tickets and the
        // password.
        server = new LoopbackServer(port, LargestBody, Answer, certificate);
    }

    /// <summary>Begins with "https" and ends in "/".</summary>
    public string Address => server.Address;

    /// <summary>Of the one account. It follows from the key, and so lasts as long as that.</summary>
    public string Password { get; }

    /// <summary>The certificate's key, in the form in which a brand pins it.</summary>
    public string PublicKey { get; }

    /// <summary>Holds a folder for each ticket.</summary>
    public string Folder { get; }

    public void Dispose()
    {
        // The server goes first: while it listens, it hands the certificate to whoever connects.
        server.Dispose();
        certificate.Dispose();
    }

    private static X509Certificate2 CertificateOf(RSA key)
    {
        var request = new CertificateRequest("CN=house tracker", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        // A client that connects by number looks for it in this list, not in the subject's name.
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        // Fixed bounds, 50 years apart, so the validity doesn't depend on when the house was
        // started.
        var made = request.CreateSelfSigned(DateTimeOffset.UnixEpoch.AddYears(50), DateTimeOffset.UnixEpoch.AddYears(100));
        if (!OperatingSystem.IsWindows()) return made;
        // There, TLS can't use a key that exists only in memory.
        using (made) return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
    }

    private async Task<IResult> Answer(HttpRequest request, string[] call)
    {
        try
        {
            // Awaited here, since a task merely passed on would fail outside the try.
            return await Serve(request, call);
        }
        catch (IOException)
        {
            // The report can't be written down.
            return Results.StatusCode(StatusCodes.Status507InsufficientStorage);
        }
    }

    private async Task<IResult> Serve(HttpRequest request, string[] call)
    {
        if (call is ["POST", "rest", "user", "login"])
            return LogIn(await LoopbackServer.ReadForm(request), request.HttpContext.Response);
        // Checked before the form is parsed, so that nobody without a session gets that far. A
        // missing cookie is replaced because the dictionary throws on a null key.
        if (!sessions.ContainsKey(request.Cookies[CookieName] ?? "")) return Results.Unauthorized();
        var form = await LoopbackServer.ReadForm(request);
        // The arms are tried from the top. The one with the guard must stand before execute and
        // attachment, because TicketFolders doesn't check there whether the ticket exists. With
        // project demo and no tickets yet, the first arm answers with rest/issue/demo-1.
        return call switch
        {
            ["PUT", "rest", "issue"] => tickets.Open($"{form["project"]}", $"{form["summary"]}", $"{form["description"]}") is { } ticket
                ? Results.Created($"{Address}rest/issue/{ticket}", null)
                : Results.BadRequest(),
            [_, "rest", "issue", var ticket, ..] when !tickets.Has(ticket) => Results.NotFound(),
            ["POST", "rest", "issue", var ticket, "execute"] => Execute(ticket, $"{form["command"]}"),
            ["POST", "rest", "issue", var ticket, "attachment"] => await Attach(ticket, form.Files["files"]),
            _ => Results.NotFound(),
        };
    }

    private IResult LogIn(IFormCollection form, HttpResponse response)
    {
        // Compares bytes in a time that doesn't tell how many of them match.
        var isRight = CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes($"{form["password"]}"), Encoding.UTF8.GetBytes(Password));
        if (!isRight || form["login"] != Username) return Results.StatusCode(StatusCodes.Status403Forbidden);
        var session = RandomNumberGenerator.GetHexString(32);
        sessions[session] = true;
        response.Cookies.Append(CookieName, session, new CookieOptions { Secure = true, HttpOnly = true });
        return Results.Text("<login>ok</login>", "application/xml");
    }

    private IResult Execute(string ticket, string command)
    {
        if (command == "") return Results.BadRequest();
        tickets.AddCommand(ticket, command);
        return Results.Ok();
    }

    /// <summary>
    /// The file is held in memory whole, within LargestBody. TicketFolders judges the name that the
    /// client gave: screen.png is taken, while ticket.txt and screen.PNG end in 400.
    /// </summary>
    private async Task<IResult> Attach(string ticket, IFormFile? file)
    {
        if (file == null) return Results.BadRequest();
        var bytes = new MemoryStream();
        await file.CopyToAsync(bytes);
        return tickets.Attach(ticket, file.FileName, bytes.ToArray())
            ? Results.Created()
            : Results.BadRequest();
    }
}
