namespace house.bots;

/// <summary>What regulars write in private. They understand little, and make up for it with good manners.</summary>
public static class PrivateTalk
{
    public static string ToNewFriend(bool hungarian) =>
        hungarian ? "Örülök, hogy barátok lettünk! Írj bátran." : "Good to have you as a friend. Write whenever you like!";

    /// <summary>Fitting answers: in Hungarian to who plays in it, or seems to write it.</summary>
    public static string[] Answers(string line, bool hungarian)
    {
        hungarian |= line.AsSpan().IndexOfAny("áéíóöőúüűÁÉÍÓÖŐÚÜŰ") >= 0 || Has(line, "szia") || Has(line, "hogy vagy");
        if (SmallTalk.IsGreeting(line))
            return hungarian
                ? ["Szia! Hogy járnak a lapok?", "Jó, hogy írsz!"]
                : ["Hello! How are the cards treating you?", "Good to hear from you!"];
        if (Has(line, "thank") || Has(line, "kösz"))
            return hungarian ? ["Szívesen!", "Nincs mit."] : ["You’re welcome.", "Any time."];
        if (line.Contains('?'))
            return hungarian
                ? ["Jó kérdés. A river után megmondom.", "Ezt egy pókerjátékos sosem árulja el.", "Lehet. És te hogy látod?"]
                : ["Good question. Ask me after the river.", "A card player never tells.", "Could be. What do you think?"];
        return hungarian
            ? ["Én is így vagyok vele.", "Na, ezt megjegyzem.", "Gyere, ülj át hozzám egy körre.", "Bocs, épp lapot kaptam."]
            : ["I know the feeling.", "I’ll remember that.", "Come and sit with me for a hand.", "Sorry, I’ve just been dealt in."];
    }

    private static bool Has(string line, string word) =>
        line.Contains(word, StringComparison.OrdinalIgnoreCase);
}
