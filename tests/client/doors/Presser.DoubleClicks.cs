using client.ui.kit;
using core.net;

namespace tests.client.doors;

// Clicks everything twice, as people do out of habit.
internal sealed partial class Presser
{
    private const float Gap = 0.1f;

    // Said twice, these leave everything as it is after the first time.
    private static readonly List<string> harmless = ["GET_", "LIST_", "SUBSCRIBE_", "SET_", "CLEAR_", "LOGOUT"];

    private readonly HashSet<string> clickedTwice = [];

    /// <summary>
    /// The second click may only do again what the first one did, and must not ask the house for the same
    /// thing twice.
    /// </summary>
    /// <param name="isAnswered">Between the two clicks the house answers.</param>
    public void ClickAllTwice(Door door, bool isAnswered)
    {
        visitor.Enter(door);
        while (NextInSight(door) is { } name)
        {
            clickedTwice.Add(name);
            if (Find(door, name) is not { } control || control.Get<Slider>() != null) continue;
            ClickTwice($"{door.Name}: {name}", control, isAnswered);
            visitor.Look(0.5);
        }
    }

    private string? NextInSight(Door door)
    {
        if (First() is { } name) return name;
        // The last click may have led elsewhere.
        visitor.Enter(door);
        return First();

        string? First() => Controls(door).Keys.FirstOrDefault(name => !clickedTwice.Contains(name) && !ComesAndGoes(name));
    }

    private void ClickTwice(string what, Node control, bool isAnswered)
    {
        List<string> hits = [], requests = [];
        void Hit(Node node) => hits.Add(Meaning(node));
        void Hear(Message message)
        {
            var request = string.Join('|', ((string[])message.data!).Skip(1)).Replace("CA_MSG_", "");
            if (!harmless.Exists(request.StartsWith)) requests.Add(request);
        }

        var (x, y, width, height) = control.Rect.Pixels;
        var input = App.Current.Input;
        input.Move(x + width / 2f, y + height / 2f);
        visitor.Client.Eyes.Wait(1);
        Pointer.Clicked.Add(Hit);
        var protocol = ConnectionManager.Instance.Protocol;
        Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
        for (var half = 0; half < 2; half++)
        {
            input.Press();
            input.Release();
            if (isAnswered) visitor.Client.Pass(0);
            visitor.Client.Eyes.Wait(Gap);
        }
        Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
        Pointer.Clicked.Remove(Hit);

        if (hits.Distinct().Count() > 1) Faults.Add($"{what}: the second click hits {hits[^1]}");
        foreach (var twice in requests.CountBy(request => request).Where(request => request.Value > 1))
            Faults.Add($"{what}: asks twice for {twice.Key}");
    }

    // A thing in a row is about whom the row shows.
    private static string Meaning(Node node) =>
        string.Join(' ', (node.Above<ListRow>()?.Node ?? node).AllBelow<Label>().Where(label => label.IsLive).Select(label => label.Text).Prepend(node.Path));
}
