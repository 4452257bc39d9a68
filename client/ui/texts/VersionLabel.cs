using System.Globalization;
using core.state;

namespace client.ui.texts;

/// <summary>Shows build and version on the text of its object.</summary>
public sealed class VersionLabel : Component
{
    /// <summary>For bug reports; empty until a version label was there.</summary>
    public static string Version { get; private set; } = "";

    /// <inheritdoc cref="Version"/>
    public static string BuildNumber { get; private set; } = "";

    private string language = "";

    protected override void OnCreated()
    {
        Version = typeof(VersionLabel).Assembly.GetName().Version?.ToString(2) ?? "";
        BuildNumber = ClientConfig.buildNumber.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnFrame()
    {
        if (language == Localization.current_lang || Node.Get<Label>() is not { } label) return;
        language = Localization.current_lang;
        label.Text = Localized.Get("generic", "BUILD", new LParams { ["build"] = BuildNumber }) + "\n"
            + Localized.Get("generic", "VERSION", new LParams { ["version"] = Version });
    }
}
