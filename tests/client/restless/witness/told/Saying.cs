namespace tests.client.restless.witness.told;

/// <summary>A sentence that the game says once, and how the house's books show whether it is true.</summary>
/// <param name="IsTrue">By the books and the values that were filled into it.</param>
/// <param name="Truth">What the house knows when it isn't.</param>
internal sealed record Saying(string Module, string Key, Func<HouseBooks, Dictionary<string, string>, bool> IsTrue, string Truth)
{
    /// <summary>What is untrue about a text; null when nothing is, or nothing here is about it.</summary>
    public static string? Objection(IEnumerable<Saying> sayings, HouseBooks books, string text) =>
        sayings.FirstOrDefault(saying => Sentence.Read(text, saying.Module, saying.Key) is { } values && !saying.IsTrue(books, values))?.Truth;
}
