using client.ui.kit;
using core.net;

namespace tests.client.doors;

/// <summary>A control clicked twice within a tenth of a second, as people do out of habit.</summary>
internal static class DoubleClick
{
    private const float Gap = 0.1f;

    // Said twice, these leave everything as it is after the first time.
    private static readonly List<string> harmless =
        ["GET_", "LIST_", "SEARCH_", "SUBSCRIBE_", "SET_", "CLEAR_", "LOGOUT", "ATTACH_VIEW", "CHAT_ENABLE", "SIT_OUT", "LEAVE_CHAIR",
            "CLIENT_EXCEPTION"];

    /// <summary>
    /// What the second click does wrong, in words: it may only do again what the first one did, and must not
    /// ask the house for the same thing twice.
    /// </summary>
    /// <param name="isAnswered">Between the two clicks the house answers.</param>
    public static List<string> FaultsOf(HeadlessGame client, Node control, bool isAnswered)
    {
        List<string> hits = [], repeated = [];
        HashSet<string> asked = [];
        var half = 0;
        void Hit(Node node)
        {
            if (node.Get<Widget>() is not { IsUsable: false }) hits.Add(Meaning(node));
        }
        void Hear(Message message)
        {
            var words = (string[])message.data!;
            var request = string.Join('|', words.Skip(1)).Replace("CA_MSG_", "");
            if (harmless.Exists(request.StartsWith)) return;
            request += " at " + words[0];
            // What follows from one click alone may try again by itself.
            if (half == 0) asked.Add(request);
            else if (asked.Contains(request)) repeated.Add(request);
        }

        // Whoever is just coming back from a lost connection says again what may have been lost, without any click.
        var isConnected = ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;
        var (x, y, width, height) = control.Rect.Pixels;
        var input = App.Current.Input;
        input.Move(x + width / 2f, y + height / 2f);
        client.Eyes.Wait(1);
        Pointer.Clicked.Add(Hit);
        var protocol = ConnectionManager.Instance.Protocol;
        Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
        for (; half < 2; half++)
        {
            input.Press();
            input.Release();
            if (isAnswered) client.Pass(0);
            client.Eyes.Wait(Gap);
        }
        Callback.unsubscribe(protocol, GameServerProtocolCallbacks.SEND, Hear);
        Pointer.Clicked.Remove(Hit);

        var faults = repeated.Distinct().Where(_ => isConnected).Select(request => $"asks twice for {request}").ToList();
        if (hits.Distinct().Count() > 1) faults.Add($"the second click hits {hits[^1]}");
        return faults;
    }

    // A thing in a row is about whom the row shows. A number of news says nothing about what a button does.
    private static string Meaning(Node node) =>
        string.Join(' ', (node.Above<ListRow>()?.Node ?? node).AllBelow<Label>().Where(label => label.IsLive && !int.TryParse(label.Text, out _))
            .Select(label => label.Text).Prepend(node.Path));
}
