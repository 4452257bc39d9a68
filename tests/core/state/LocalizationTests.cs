using core.state;

namespace tests.core.state;

public class LocalizationTests
{
    private const string Table = """
        {"cols":["X","VALUE","KEYWORD","NAME","CODE"],"rows":[
            ["","One","TESTONE","test","en_US"],["","Egy","TESTONE","test","hu_HU"],["","Two","TESTTWO","test","en_US"],["","short"]]}
        """;

    private readonly Events events;

    public LocalizationTests()
    {
        CoreState.Reset();
        events = new Events(typeof(Localization));
    }

    [Fact]
    public void Texts_are_read_in_the_current_language_only()
    {
        Localization.changeLanguage("hu_HU");
        Assert.Equal("en_US", Localization.current_lang);
        Localization.setLocales(Table);
        Assert.Equal("One", Localization.getString("test", "TESTONE"));
        Localization.changeLanguage("hu_HU");
        Localization.changeLanguage("xx_XX");

        Assert.Equal(["en_US", "hu_HU"], Localization.languages);
        Assert.Equal(("Egy", "test.TESTTWO"), (Localization.getString("test", "TESTONE"), Localization.getString("test", "TESTTWO")));
        Assert.Equal(["LANGUAGE_CHANGE"], events.Names);
        Assert.Equal("hu_HU", events.Data!["language"]);
    }

    [Theory]
    [InlineData("""{"cols":["CODE","NAME","VALUE"],"rows":[["en_US","a","b"]]}""")]
    [InlineData("""{"rows":[]}""")]
    [InlineData("x")]
    public void A_table_without_its_columns_stores_nothing(string table)
    {
        Assert.Throws<FormatException>(() => Localization.setLocales(table));
        Assert.Empty(Localization.languages);
    }

    [Theory]
    [InlineData("""{"hu_HU":"h","en_US":"e"}""", null, "e")]
    [InlineData("""{"hu_HU":"h"}""", null, "h")]
    [InlineData("""{"en_US":{"short":"s","long":"l"}}""", "short", "s")]
    [InlineData("""{"en_US":"plain"}""", "short", "plain")]
    [InlineData("""{"en_US":"{odd}"}""", "short", "{odd}")]
    [InlineData("{}", "short", "")]
    public void A_text_in_several_languages_is_found_in_the_nearest(string texts, string? subkey, string expected)
    {
        var reference = Localization.addLocaleObject(Record.Parse(texts), subkey);
        Assert.Equal(expected, Localization.getLocaleObjectValue(reference));
        Assert.Equal(reference.key, Localization.addLocaleObject(Record.Parse(texts)).key);
        Assert.Equal("", Localization.getLocaleObjectValue(null));
    }

    [Fact]
    public void A_subkey_of_the_reader_goes_first()
    {
        var reference = Localization.addLocaleObject(Record.Parse("""{"en_US":{"short":"s","long":"l"}}"""), "short");
        Assert.Equal("l", Localization.getLocaleObjectValue(reference, "long"));
    }
}
