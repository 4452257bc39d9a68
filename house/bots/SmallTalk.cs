namespace house.bots;

/// <summary>What bots say at a table. They are polite, and they do not say much.</summary>
public static class SmallTalk
{
    private static readonly string[] English = ["hello", "hi", "hey", "good evening"];
    private static readonly string[] Hungarian = ["szia", "sziasztok", "helló", "hello mindenkinek", "üdv", "jó estét"];

    public static readonly string[] AfterShowdown = ["Well played.", "What a river!", "I had a feeling…", "Szép volt!", "Ezt nem hittem volna.", "Let’s see about that next time!"];

    public static readonly string[] AfterFolds = ["I believe you. This time.", "Too rich for me.", "Ennyit nem ér.", "Next hand, then."];

    public static bool IsGreeting(string line) => Begins(line, English) || Begins(line, Hungarian);

    /// <summary>Answers a greeting in its own language.</summary>
    public static string[] Greetings(string line) =>
        Begins(line, Hungarian) ? ["Szia! Foglalj helyet.", "Üdv az asztalnál!"] : ["Hello there!", "Good evening. Good cards!"];

    private static bool Begins(string line, string[] words) =>
        words.Any(word => line.StartsWith(word, StringComparison.OrdinalIgnoreCase) && (line.Length == word.Length || !char.IsLetter(line[word.Length])));
}
