using System.Diagnostics;
using core.state;

namespace client.diagnostics.scenes;

/// <summary>Times the three ways to fill values into a text.</summary>
public sealed class LocalizationTest : Component
{
    private const string TestLocalization = """
        {"cols": ["CODE", "NAME", "KEYWORD", "VALUE"], "rows": [
          ["en_US", "test", "TESTONE", "Teststring1 %(test1)"],
          ["en_US", "test", "TESTTHREE", "Teststring3 %(test1)%(test2)%(test3)"],
          ["en_US", "test", "TESTTEN", "Teststring10 %(test1)%(test2)%(test3)%(test4)%(test5)%(test6)%(test7)%(test8)%(test9)%(test10)"]]}
        """;

    public int Count = 10000;

    public static void Open()
    {
        var test = new LocalizationTest().Explained("Looks three texts up 10,000 times each: with a table, with a list of pairs, with an object.");
        SceneSheet.Show("Text lookup", test, ("Start", test.Test));
    }

    public void Test()
    {
        Time("Dictionary", WithTable);
        Time("KeyValuePairs", WithPairs);
        Time("object literal", WithObject);
    }

    protected override void OnCreated()
    {
        Localization.setLocales(TestLocalization);
        // The rows are English, whatever the game speaks.
        Localization.fillGaps();
        Log.Plain(WithTable()[0]);
        Log.Plain(WithPairs()[0]);
        Log.Plain(WithObject()[0]);
    }

    private static string[] WithTable() =>
    [
        Localized.Get("test", "TESTONE", new Dictionary<string, object?> { ["test1"] = "one" }),
        Localized.Get("test", "TESTTHREE", new Dictionary<string, object?> { ["test1"] = "one", ["test2"] = "two", ["test3"] = "three" }),
        Localized.Get("test", "TESTTEN", new Dictionary<string, object?>
        {
            ["test1"] = "one", ["test2"] = "two", ["test3"] = "three", ["test4"] = "four", ["test5"] = "five",
            ["test6"] = "six", ["test7"] = "seven", ["test8"] = "eight", ["test9"] = "nine", ["test10"] = "ten",
        }),
    ];

    private static string[] WithPairs() =>
    [
        Localized.Get("test", "TESTONE", new[] { "test1", "one" }),
        Localized.Get("test", "TESTTHREE", new[] { "test1", "one", "test2", "two", "test3", "three" }),
        Localized.Get("test", "TESTTEN", new[]
        {
            "test1", "one", "test2", "two", "test3", "three", "test4", "four", "test5", "five",
            "test6", "six", "test7", "seven", "test8", "eight", "test9", "nine", "test10", "ten",
        }),
    ];

    private static string[] WithObject() =>
    [
        Localized.Get("test", "TESTONE", new { test1 = "one" }),
        Localized.Get("test", "TESTTHREE", new { test1 = "one", test2 = "two", test3 = "three" }),
        Localized.Get("test", "TESTTEN", new
        {
            test1 = "one", test2 = "two", test3 = "three", test4 = "four", test5 = "five",
            test6 = "six", test7 = "seven", test8 = "eight", test9 = "nine", test10 = "ten",
        }),
    ];

    private void Time(string way, Func<string[]> round)
    {
        Log.Plain("Testing " + way);
        List<string> results = [];
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < Count; i++) results.AddRange(round());
        Log.Plain($"Test: {results.Count} entries in {watch.Elapsed}");
    }
}
