namespace client.diagnostics.scenes;

/// <summary>Shows how the picture cache fails on a file that is no picture.</summary>
public sealed class FileCacheTest : Component
{
    /// <summary>Of a file that is no picture.</summary>
    public string Address = "";

    public static void Open()
    {
        var test = new FileCacheTest { Address = ClientConfig.Current.APIURL + "client_settings" };
        test.Explained("Asks for a picture where there is none. An error is the right outcome.");
        SceneSheet.Show("Picture cache", test, ("Through the cache", test.RunTest), ("Plain request", () => test.Run(TestWWW(test.Address))));
    }

    public static Steps TestWWW(string url)
    {
        Log.Plain("Requesting " + url);
        var request = HttpRequest.Get(url);
        Log.Plain("yield");
        yield return request;
        Log.Plain("error check");
        if (request.Error != "") Log.Plain(" -> HAS ERROR");
        Log.Plain("texture check");
        Log.Plain(request.Picture != null ? " -> HAS TEXTURE" : " -> NO TEXTURE");
    }

    public void RunTest() => FileCache.Instance.DownloadSprite(Address, _ => throw new NotImplementedException("The file is a picture."), Log.Error);
}
