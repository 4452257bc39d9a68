/*
 * Starts a house with its ticket tracker and talks to it through HttpClient as a reporter would:
 * log in, create an issue, attach files. It is a single test whose steps build on one another, for
 * ticket numbers go on counting and a report is compared with the one before. Inserting a request
 * that succeeds therefore shifts the numbers expected after it.
 */
using System.Net;
using house;
using house.web;

namespace tests.house;

public sealed class TrackerTests : IDisposable
{
    /// <summary>
    /// Lies one level above the tickets folder, so a file that got out of that folder would still
    /// be found here.
    /// </summary>
    private readonly string home = Directory.CreateTempSubdirectory("tracker").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public async Task The_tracker_takes_tickets_only_from_its_account_and_keeps_them_in_their_folders()
    {
        var options = new HouseOptions { Bots = 0, TicketsFolder = Path.Combine(home, "tickets") };
        // A folder left from before, under another project name: numbering goes on from 41, so the
        // first new ticket is 42.
        Directory.CreateDirectory(Path.Combine(options.TicketsFolder, "OLD-41"));
        using var open = House.Start(options);
        var tracker = open.Tracker!;
        var handler = new SocketsHttpHandler();
        // Accepts the certificate only by its public key, which must be the one the tracker
        // reports; other certificate errors play no part.
        handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) => certificate!.GetPublicKeyString() == tracker.PublicKey;
        using var http = new HttpClient(handler) { BaseAddress = new Uri(tracker.Address) };
        // The key is written in hexadecimal, so 540 characters are 270 bytes.
        Assert.Equal(540, tracker.PublicKey.Length);

        // Name and password are each tried wrong with the other one right, and creating before a
        // login gives a different status, Unauthorized.
        Assert.Equal(HttpStatusCode.Forbidden, (await LogIn(Tracker.Username, "guess")).StatusCode);
        Assert.Equal(HttpStatusCode.Forbidden, (await LogIn("somebody", tracker.Password)).StatusCode);
        Assert.Equal(HttpStatusCode.Unauthorized, (await Create("PRJ")).StatusCode);
        Assert.Equal("<login>ok</login>", await (await LogIn(Tracker.Username, tracker.Password)).Content.ReadAsStringAsync());

        // A refused project name uses up no number, as the next ticket is still 42.
        Assert.Equal(HttpStatusCode.BadRequest, (await Create("../PRJ")).StatusCode);
        var created = await Create("PRJ");
        Assert.Equal((HttpStatusCode.Created, tracker.Address + "rest/issue/PRJ-42"), (created.StatusCode, created.Headers.Location!.AbsoluteUri));
        Assert.Equal(HttpStatusCode.NotFound, await Attach("PRJ-43", "a.txt"));
        foreach (var name in (string[])["../a.txt", Path.Combine(home, "a.txt"), "ticket.txt"])
            Assert.Equal(HttpStatusCode.BadRequest, await Attach("PRJ-42", name));
        Assert.Equal(HttpStatusCode.Created, await Attach("PRJ-42", "a.txt"));
        // Searches all of home, so it also shows that the refused names, the climbing and the
        // absolute one included, left nothing behind.
        Assert.Equal(["a.txt", "ticket.txt"], Directory.GetFiles(home, "*", SearchOption.AllDirectories).Select(Path.GetFileName).Order());
        Assert.Equal([0, 13, 10, 255], File.ReadAllBytes(Path.Combine(tracker.Folder, "PRJ-42", "a.txt")));

        // What can't be written is the disk's fault, not the reporter's.
        File.WriteAllText(Path.Combine(tracker.Folder, "PRJ-43"), "");
        // A plain file bears the name that the next ticket's folder needs. PRJ-42 has an
        // attachment by now, so the same empty report counts as a new one and tries to get a
        // folder.
        Assert.Equal(HttpStatusCode.InsufficientStorage, (await Create("PRJ")).StatusCode);
        // Frees the number again: the failed attempt didn't use it up, and the next report becomes
        // PRJ-43.
        File.Delete(Path.Combine(tracker.Folder, "PRJ-43"));

        // Whoever sends a report again to which nothing was added hasn't had the answer: it is filed already.
        foreach (var (text, ticket) in ((string, string)[])[("It broke", "PRJ-43"), ("It broke", "PRJ-43"), ("Again", "PRJ-44"), ("Again", "PRJ-44")])
            Assert.EndsWith(ticket, (await Create("PRJ", text)).Headers.Location!.AbsoluteUri);
        // The attachment makes the difference: the same words sent again are now a new report and
        // get 45 instead of 44.
        Assert.Equal(HttpStatusCode.Created, await Attach("PRJ-44", "a.txt"));
        Assert.EndsWith("PRJ-45", (await Create("PRJ", "Again")).Headers.Location!.AbsoluteUri);

        Task<HttpResponseMessage> LogIn(string name, string password) =>
            http.PostAsync("rest/user/login", new FormUrlEncodedContent([new("login", name), new("password", password)]));

        Task<HttpResponseMessage> Create(string project, string text = "") =>
            http.PutAsync("rest/issue", new FormUrlEncodedContent([new("project", project), new("description", text)]));

        // Sends bytes that text handling would spoil, a zero, a line break and 255, so the
        // comparison above shows they are stored unchanged.
        async Task<HttpStatusCode> Attach(string ticket, string name) =>
            (await http.PostAsync($"rest/issue/{ticket}/attachment",
            new MultipartFormDataContent { { new ByteArrayContent([0, 13, 10, 255]), "files", name } })).StatusCode;
    }
}
