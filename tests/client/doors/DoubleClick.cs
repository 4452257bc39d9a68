using client.ui.kit;
using tests.client.doors.connection;

namespace tests.client.doors;

/// <summary>A control clicked twice within a tenth of a second, as people do out of habit.</summary>
internal static class DoubleClick
{
    private const float Gap = 0.1f;

    /// <summary>
    /// What the second click does wrong, in words: it may only do again what the first one did, and must not
    /// ask the house for the same thing twice.
    /// </summary>
    /// <param name="isAnswered">Between the two clicks the house answers.</param>
    public static List<string> FaultsOf(HeadlessGame client, Node control, bool isAnswered)
    {
        List<string> hits = [], asked = [];
        void Hit(Node node)
        {
            if (node.Get<Widget>() is not { IsUsable: false }) hits.Add(Meaning(node));
        }

        // Whoever is just coming back from a lost connection says again what may have been lost, without any click.
        var isConnected = ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;
        var (x, y, width, height) = control.Rect.Pixels;
        var input = App.Current.Input;
        input.Move(x + width / 2f, y + height / 2f);
        client.Eyes.Wait(1);
        Pointer.Clicked.Add(Hit);
        using var deeds = new Deeds();
        for (var half = 0; half < 2; half++)
        {
            // What follows from one click alone may try again by itself.
            if (half == 1) asked = [.. deeds.All];
            input.Press();
            input.Release();
            if (isAnswered) client.Pass(0);
            client.Eyes.Wait(Gap);
        }
        Pointer.Clicked.Remove(Hit);

        var repeated = deeds.All.Skip(asked.Count).Intersect(asked).Where(Deeds.AddsUp);
        var faults = repeated.Where(_ => isConnected).Select(request => $"asks twice for {request}").ToList();
        if (hits.Distinct().Count() > 1) faults.Add($"the second click hits {hits[^1]}");
        return faults;
    }

    // A thing in a row is about whom the row shows. A number of news says nothing about what a button does.
    public static string Meaning(Node node) =>
        string.Join(' ', (node.Above<ListRow>()?.Node ?? node).AllBelow<Label>().Where(label => label.IsLive && !int.TryParse(label.Text, out _))
            .Select(label => label.Text).Prepend(node.Path));
}
