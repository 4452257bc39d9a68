namespace client.ui.layout;

/// <summary>Lets one scene carry a layout for each platform. The installed game takes the mobile one.</summary>
[Given]
public sealed class PlatformDependentLayout : Component
{
    public SavedWindowLayout? MobileSettings, WebGLSettings;

    public void Load(SavedWindowLayout? layout) => layout?.Load(Node);

    protected override void OnCreated() => Load(MobileSettings);
}
