namespace client.games.poker;

/// <summary>An amount or a name on the felt, in a brass frame as long as its text. It begins hidden.</summary>
internal static class BrassPill
{
    public static Node Around(params ReadOnlySpan<Node> parts)
    {
        var pill = Row(9, parts).Size(0, 38).Show(false);
        pill.Add(new Image("pill-brass") { TakesClicks = false });
        return pill;
    }
}
