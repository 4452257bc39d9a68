namespace tests.client.shell;

public sealed class BrandFileTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Fact]
    public void A_record_fills_the_brand_and_keeps_what_it_does_not_name()
    {
        File.WriteAllText(file, """
            {"BuildNumber":7,"ZIPName":"a.zip","Client":{"AppName":"Larkspur","APIURL":"house:","AssetURL":"house:","SkinColor":"#ff0000",
             "InGameAdsShowThresholdSecs":12.5,"ScreenshotShareType":"ServerBased","LobbyParallaxForeground1":["a","b"],"InGameAds":true}}
            """);
        var build = BrandFile.Read(file);
        ClientData brand = build;

        Assert.Equal((7, "a.zip", "Larkspur"), (build.BuildNumber, build.ZIPName, brand.AppName));
        Assert.Equal((Color.Hex("f00"), 12.5f, ScreenshotShareType.ServerBased, true),
            (brand.SkinColor, brand.InGameAdsShowThresholdSecs, brand.ScreenshotShareType, brand.InGameAds));
        Assert.Equal(["a", "b"], brand.LobbyParallaxForeground1);
        Assert.Equal(40, brand.RequiredPlayersOnline);
    }

    [Fact]
    public void An_address_gets_its_last_slash()
    {
        File.WriteAllText(file, """{"Client":{"AppName":"Larkspur","APIURL":"https://casino.example/api","AssetURL":"house:"}}""");
        Assert.Equal("https://casino.example/api/", BrandFile.Read(file).Client.APIURL);
    }

    [Theory]
    [InlineData("{", "not JSON")]
    [InlineData("""{"Client":{"APIURL":"house:","AssetURL":"house:"}}""", "\"Client.AppName\" is missing")]
    [InlineData("""{"Client":{"AppNam":"x"}}""", "no field \"Client.AppNam\"")]
    [InlineData("""{"Client":{"InGameAds":"yes"}}""", "\"Client.InGameAds\" is no true or false")]
    [InlineData("""{"Client":"x"}""", "\"Client\" is no")]
    public void A_bad_record_is_refused_in_one_line_that_names_file_and_field(string json, string reason)
    {
        File.WriteAllText(file, json);
        var message = Assert.Throws<BrandException>(() => BrandFile.Read(file)).Message;
        Assert.Contains(file, message);
        Assert.Contains(reason, message);
        Assert.DoesNotContain('\n', message);
    }

    [Fact]
    public void A_missing_record_is_refused_by_name() =>
        Assert.Contains("nowhere.json", Assert.Throws<BrandException>(() => BrandFile.Read("nowhere.json")).Message);
}
