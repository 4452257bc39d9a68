namespace house.bots;

/// <summary>What bots say at a table. They are polite, and they do not say much.</summary>
public static class SmallTalk
{
    private static readonly string[] English = ["hello", "hi", "hey", "good evening"];
    private static readonly string[] Hungarian = ["szia", "sziasztok", "helló", "hello mindenkinek", "üdv", "jó estét"];

    /// <summary>Said by someone who did not have to show.</summary>
    public static string[] AfterShowdown(bool hungarian) => hungarian
        ? ["Szép volt!", "Ezt nem hittem volna.", "Sejtettem…", "Jó kis kör volt."]
        : ["Well played.", "What a river!", "I had a feeling…", "Nice hand."];

    /// <summary>Said by someone who gave way to a large bet.</summary>
    public static string[] AfterFolds(bool hungarian) => hungarian
        ? ["Most az egyszer elhiszem.", "Ennyit nem ér.", "Majd a következőben."]
        : ["I believe you. This time.", "Too rich for me.", "Next hand, then."];

    public static bool IsGreeting(string line) => Begins(line, English) || Begins(line, Hungarian);

    /// <summary>Answers a greeting in its own language.</summary>
    public static string[] Greetings(string line) =>
        Begins(line, Hungarian) ? ["Szia! Foglalj helyet.", "Üdv az asztalnál!"] : ["Hello there!", "Good evening. Good cards!"];

    private static bool Begins(string line, string[] words) =>
        words.Any(word =>
            line.StartsWith(word, StringComparison.OrdinalIgnoreCase) && (line.Length == word.Length || !char.IsLetter(line[word.Length])));
}
