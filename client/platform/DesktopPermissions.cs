namespace client.platform;

/// <summary>A desktop asks by itself where it wants to, so everything counts as granted.</summary>
public sealed class DesktopPermissions : IPermissions
{
    public bool IsGranted(string permission) => true;

    public void Request(string permission) { }
}
