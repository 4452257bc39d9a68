using System.Globalization;

namespace client.ui.texts;

/// <summary>Shows the build's number on the text of its object.</summary>
[Given]
public sealed class BuildNumberLabel : Component
{
    protected override void OnStarted()
    {
        if (Node.Get<Label>() is { } label)
            label.Text = ClientConfig.buildNumber.ToString(CultureInfo.InvariantCulture);
    }
}
