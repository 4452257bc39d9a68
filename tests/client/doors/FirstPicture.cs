using core.net;

namespace tests.client.doors;

/// <summary>
/// Looks at the first picture of every window that comes, and whether the next one is the same though no time has passed and
/// nobody has said anything.
/// </summary>
internal sealed class FirstPicture(SteppedWire wire) : Component
{
    private GameServerProtocol? heard;
    private Dictionary<string, string>? before;
    private bool isAwaited, isDisturbed;

    /// <summary>What has jumped, in words.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>The windows whose first two pictures could be compared.</summary>
    public HashSet<WindowID> Seen { get; } = [];

    protected override void OnCreated()
    {
        WindowManager.Instance.OnBeforeWindowChange += (_, _) => isAwaited = isDisturbed = true;
        Run(Watch());
    }

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            Listen();
            if (before != null && !isDisturbed && Clock.Delta == 0) Compare(before, Look());
            var isFirst = isAwaited && !App.Current.IsPictureKept;
            before = isFirst ? Look() : null;
            wire.IsJammed = isFirst;
            isAwaited &= !isFirst;
            isDisturbed = false;
        }
    }

    // Each login has a connection of its own.
    private void Listen()
    {
        if (ConnectionManager.Instance.Protocol is not { } protocol || protocol == heard) return;
        heard = protocol;
        Callback.subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, _ => isDisturbed = true);
    }

    private void Compare(Dictionary<string, string> first, Dictionary<string, string> second)
    {
        Seen.Add(Visitor.Current!.Value);
        Faults.AddRange(first.Keys.Union(second.Keys).Where(place => first.GetValueOrDefault(place) != second.GetValueOrDefault(place))
            .Select(place => $"{place}: {first.GetValueOrDefault(place) ?? "nothing"} -> {second.GetValueOrDefault(place) ?? "nothing"}"));
    }

    // Pictures from the web come when they come.
    private static Dictionary<string, string> Look()
    {
        var looks = new Dictionary<string, string>();
        foreach (var root in Scenes.Loaded.SelectMany(scene => scene.Roots)) Take(root, "");
        return looks;

        void Take(Node node, string place)
        {
            if (!node.ActiveInScene || node.Get<Group>() is { Alpha: 0 }) return;
            place = $"{place}/{node.Name}";
            for (var twin = 2; looks.ContainsKey(place); twin++) place = $"{place.Split('#')[0]}#{twin}";
            looks[place] = node.Get<Label>() is { } label ? $"\"{label.Text}\" {label.Color} at {node.Rect.Pixels}"
                : node.Get<Image>() is { Enabled: true } ? $"at {node.Rect.Pixels}" : "";
            foreach (var child in node.Children) Take(child, place);
        }
    }
}
