namespace client.shell.pictures;

// Transfers whose result is a file of the game's folder.
public sealed partial class Downloader
{
    private const float ProgressSeconds = 0.2f;

    /// <summary>
    /// Fetches a picture or a text into a file, unless the file is there already.
    /// The pipe fills when it is done.
    /// </summary>
    [Given]
    public Pipe Download(string url, string file_name, bool forcedDownload)
    {
        var pipe = new Pipe();
        Run(coDownload(pipe, url, file_name, forcedDownload));
        return pipe;
    }

    /// <summary>
    /// Reads a text or a picture into the pipe, by the file's ending; any other file
    /// leaves the pipe as it was.
    /// </summary>
    public static Pipe FileToSprite(Pipe p, string f_path)
    {
        var ending = Path.GetExtension(f_path).ToLowerInvariant();
        if (ending == ".txt") p.outputText = File.ReadAllText(f_path);
        else if (ending is ".png" or ".jpg") p.Take(Texture.Read(File.ReadAllBytes(f_path)));
        return p;
    }

    /// <summary>
    /// Keeps a picture under the last part of its address, and calls an operation of
    /// the caller with that name.
    /// </summary>
    [Given]
    public static Steps DownloadImage(string url, Node caller, string onSuccess, string onError)
    {
        var name = PictureFiles.CleanName(url[(url.LastIndexOf('/') + 1)..]);
        var request = HttpRequest.Get(url);
        yield return request;
        if (request.Picture == null)
        {
            Log.Error(request.Error + url);
            yield break;
        }
        SaveTextureToFile(request.Bytes, name);
        caller.Call(onSuccess, name);
    }

    /// <summary>Puts a picture into a view, at its own size.</summary>
    [Given]
    public static Steps downloadImg(string url, RawImage? r, int xMax, int yMax)
    {
        var request = HttpRequest.Get(url);
        yield return request;
        if (request.Picture is not { } picture) Log.Plain(request.Error);
        else if (r.Exists()) r.Texture = picture;
    }

    private Steps coDownload(Pipe pipe, string url, string name, bool forced)
    {
        var fetches = forced || !Files.Persistent.Has(name);
        if (fetches)
        {
            pipe.www = HttpRequest.Get(url);
            Run(PostProgress(pipe.www));
            yield return pipe.www;
        }
        try
        {
            if (fetches) Keep(pipe, pipe.www!, name);
            else FileToSprite(pipe, Files.Persistent.PathOf(name));
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Plain(pipe.error = error.Message);
        }
        pipe.ready = true;
        if (name == "assets.zip") Notices.Post("OnAssetDownloadReady", this);
    }

    private static void Keep(Pipe pipe, HttpRequest request, string name)
    {
        if (request.Error != "") throw new IOException(request.Error);
        if (request.Bytes.Length == 0) return;
        SaveTextureToFile(request.Bytes, name);
        if (request.Picture is { } picture)
        {
            pipe.Take(picture);
            return;
        }
        pipe.outputText = request.Text;
        Log.Plain("Saved output text: " + Files.Persistent.PathOf(name));
    }

    private Steps PostProgress(HttpRequest request)
    {
        while (true)
        {
            var done = request.IsDone;
            Notices.Post("DownloadProgress", this, new Record { ["progress"] = request.Progress });
            if (done) yield break;
            yield return Wait.Seconds(ProgressSeconds);
        }
    }

    /// <summary>What a transfer into a file has brought.</summary>
    public sealed class Pipe
    {
        public string? outputText;
        public bool ready;
        public string? error;
        public Sprite? outputSprite;
        public Texture? outputTexture;
        public HttpRequest? www;

        internal void Take(Texture picture)
        {
            outputTexture = picture;
            outputSprite = picture.ToSprite();
        }
    }
}
