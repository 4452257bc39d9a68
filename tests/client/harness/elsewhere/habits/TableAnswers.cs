using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>A table that the player has open already answers by itself when it is chosen, and not its manager.</summary>
internal sealed class TableAnswers : Habit
{
    private readonly HashSet<string> open = [];

    public override Said? Answer(Guest guest, Said request)
    {
        // Only a game that has the table open looks at it.
        if (request.Is("ATTACH_VIEW")) open.Add(request.Manager!);
        return null;
    }

    protected override IEnumerable<Said> Tell(Guest guest, Said said)
    {
        if (said.Is("LOGIN_ACK")) open.Clear();
        if (said.Is("QUIT_GAME_ACK")) open.Remove(said.Manager!);
        if (said.Is("RESEAT_PLAYER") && said.Members!.Text("hashed_id") == guest.Account.Id) open.Remove(said.Members.Nested("src")!.Text("iname")!);
        var table = said.Is("CHOOSE_GAME_ACK") ? said.Fields.First(field => field.StartsWith("iname=", StringComparison.Ordinal))["iname=".Length..] : "";
        return [open.Contains(table) ? said with { Manager = table } : said];
    }
}
