using System.Globalization;

namespace client.ui.texts;

/// <summary>Shows build and version on the text of its object.</summary>
public sealed class VersionLabel : Component
{
    /// <summary>For bug reports; empty until a version label was there.</summary>
    public static string Version { get; private set; } = "";

    /// <inheritdoc cref="Version"/>
    public static string BuildNumber { get; private set; } = "";

    protected override void OnCreated()
    {
        Version = typeof(VersionLabel).Assembly.GetName().Version?.ToString(2) ?? "";
        BuildNumber = ClientConfig.buildNumber.ToString(CultureInfo.InvariantCulture);
        if (Node.Get<Label>() is { } label)
            label.Text = Localized.Get("generic", "BUILD", new LParams { ["build"] = BuildNumber }) + "\n"
                + Localized.Get("generic", "VERSION", new LParams { ["version"] = Version });
    }
}
