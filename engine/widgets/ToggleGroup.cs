namespace engine.widgets;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    internal void Join(Toggle toggle)
    {
        if (toggles.Contains(toggle)) return;
        if (toggle.IsOn) TurnOff(toggle, false);
        toggles.Add(toggle);
    }

    internal void Leave(Toggle toggle) => toggles.Remove(toggle);

    // The old one goes off before the new one goes on.
    internal void TurnOff(Toggle but, bool tell)
    {
        foreach (var toggle in toggles.ToArray())
            if (toggle != but && toggle.IsOn)
            {
                if (tell) toggle.IsOn = false;
                else toggle.SetSilently(false);
            }
    }
}
